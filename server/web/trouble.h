#pragma once

// Trouble on demand, so that tests and people can see how the game takes a bad server.

#include <chrono>
#include <optional>
#include <string>

namespace server {

// What goes wrong with the replies to a command, or with a file. To a file the refusal is an HTTP
// status, sent with an error page.
struct Trouble {
    std::optional<int> refusal = {};        // an error code; the command is not carried out
    std::optional<std::string> reply = {};  // a text in place of the true reply, maybe an empty one
    std::optional<unsigned> spoil = {};     // the seed for spoilReply(); the command is carried out
    bool isLost = false;                    // so it is here, but nothing comes back
    std::chrono::milliseconds late{0};      // the reply comes so much later
    int times = -1;                         // for so many replies; for ever when negative

    // For files alone.
    std::optional<int> cut = {};        // the connection closes after so many bytes
    std::chrono::milliseconds slow{0};  // before each block
    bool ignoresRanges = false;
    bool hidesLength = false;
    static constexpr int blockSize = 16 * 1024;

    static Trouble code(int code) { return {.refusal = code}; }
    static Trouble spoiled(unsigned seed, int times = 1) { return {.spoil = seed, .times = times}; }
    // Reads "201" (an error code), "empty", "nonsense" (no JSON), "nodata" (a success without its
    // data), "lost", "late:3000" (milliseconds) or "spoil:7" (a seed); for files also "cut:300"
    // (bytes), "slow:50" (milliseconds), "noranges" and "nolength". Nothing for any other text.
    static std::optional<Trouble> read(const std::string& text);
};

// A true reply with one thing spoiled: a key gone, null, another type, 0, negative, huge, an empty
// or very long list or text. The same seed spoils the same reply in the same way; the log tells
// how.
std::string spoilReply(const std::string& reply, unsigned seed);

}  // namespace server
