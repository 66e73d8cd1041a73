#include "Classes/dispatch/ArenaNews.h"

#include "Classes/dispatch/Purse.h"
#include "Classes/kernel/KGameRoot.h"
#include "Classes/kernel/KGlobalObject.h"

namespace ZR {

// The note stands under the player's id alone.
bool IsArenaNews() {
    const PlayerData* player = Game().m_pPlayerData;
    return player && player->m_Level >= kArenaLevel &&
           KGameRoot::s_pUserDefault->GetIntegerForKey(player->m_UserId) == 0;
}

void NoteArenaTold() {
    KGameRoot::s_pUserDefault->SetIntegerForKey(GetPlayerData().m_UserId, 1);
}

}  // namespace ZR
