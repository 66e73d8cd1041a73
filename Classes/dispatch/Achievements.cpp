/*
 * Opens the gift popup for the last battle's achievement rewards, if there are any. The variable
 * is set before the event is posted, so the popup finds it.
 */
#include "Classes/dispatch/Achievements.h"

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/BattleInfo.h"

namespace ZR {

void ShowAchievementRewards() {
    const AchievementInfo* achievements = Game().m_pAchievementInfo;
    if (!achievements || achievements->m_AchievementRewards.empty()) return;
    SetVariable("AchieveIndex", kAchievementGift);
    Post(EVENT_SHOW_HAVE_GIFT_LAYER);
}

}  // namespace ZR
