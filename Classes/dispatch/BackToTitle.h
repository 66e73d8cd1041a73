#pragma once

namespace ZR {

// The way out for a player whom the server goes on refusing. The next login fetches the constants
// anew, for they hold the server's time, and a wrong one has every request refused.
void BackToTitle();

}  // namespace ZR
