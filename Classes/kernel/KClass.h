#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Classes/kernel/KRuntimeClass.h"

namespace ZR {

// KClass is the base of every framework object: a named node of the kernel's object tree that owns
// its children, ticks them and deletes them with itself.
class KClass {
  public:
    static inline const KRuntimeClass classKClass{"KClass"};

    KClass() = default;
    KClass(const KClass&) = delete;
    KClass& operator=(const KClass&) = delete;
    virtual ~KClass() = default;

    virtual const KRuntimeClass& GetRuntimeClass() const { return classKClass; }
    bool IsKindOf(const KRuntimeClass& other) const {
        return GetRuntimeClass().IsDerivedFrom(other);
    }

    virtual void Initial() {}
    virtual void Release();  // deletes the children
    virtual void Tick();     // ticks the children

    const std::string& GetName() const { return m_Name; }
    void SetName(std::string_view name) { m_Name = name; }

    // Returns the child, for the caller's use; an empty pointer is ignored.
    KClass* AddChild(std::unique_ptr<KClass> child);
    // Gives the child back to the caller; nothing when it is no child of this object.
    std::unique_ptr<KClass> RemoveChild(const KClass* child);
    std::vector<std::unique_ptr<KClass>> RemoveAllChild();
    KClass* FindChild(std::string_view name) const;  // the first of that name, or null

  private:
    std::string m_Name;
    std::vector<std::unique_ptr<KClass>> m_Children;
};

// The object when it is of that class or of one derived from it, else null.
KClass* DynamicDownCast(const KRuntimeClass& runtimeClass, KClass* object);

}  // namespace ZR
