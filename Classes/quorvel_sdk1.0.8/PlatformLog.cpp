/*
 * Formats log entries and hands each, with a prefix, to the sink in force, or to standard output
 * when none is set. The sink runs on the caller's thread, so it must cope with several at once.
 */
#include "Classes/quorvel_sdk1.0.8/PlatformLog.h"

#include <atomic>
#include <cstdarg>
#include <cstdio>

namespace {

constexpr std::size_t kLongestEntry = 16'383;

std::atomic<QVL_PrintSink> s_FirstSink = nullptr;
std::atomic<QVL_PrintSink> s_SecondSink = nullptr;

}  // namespace

void INIT_QVL_PRINT(QVL_PrintSink sink) {
    if (sink) s_FirstSink = sink;
}

void INIT_QVL_PRINT_2(QVL_PrintSink sink) {
    if (sink) s_SecondSink = sink;
}

int QVL_Print(const char* format, ...) {
    // One byte more for the terminator; vsnprintf cuts longer entries at 16383 bytes.
    std::string text(kLongestEntry + 1, '\0');
    va_list arguments;
    va_start(arguments, format);
    std::vsnprintf(text.data(), text.size(), format, arguments);
    va_end(arguments);
    text.resize(text.find('\0'));
    const std::string line = "quorvelSDK: " + text;
    const QVL_PrintSink second = s_SecondSink;
    if (const QVL_PrintSink sink = second ? second : s_FirstSink.load()) {
        sink(line);
    } else {
        std::printf("%s\n", line.c_str());
    }
    return 0;
}
