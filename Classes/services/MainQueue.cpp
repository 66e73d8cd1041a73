#include "Classes/services/MainQueue.h"

#include <mutex>
#include <utility>
#include <vector>

namespace ZR {

namespace {

std::mutex s_Lock;
std::vector<std::function<void()>> s_Works;

}  // namespace

void MainQueue::Add(std::function<void()> work) {
    std::lock_guard guard(s_Lock);
    s_Works.push_back(std::move(work));
}

void MainQueue::Run() {
    std::vector<std::function<void()>> works;
    {
        std::lock_guard guard(s_Lock);
        works.swap(s_Works);
    }
    for (const auto& work : works)
        work();
}

void MainQueue::Clear() {
    std::lock_guard guard(s_Lock);
    s_Works.clear();
}

}  // namespace ZR
