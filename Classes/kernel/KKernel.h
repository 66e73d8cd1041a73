#pragma once

#include <string_view>
#include <vector>

#include "Classes/kernel/KClass.h"

namespace ZR {

// KKernel keeps the register of framework classes and owns the object tree, whose root is called
// "Root". The game root builds its systems through it.
class KKernel {
  public:
    KKernel() { m_Root.SetName("Root"); }

    void RegisterClass(const KRuntimeClass& runtimeClass) { m_Classes.push_back(&runtimeClass); }
    const KRuntimeClass* FromName(std::string_view className) const;  // null when unknown

    // A new object under the parent, not yet initialised; null when the class is not registered,
    // can't be created, or when there is no parent.
    KClass* CreateObject(std::string_view className, KClass* parent, std::string_view objectName);

    KClass* GetRootObject() { return &m_Root; }
    KClass* GetObject(std::string_view name) const { return m_Root.FindChild(name); }
    void Release() { m_Root.Release(); }

  private:
    KClass m_Root;
    std::vector<const KRuntimeClass*> m_Classes;
};

}  // namespace ZR
