#pragma once

#include <memory>

namespace ZR {

// Owned is a pointer that deletes what it points at. It starts null; whoever first has something to
// put there calls Make(), and everybody after that gets the same object to refill. Where an Owned
// is merely held, a forward declaration of T is enough.
template <class T>
class Owned {
  public:
    Owned() = default;
    Owned(const Owned&) = delete;
    Owned& operator=(const Owned&) = delete;

    T& Make() {
        if (!m_pObject) m_pObject = std::make_shared<T>();
        return *m_pObject;
    }
    void Clear() { m_pObject.reset(); }

    operator T*() const { return m_pObject.get(); }
    T* operator->() const { return m_pObject.get(); }

  private:
    std::shared_ptr<T> m_pObject;  // never shared: it alone remembers how to delete an unknown T
};

}  // namespace ZR
