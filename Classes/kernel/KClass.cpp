/*
 * Keeps a tree of objects by ownership: taking a child out hands it to the caller, who deletes it
 * by dropping the pointer. Ticks and name searches follow the order in which children were added.
 */
#include "Classes/kernel/KClass.h"

#include <algorithm>
#include <utility>

namespace ZR {

void KClass::Release() {
    // A dying child may still ask for its brothers: the list must be whole at any time.
    RemoveAllChild().clear();
}

void KClass::Tick() {
    // Goes by index because a child may add brothers during its tick, which can move the list;
    // they are ticked in the same pass.
    for (std::size_t i = 0; i < m_Children.size(); ++i) {
        m_Children[i]->Tick();
    }
}

KClass* KClass::AddChild(std::unique_ptr<KClass> child) {
    if (!child) return nullptr;
    return m_Children.emplace_back(std::move(child)).get();
}

std::unique_ptr<KClass> KClass::RemoveChild(const KClass* child) {
    const auto found = std::ranges::find(m_Children, child, &std::unique_ptr<KClass>::get);
    if (found == m_Children.end()) return nullptr;
    // Moved out first, so that erasing drops an empty pointer and not the child.
    std::unique_ptr<KClass> removed = std::move(*found);
    m_Children.erase(found);
    return removed;
}

std::vector<std::unique_ptr<KClass>> KClass::RemoveAllChild() {
    return std::exchange(m_Children, {});
}

KClass* KClass::FindChild(std::string_view name) const {
    const auto found = std::ranges::find(m_Children, name, &KClass::GetName);
    return found == m_Children.end() ? nullptr : found->get();
}

KClass* DynamicDownCast(const KRuntimeClass& runtimeClass, KClass* object) {
    return object && object->IsKindOf(runtimeClass) ? object : nullptr;
}

}  // namespace ZR
