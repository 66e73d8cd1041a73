#pragma once

#include "Classes/records/ReadRecord.h"
#include "Classes/records/SoulInfo.h"

namespace ZR {

// The keys of a ball, in the home reply's list and in the reply that opens one.
inline const Fields<DragonBoneInfo> kDragonBoneFields = {
    {"dragonBoneId", &DragonBoneInfo::m_DragonBoneId},
    {"orderId", &DragonBoneInfo::m_OrderId},
    {"element", &DragonBoneInfo::m_Element},
    {"level", &DragonBoneInfo::m_Level},
    {"exp", &DragonBoneInfo::m_Exp},
    {"hpMax", &DragonBoneInfo::m_HpMax},
    {"grade", &DragonBoneInfo::m_Grade},
    {"attack", &DragonBoneInfo::m_Attack},
    {"defense", &DragonBoneInfo::m_Defense},
};

}  // namespace ZR
