#include "Classes/view/entry/LoginReply.h"

#include "Classes/Common/ZBase64.h"
#include "Classes/kernel/KGameRoot.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/PlayerData.h"
#include "Classes/records/ReadRecord.h"
#include "engine/clock.h"

namespace ZR {

bool ReadConstants(const ink::Json& data) {
    if (!HasBlock(data)) return false;
    ConstantInfo& rules = Game().m_pConstantInfo.Make();
    using Rules = ConstantInfo;
    ReadRecord(
        data, rules,
        {{"soulDragonBoneSlotTwoEnableLevel", &Rules::m_SoulDragonBoneSlotTwoEnableLevel},
         {"soulDragonBoneSlotThreeEnableLevel", &Rules::m_SoulDragonBoneSlotThreeEnableLevel},
         {"souldragonboneSlotFourEnableLevel", &Rules::m_SoulDragonBoneSlotFourEnableLevel},
         {"soulDragonBoneSlotFiveGoldPrice", &Rules::m_SoulDragonBoneSlotFiveGoldPrice},
         {"JuXianZhuangSoulSlotLimit", &Rules::m_JuXianZhuangSoulSlotLimit},
         {"autoRecoverHpTime", &Rules::m_AutoRecoverHpTime},
         {"fightUserHpCostOfPvp", &Rules::m_FightUserHpCostOfPvp},
         {"juhundingGetSoulConsumeHp", &Rules::m_JuhundingGetSoulConsumeHp},
         {"fightSoulDragonBoneSpMax", &Rules::m_FightSoulDragonBoneSpMax},
         {"zhongjunzhangLevelLimit", &Rules::m_ZhongjunzhangLevelLimit},
         {"baimufangLevelLimit", &Rules::m_BaimufangLevelLimit},
         {"wujinpuLevelLimit", &Rules::m_WujinpuLevelLimit},
         {"juxianzhuangLevelLimit", &Rules::m_JuxianzhuangLevelLimit},
         {"shenbingkuLevelLimit", &Rules::m_ShenbingkuLevelLimit},
         {"zizhongyingLevelLimit", &Rules::m_ZizhongyingLevelLimit},
         {"drinkFirstStartTime", &Rules::m_DrinkFirstStartTime},
         {"drinkFirstEndTime", &Rules::m_DrinkFirstEndTime},
         {"drinkSecondStartTime", &Rules::m_DrinkSecondStartTime},
         {"drinkSecondEndTime", &Rules::m_DrinkSecondEndTime},
         {"playTimes", &Rules::m_PlayTimes},
         {"buyPlayTimesGold", &Rules::m_BuyPlayTimesGold},
         {"serverId", &Rules::m_ServerId}});
    // These two have 16 bits.
    rules.m_FightUserHpCostOfStage = std::uint16_t(data.integer("fightUserHpCostOfStage"));
    rules.m_FightUserHpCostOfBossStage = std::uint16_t(data.integer("fightUserHpCostOfBossStage"));
    rules.m_InitMessage = ZBase64::Decode(data.text("initMessage"));
    if (const ink::Json serverTime = data["currentTimeStamp"]) {
        rules.m_ServerTimeOffset = serverTime.wide() - ink::steadyClock() / ink::kSecond;
    }
    return true;
}

bool ReadAccount(const ink::Json& data) {
    const std::string userId = data.text("userId");
    if (userId.empty()) return false;
    KGlobalObject& game = Game();
    // Whoever has played before may have been somebody else.
    game.m_GuideSoulChoice = -1;
    game.m_LevelUp = false;
    game.m_pBattleZhongJunZhangInfo.Clear();
    game.m_pBattleResultInfo.Clear();
    game.m_pWinData.Clear();
    game.m_pKeepLogingPrizeStateInfo.Clear();
    PlayerData& player = game.m_pPlayerData.Make();
    player.m_UserId = userId;
    player.m_AvatarId = data.integer("avatarId");
    player.m_SessionId = data.text("sessionId");
    KGameRoot::s_pUserDefault->SetStringForKey("userid", userId);
    ink::log("szUserID:%s  nAvatarID:%d", userId.c_str(), player.m_AvatarId);
    return true;
}

bool ReadLogin(const ink::Json& data) {
    if (!ReadAccount(data)) return false;
    Game().m_GuideStep = data.integer("guideStep");
    return true;
}

}  // namespace ZR
