/*
 * Finds registered classes by name and creates their objects in the tree, where the parent takes
 * them over.
 */
#include "Classes/kernel/KKernel.h"

#include <algorithm>

namespace ZR {

const KRuntimeClass* KKernel::FromName(std::string_view className) const {
    // The first match wins, so a second class registered under the same name is never found.
    const auto found = std::ranges::find(m_Classes, className, &KRuntimeClass::name);
    return found == m_Classes.end() ? nullptr : *found;
}

KClass* KKernel::CreateObject(std::string_view className, KClass* parent,
                              std::string_view objectName) {
    const KRuntimeClass* runtimeClass = FromName(className);
    if (!runtimeClass || !parent) return nullptr;
    KClass* object = parent->AddChild(runtimeClass->CreateObject());
    if (object) object->SetName(objectName);
    return object;
}

}  // namespace ZR
