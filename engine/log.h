#pragma once

#include <functional>
#include <string_view>

namespace ink {

// The program's log: one line a call, printf formats, UTF-8. Lines go to standard error, and to a
// listener when one is set (tests read the log that way). Never pass outside text as the format.
[[gnu::format(printf, 1, 2)]] void log(const char* format, ...);

// The same for faults that somebody has to mend: a binding that failed, a file that is missing.
[[gnu::format(printf, 2, 3)]] void logError(const char* tag, const char* format, ...);

// Gets every line without its end; `error` tells the two kinds apart. An empty function removes it.
// Called under the log's lock, from whichever thread writes, so it must not log itself.
using LogListener = std::function<void(std::string_view line, bool error)>;
void setLogListener(LogListener listener);

}  // namespace ink
