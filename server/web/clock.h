#pragma once

#include <atomic>
#include <cstdint>
#include <ctime>
#include <functional>
#include <utility>

namespace server {

// Clock is the server's time in seconds since 1970. Time can be made to pass at once, so that a
// cooldown of an hour is over in a test or while somebody plays by hand.
class Clock {
  public:
    using Source = std::function<std::int64_t()>;

    explicit Clock(Source source = {})
        : source_(source ? std::move(source) : [] { return std::int64_t(std::time(nullptr)); }) {}

    std::int64_t now() const { return source_() + skipped_; }
    void skip(std::int64_t seconds) { skipped_ += seconds; }

    // Whether a request may bear this time. A client hears of skipped time by the next reply.
    bool accepts(std::int64_t stamp) const {
        constexpr std::int64_t tolerance = 300;
        return stamp >= source_() - tolerance && stamp <= now() + tolerance;
    }

  private:
    Source source_;
    std::atomic<std::int64_t> skipped_ = 0;
};

}  // namespace server
