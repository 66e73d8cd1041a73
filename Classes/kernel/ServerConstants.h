#pragma once

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ConstantInfo.h"

namespace ZR {

// The server's rules; all 0 while they are not known. Reading them doesn't make them known, which
// would let the login go on without them.
inline const ConstantInfo& GetConstants() {
    static const ConstantInfo unknown;
    const ConstantInfo* told = Game().m_pConstantInfo;
    return told ? *told : unknown;
}

}  // namespace ZR
