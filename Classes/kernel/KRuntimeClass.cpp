/*
 * Creates objects from class descriptions and tests descent by comparing addresses along the base
 * links.
 */
#include "Classes/kernel/KRuntimeClass.h"

#include "Classes/kernel/KClass.h"

namespace ZR {

std::unique_ptr<KClass> KRuntimeClass::CreateObject() const {
    return create ? create() : nullptr;
}

bool KRuntimeClass::IsDerivedFrom(const KRuntimeClass& other) const {
    return this == &other || (base && base->IsDerivedFrom(other));
}

}  // namespace ZR
