/*
 * Opens the stamina purchase or shows the tip that it is full, not both. Without a player record
 * the stamina doesn't count as full, so the purchase opens.
 */
#include "Classes/dispatch/BuyStamina.h"

#include "Classes/dispatch/Screen.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/PlayerData.h"

namespace ZR {

void BuyStamina() {
    PlayClick();
    if (!TellFullStamina()) Post(EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER);
}

bool TellFullStamina() {
    const PlayerData* player = Game().m_pPlayerData;
    if (!player || player->m_Hp != player->m_HpMax) return false;
    Post(EVENT_SHOW_TIP_MSG, "您的体力已满，无需购买");
    return true;
}

}  // namespace ZR
