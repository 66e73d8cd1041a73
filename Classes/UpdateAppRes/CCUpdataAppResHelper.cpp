#include "Classes/UpdateAppRes/CCUpdataAppResHelper.h"

#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/records/PlayerData.h"

namespace ZR {

void CCUpdataAppResHelper::DoCheckClientResValid() {
    const PlayerData* player = KGlobalObject::GetInstance()->m_pPlayerData;
    const bool hasRole = player && player->m_AvatarId != 0;
    Post(hasRole ? EVENT_RESET_BASE_SCENCE : EVENT_SHOW_SELECT_ROLE_SCENCE);
}

namespace {

const bool handled = HandleEvent(EVENT_CHECK_CLIENT_RES_VALID, [](const EVENT&) {
    CCUpdataAppResHelper::GetInstance()->DoCheckClientResValid();
});

}  // namespace

}  // namespace ZR
