#pragma once

#include <memory>

namespace ZR {

class KClass;

// KRuntimeClass describes a framework class, so that the kernel can create objects by class name
// and objects can be asked what they are. Every framework class carries one as a static member
// named "class" plus its own name.
struct KRuntimeClass {
    const char* name;
    const KRuntimeClass* base = nullptr;
    std::unique_ptr<KClass> (*create)() = nullptr;  // null for interfaces

    std::unique_ptr<KClass> CreateObject() const;
    bool IsDerivedFrom(const KRuntimeClass& other) const;
};

// The create function of a class.
template <class T>
std::unique_ptr<KClass> CreateNew() {
    return std::make_unique<T>();
}

}  // namespace ZR
