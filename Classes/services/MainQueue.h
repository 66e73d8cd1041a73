#pragma once

#include <functional>

namespace ZR {

// MainQueue brings what happens on other threads, the platform's, Java's and the resource
// download's, to the main thread, where events and game state belong. One queue for all keeps their
// order: a request that begins is heard of before its reply.
class MainQueue {
  public:
    static void Add(std::function<void()> work);  // from any thread
    // Once a frame; what is added meanwhile waits for the next one.
    static void Run();
    static void Clear();  // at the end of the game
};

}  // namespace ZR
