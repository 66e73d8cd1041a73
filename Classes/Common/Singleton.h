#pragma once

#include <memory>

namespace ZR {

// Singleton creates the one object of a class when it is first asked for and deletes it at the end
// of the process: `class GameEntry : public Singleton<GameEntry>`. A class that hides its
// constructor names Singleton<T> as a friend.
template <class T>
class Singleton {
  public:
    static T* GetInstance() {
        if (!Slot()) Slot().reset(new T);
        return Slot().get();
    }
    // Deletes the object early; the next GetInstance starts afresh.
    static void Destory() { Slot().reset(); }

  protected:
    Singleton() = default;
    ~Singleton() = default;

  private:
    static std::unique_ptr<T>& Slot() {
        static std::unique_ptr<T> slot;
        return slot;
    }
};

}  // namespace ZR
