/*
 * Formats each message in full and then writes it under one lock, so that lines from several
 * threads don't mix and a listener isn't swapped during its call. log and logError differ in the
 * tag and in the flag they hand to write.
 */
#include "engine/log.h"

#include <cstdarg>
#include <cstdio>
#include <mutex>
#include <string>
#include <utility>

namespace ink {

namespace {

std::mutex mutex;
LogListener listener;

std::string formatted(const char* format, va_list arguments) {
    // Measuring uses up an argument list, so it works on a copy and leaves the original for the
    // real pass.
    va_list counted;
    va_copy(counted, arguments);
    const int length = std::vsnprintf(nullptr, 0, format, counted);
    va_end(counted);
    if (length < 0) return format;
    std::string text(static_cast<std::size_t>(length), '\0');
    // The extra byte is the closing zero, for which the string has room.
    std::vsnprintf(text.data(), text.size() + 1, format, arguments);
    return text;
}

void write(std::string line, bool error) {
    while (line.ends_with('\n')) {
        line.pop_back();
    }
    const std::lock_guard lock(mutex);
    std::fprintf(stderr, "%s\n", line.c_str());
    if (listener) listener(line, error);
}

}  // namespace

void log(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    std::string line = formatted(format, arguments);
    va_end(arguments);
    write(std::move(line), false);
}

void logError(const char* tag, const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    std::string line = formatted(format, arguments);
    va_end(arguments);
    write(std::string(tag) + ": " + line, true);
}

void setLogListener(LogListener newListener) {
    const std::lock_guard lock(mutex);
    listener = std::move(newListener);
}

}  // namespace ink
