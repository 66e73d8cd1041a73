/*
 * Keeps the soul drawn from the cauldron in one record of the game state, fills that record from a
 * server reply along with the purse and the stamina, and hands questions about it to the home
 * city's prompt as an event.
 */
#include "Classes/view/cauldron/DrawnSoul.h"

#include "Classes/dispatch/Purse.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/Buildings.h"
#include "Classes/view/cauldron/CCJuHunDingLayer.h"

namespace ZR {

JuhundingSoulInfo& GetDrawnSoul() {
    return Game().m_pJuhundingSoulInfo.Make();
}

void ReadDrawnSoul(const ink::Json& data) {
    // A draw seals the cauldron. That of the guide is free, and a soul that waits was drawn before.
    const auto* cauldron = KGlobalObject::Live<CCJuHunDingLayer>();
    // This has to come before the soul is read: an m_SoulDefId of 0 still means that none was
    // waiting, and the reply is about to fill the record. Without a live cauldron there is no
    // cooldown to ask for, so the countdown stays as it was.
    if (cauldron && !Game().m_GuideMode && GetDrawnSoul().m_SoulDefId == 0)
        Game().m_pJuhunding.Make().m_CountDownOfSearchSoul = Countdown(cauldron->GetSoulCDTime());

    ReadSoulInFull(data, GetDrawnSoul());
    ReadRecord(data, GetDrawnSoul(),
               {{"moneyPrice", &JuhundingSoulInfo::m_MoneyPrice},
                {"woodPrice", &JuhundingSoulInfo::m_WoodPrice},
                {"mineralPrice", &JuhundingSoulInfo::m_MineralPrice},
                {"getSoulNeedGold", &JuhundingSoulInfo::m_GetSoulNeedGold},
                {"openSlotNeedGold", &JuhundingSoulInfo::m_OpenSlotNeedGold}});
    ReadPurse(data["userProperty"], {kUserMoney, kUserWood, kUserMineral});
    GetPlayerData().m_Hp = data.integer("hp");
    // Posted after m_Hp is set, so that a listener finds the new value.
    Post(EVENT_UPDATE_HP_INFO);
}

void AskAtHome(HomePromptKind kind, HomePromptAction action) {
    Post(EVENT_SHOW_REMOVE_WEED_LAYER, HomePrompt(kind, action));
}

}  // namespace ZR
