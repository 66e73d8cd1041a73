#include "Classes/view/cauldron/DrawnSoul.h"

#include "Classes/dispatch/Purse.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"

namespace ZR {

JuhundingSoulInfo& GetDrawnSoul() {
    return Game().m_pJuhundingSoulInfo.Make();
}

void ReadDrawnSoul(const ink::Json& data) {
    ReadSoulInFull(data, GetDrawnSoul());
    ReadRecord(data, GetDrawnSoul(),
               {{"moneyPrice", &JuhundingSoulInfo::m_MoneyPrice},
                {"woodPrice", &JuhundingSoulInfo::m_WoodPrice},
                {"mineralPrice", &JuhundingSoulInfo::m_MineralPrice},
                {"getSoulNeedGold", &JuhundingSoulInfo::m_GetSoulNeedGold},
                {"openSlotNeedGold", &JuhundingSoulInfo::m_OpenSlotNeedGold}});
    ReadPurse(data["userProperty"], {kUserMoney, kUserWood, kUserMineral});
    GetPlayerData().m_Hp = data.integer("hp");
    Post(EVENT_UPDATE_HP_INFO);
}

void AskAtHome(HomePromptKind kind, HomePromptAction action) {
    Post(EVENT_SHOW_REMOVE_WEED_LAYER, HomePrompt(kind, action));
}

}  // namespace ZR
