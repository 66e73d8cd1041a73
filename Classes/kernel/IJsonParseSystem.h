#pragma once

#include "Classes/kernel/KClass.h"

namespace ZR {

// IJsonParseSystem holds the place of a service for reading replies. The screens read theirs with
// ink::Json, so it has no operations.
class IJsonParseSystem : public KClass {
  public:
    static inline const KRuntimeClass classIJsonParseSystem{"IJsonParseSystem", &classKClass};
    const KRuntimeClass& GetRuntimeClass() const override { return classIJsonParseSystem; }
};

class KJsonParseSystem : public IJsonParseSystem {
  public:
    static inline const KRuntimeClass classKJsonParseSystem{
        "KJsonParseSystem", &classIJsonParseSystem, &CreateNew<KJsonParseSystem>};
    const KRuntimeClass& GetRuntimeClass() const override { return classKJsonParseSystem; }
};

}  // namespace ZR
