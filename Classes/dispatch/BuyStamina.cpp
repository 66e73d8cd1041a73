#include "Classes/dispatch/BuyStamina.h"

#include "Classes/dispatch/Screen.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/PlayerData.h"

namespace ZR {

void BuyStamina() {
    PlayClick();
    const PlayerData* player = Game().m_pPlayerData;
    if (player && player->m_Hp == player->m_HpMax) {
        Post(EVENT_SHOW_TIP_MSG, "您的体力已满，无需购买");
    } else {
        Post(EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER);
    }
}

}  // namespace ZR
