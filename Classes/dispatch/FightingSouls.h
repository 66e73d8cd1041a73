#pragma once

#include <string>

#include "Classes/kernel/KGlobalObject.h"

namespace ZR {

// The running battle's record of a ball, which replay, display and cut-scenes share; or null.
inline SoulDragonBoneData* FindSoulDragonBoneData(const std::string& id) {
    auto& souls = Game().m_SoulDragonBoneDataMap;
    const auto found = souls.find(id);
    return found == souls.end() ? nullptr : &found->second;
}

}  // namespace ZR
