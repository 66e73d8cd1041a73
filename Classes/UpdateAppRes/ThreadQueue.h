#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <stop_token>

namespace ZR {

// ThreadQueue carries values from one thread to another, first in, first out.
template <class T>
class ThreadQueue {
  public:
    void push(T value) {
        std::lock_guard guard(m_Lock);
        m_Values.push_back(std::move(value));
        m_Wake.notify_one();
    }
    // The oldest value, or nothing when there is none.
    std::optional<T> pop() {
        std::lock_guard guard(m_Lock);
        return takeFront();
    }
    // Waits for one. Nothing once the stop is asked for, whatever is still queued.
    std::optional<T> await(const std::stop_token& stop) {
        std::unique_lock lock(m_Lock);
        m_Wake.wait(lock, stop, [this] { return !m_Values.empty(); });
        return stop.stop_requested() ? std::nullopt : takeFront();
    }

  private:
    std::optional<T> takeFront() {
        if (m_Values.empty()) return std::nullopt;
        std::optional<T> front = std::move(m_Values.front());
        m_Values.pop_front();
        return front;
    }

    std::mutex m_Lock;
    std::condition_variable_any m_Wake;
    std::deque<T> m_Values;
};

}  // namespace ZR
