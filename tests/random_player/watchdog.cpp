#include "tests/random_player/watchdog.h"

#include <dlfcn.h>
#include <execinfo.h>
#include <pthread.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <ctime>
#include <fstream>
#include <map>
#include <mutex>
#include <string>

namespace {

using namespace std::chrono_literals;

constexpr std::clock_t kLongestWork = 20 * CLOCKS_PER_SEC;
constexpr auto kLongestSilence = 3min;  // of real time: a deadlock uses no processor
constexpr long kMostMemory = 3L << 30;
constexpr unsigned kSecondsForLastWords = 20;  // they may wait for a lock that is never freed
constexpr unsigned kSecondsForStack = 180;     // slow to look up on a busy machine

Watchdog::LastWords tell;
std::atomic<unsigned> meals = 0;
std::atomic<const char*> suspicion = nullptr;
std::map<int, struct sigaction> formerHandlers;

long usedMemory() {
    long all = 0;
    long resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * sysconf(_SC_PAGESIZE);
}

void printStack() {
    void* frames[24];
    const int count = backtrace(frames, std::size(frames));
    Dl_info program{};
    dladdr(reinterpret_cast<void*>(&printStack), &program);
    std::string command = "addr2line -Cfpse /proc/" + std::to_string(getpid()) + "/exe";
    for (int i = 2; i < count; ++i) {
        Dl_info place{};
        if (!dladdr(frames[i], &place) || place.dli_fbase != program.dli_fbase) continue;
        char offset[24];
        std::snprintf(offset, sizeof offset, " %tx",
                      static_cast<char*>(frames[i]) - static_cast<char*>(place.dli_fbase) - 1);
        command += offset;
    }
    std::fflush(stdout);
    if (std::system((command + " </dev/null").c_str()) != 0) std::puts("no stack to be had");
}

void die(int signal) {
    alarm(kSecondsForLastWords);
    const char* cause = suspicion;
    tell(cause ? cause : std::string("a crash: ") + strsignal(signal));
    alarm(kSecondsForStack);
    printStack();
    std::fflush(stdout);
    _exit(2);
}

void catchSignals() {
    static char room[1 << 20];  // for when the stack itself is what ran over
    const stack_t stack{.ss_sp = room, .ss_flags = 0, .ss_size = sizeof room};
    stack_t present{};
    sigaltstack(nullptr, &present);
    if (present.ss_flags & SS_DISABLE) sigaltstack(&stack, nullptr);

    struct sigaction action {};
    action.sa_handler = die;
    action.sa_flags = SA_ONSTACK | SA_RESETHAND;
    for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGTRAP, SIGABRT}) {
        sigaction(signal, nullptr, &formerHandlers[signal]);
        // A sanitizer that has taken a signal says more, and aborts afterwards.
        if (formerHandlers[signal].sa_handler == SIG_DFL) sigaction(signal, &action, nullptr);
    }
}

// What is wrong, or null when it is asked to stop.
const char* watch(const std::stop_token& stop) {
    std::mutex mutex;
    std::unique_lock lock(mutex);
    std::condition_variable_any rest;
    unsigned seen = meals;
    std::clock_t worked = std::clock();
    auto heard = std::chrono::steady_clock::now();
    while (!rest.wait_for(lock, stop, 200ms, [&] { return stop.stop_requested(); })) {
        if (usedMemory() > kMostMemory) return "memory that grows without bounds";
        if (seen != meals) {
            seen = meals;
            worked = std::clock();
            heard = std::chrono::steady_clock::now();
        }
        const auto silence = std::chrono::steady_clock::now() - heard;
        if (std::clock() - worked > kLongestWork || silence > kLongestSilence) return "a hang";
    }
    return nullptr;
}

}  // namespace

Watchdog::Watchdog(LastWords lastWords) {
    tell = std::move(lastWords);
    catchSignals();
    thread_ = std::jthread([watched = pthread_self()](const std::stop_token& stop) {
        suspicion = watch(stop);
        if (suspicion) pthread_kill(watched, SIGABRT);
    });
}

Watchdog::~Watchdog() {
    for (const auto& [signal, action] : formerHandlers)
        sigaction(signal, &action, nullptr);
}

void Watchdog::feed() {
    ++meals;
}
