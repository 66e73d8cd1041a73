#pragma once

#include <string>

namespace ZR {

// Where the local game server listens, and the signing key that both sides know, unless they are
// told otherwise.
inline constexpr int kLocalServerPort = 8620;
inline constexpr const char* kLocalSigningKey = "5f0c2b8e7a914d36b2c7e15d80f3a964";

// Settings are the addresses and keys that a release of the game is built with. They come from the
// resource "settings.txt", where each is explained; an environment variable of the same name in
// capitals, with LIUSHA_ before it, goes before the file. What is missing or wrong there is
// reported in the log once and keeps its default, which fits the local game server.
struct Settings {
    std::string serverUrl;     // root URL of the game server, ends in "?"
    std::string signingKey;    // shared with the game server; never sent, never logged
    std::string noticeUrl;     // folder of the notice pages, ends in "/"
    std::string accountUrl;    // the platform's account server, host and port only
    std::string billingUrl;    // the platform's billing server, host and port only
    std::string analyticsKey;  // never logged
    std::string login;         // how the desktop logs in to the platform: "direct" or "panel"
    std::string network;       // what the desktop says of the network: "connected" or "none"
    std::string update;        // whether the resource update runs: "on" or "off"

    // Read when first asked for.
    static const Settings& Get();
    static Settings Load();
    // Other ones from now on; tests play against a server of their own.
    static void Use(Settings settings);
};

}  // namespace ZR
