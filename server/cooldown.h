#pragma once

#include <json/value.h>

#include <algorithm>
#include <cstdint>
#include <string>

namespace server {

// Cooldown is a wait that a player's state holds, by the moment when it ends and its full length:
//     Cooldown rest(call.player()["lumberMill"]["collect"], call.now());
// Replies tell both in seconds, as texts.
class Cooldown {
  public:
    Cooldown(Json::Value& kept, std::int64_t now) : kept_(kept), now_(now) {}

    int left() const { return int(std::max<std::int64_t>(0, kept_["ends"].asInt64() - now_)); }
    int length() const { return left() > 0 ? kept_["seconds"].asInt() : 0; }
    std::string leftText() const { return std::to_string(left()); }
    std::string lengthText() const { return std::to_string(length()); }

    void start(int seconds) {
        kept_["ends"] = Json::Int64(now_ + seconds);
        kept_["seconds"] = seconds;
    }
    void end() { start(0); }

  private:
    Json::Value& kept_;
    const std::int64_t now_;
};

}  // namespace server
