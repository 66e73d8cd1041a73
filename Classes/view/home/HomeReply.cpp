#include "Classes/view/home/HomeReply.h"

#include <utility>

#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/BattleKind.h"
#include "Classes/dispatch/RewardTools.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/Buildings.h"
#include "Classes/records/GiftInfo.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/records/PlayerData.h"
#include "Classes/records/ReadDragonBone.h"
#include "Classes/records/ReadRecord.h"
#include "Classes/records/ReadSoul.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/records/StoneSpriteInfo.h"
#include "Classes/records/UserGroundInfo.h"
#include "Classes/records/VipInfo.h"

namespace ZR {

namespace {

// The record of a block is there from the first time that the block arrives.
template <class Record>
bool ReadState(const ink::Json& block, Owned<Record>& word,
               const std::type_identity_t<Fields<Record>>& fields) {
    return HasBlock(block) && ReadRecord(block, word.Make(), fields);
}

void ReadPlayer(const ink::Json& block, Owned<PlayerData>& word) {
    const bool read =
        ReadState(block, word,
                  {{"vipLevel", &PlayerData::m_VipLevel},
                   {"level", &PlayerData::m_Level},
                   {"exp", &PlayerData::m_Exp},
                   {"expCurrent", &PlayerData::m_ExpCurrent},
                   {"expNextNum", &PlayerData::m_ExpNextNum},
                   {"money", &PlayerData::m_Money},
                   {"gold", &PlayerData::m_Gold},
                   {"wood", &PlayerData::m_Wood},
                   {"mineral", &PlayerData::m_Mineral},
                   {"hp", &PlayerData::m_Hp},
                   {"hpCurrent", &PlayerData::m_HpMax},  // only here it bears this name
                   {"miningPoint", &PlayerData::m_MiningPoint},
                   {"miningPointMax", &PlayerData::m_MiningPointMax},
                   {"countDownOfRecoverHp", &PlayerData::m_CountDownOfRecoverHp}});
    if (!read) return;
    word->m_Name = ZBase64::Decode(block.text("name"));
    // Below 0 it is no stamina at all, and counts as too much.
    if (unsigned(word->m_Hp) > unsigned(word->m_HpMax)) word->m_Hp = word->m_HpMax;
}

void ReadBuildings(const ink::Json& data, KGlobalObject& state) {
    ReadState(data["zhongJunZhangInfo"], state.m_pZhongjunzhang,
              {{"level", &Zhongjunzhang::m_Level},
               {"cdEndTimeOfLevelUp", &Zhongjunzhang::m_CdEndTimeOfLevelUp}});
    ReadState(data["baiMuFangInfo"], state.m_pBaimufang,
              {{"level", &Baimufang::m_Level},
               {"cdEndTimeOfLevelUp", &Baimufang::m_CdEndTimeOfLevelUp},
               {"cdEndTimeOfReceiving", &Baimufang::m_CdEndTimeOfReceiving}});
    ReadState(data["juHunDingInfo"], state.m_pJuhunding,
              {{"status", &Juhunding::m_Status},
               {"searchSoulPoint", &Juhunding::m_SearchSoulPoint},
               {"haveSoulPoint", &Juhunding::m_HaveSoulPoint},
               {"countDownOfSearchSoul", &Juhunding::m_CountDownOfSearchSoul}});
    ReadState(data["juXianZhuangInfo"], state.m_pJuxianzhuang,
              {{"level", &Juxianzhuang::m_Level}, {"slot", &Juxianzhuang::m_Slot}});
    ReadState(data["shenBingKuInfo"], state.m_pShenbingku,
              {{"level", &Shenbingku::m_Level},
               {"cdEndTimeOfLevelUp", &Shenbingku::m_CdEndTimeOfLevelUp}});
    ReadState(data["wuJinPuInfo"], state.m_pWujinpu,
              {{"level", &Wujinpu::m_Level},
               {"cdEndTimeOfLevelUp", &Wujinpu::m_CdEndTimeOfLevelUp},
               {"cdEndTimeOfReceiving", &Wujinpu::m_CdEndTimeOfReceiving}});
    ReadState(data["ziZhongYingInfo"], state.m_pZizhongying,
              {{"level", &Zizhongying::m_Level},
               {"received", &Zizhongying::m_Received},
               {"lastReceiveTime", &Zizhongying::m_LastReceiveTime},
               {"forceReceiveTimes", &Zizhongying::m_ForceReceiveTimes},
               {"cdEndTimeOfLevelUp", &Zizhongying::m_CdEndTimeOfLevelUp}});
}

void ReadStatues(const ink::Json& block, std::vector<StoneSpriteInfo>& statues) {
    StoneSpriteInfo mine;
    mine.m_Side = SIDE_ATTACK;
    ReadRecords(block, statues,
                {{"stoneFighterId", &StoneSpriteInfo::m_StoneFighterId},
                 {"stoneFighterDefId", &StoneSpriteInfo::m_StoneFighterDefId},
                 {"level", &StoneSpriteInfo::m_Level},
                 {"exp", &StoneSpriteInfo::m_Exp},
                 {"onGround", &StoneSpriteInfo::m_OnGround},
                 {"x", &StoneSpriteInfo::m_X},
                 {"y", &StoneSpriteInfo::m_Y}},
                mine);
}

void ReadLineUp(const ink::Json& data, KGlobalObject& state) {
    ReadEach(data["soulInfo"], state.m_SoulInfos, ReadSoul);
    ReadRecords(data["dragonBoneInfo"], state.m_DragonBoneInfos, kDragonBoneFields);
}

// The gifts are shown one after the other, from number "VipIndex" on.
void ReadVipGifts(const ink::Json& block, KGlobalObject& state) {
    if (!HasBlock(block)) return;
    auto& gifts = state.m_pMemcacheQueueInfo.Make().m_VipGifts;
    gifts.clear();
    for (const ink::Json& gift : block["vipGift"]) {
        // One for each level reached: every one is a popup that has to be tapped away.
        if (!HasBlock(gift) || gifts.size() == kHighestVipLevel) break;
        Tools::ReadRewards(gift, gifts[int(gifts.size())]);
        state.m_PushQueueInfos.push_back(POPUP_VIP_GIFT);
    }
    if (!gifts.empty()) SetVariable("VipIndex", 0);
}

void ReadWaitingRewards(const ink::Json& data, KGlobalObject& state) {
    std::deque<int>& popups = state.m_PushQueueInfos;
    popups.clear();
    // Those of a battle that was left early are in this reply's figures; a popup would add them
    // again.
    state.m_pAchievementInfo.Clear();
    const bool prize =
        ReadState(data["loginTaskReward"], state.m_pKeepLogingPrizeStateInfo,
                  {{"days", &KeepLogingPrizeStateInfo::m_Days},
                   {"loginTaskRewardAmount", &KeepLogingPrizeStateInfo::m_LoginTaskRewardAmount}});
    // After a claim whose answer was lost the board stays away once. There is no other way out of
    // it, so a server that never answers would keep the player from the city.
    if (prize && !std::exchange(state.m_pKeepLogingPrizeStateInfo->m_AwaitsClaim, false) &&
        state.m_pKeepLogingPrizeStateInfo->m_Days != 0)
        popups.push_back(POPUP_LOGIN_PRIZE);

    if (const ink::Json block = data["cardPackReward"]; HasBlock(block)) {
        auto& rewards = state.m_pGiftLayerInfo.Make().Receive();
        if (Tools::ReadRewards(block, rewards) && !rewards.empty())
            popups.push_back(POPUP_VIP_REWARD);
    }
    ReadVipGifts(data["memcacheQueueInfo"], state);
}

void ReadFlags(const ink::Json& data, KGlobalObject& state) {
    ReadState(data["getResource"], state.m_pBuildStatusInfo,
              {{"getWoodStatus", &BuildStatusInfo::m_GetWoodStatus},
               {"getMineralStatus", &BuildStatusInfo::m_GetMineralStatus},
               {"getMoneyStatus", &BuildStatusInfo::m_GetMoneyStatus}});
    ReadState(data["dynamicButtonInfo"], state.m_pActivityStatusInfo,
              {{"cardPackStatus", &ActivityStatusInfo::m_CardPackStatus},
               {"fruitMachineStatus", &ActivityStatusInfo::m_FruitMachineStatus},
               {"worshipHeroStatus", &ActivityStatusInfo::m_WorshipHeroStatus},
               {"sheZhanQunRuStatus", &ActivityStatusInfo::m_SheZhanQunRuStatus},
               {"guoGuanZhanJiangStatus", &ActivityStatusInfo::m_GuoGuanZhanJiangStatus},
               {"drinkStatus", &ActivityStatusInfo::m_DrinkStatus},
               {"fightStatus", &ActivityStatusInfo::m_FightStatus},
               {"fightPlayerStatus", &ActivityStatusInfo::m_FightPlayerStatus}});
}

}  // namespace

bool ReadHomeReply(const std::string& text, int& soulInCauldron) {
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    if (!reply.Succeeded()) {
        // The tip comes later and stands above the question.
        if (!ServerReply::EndsSession(reply.Code())) Post(EVENT_SHOW_RETRY_LAYER);
        return reply.Accept();
    }
    if (const ink::Json& data = reply.Data()) {
        KGlobalObject& state = Game();
        ReadPlayer(data["userInfo"], state.m_pPlayerData);
        ReadBuildings(data, state);
        soulInCauldron = data.integer("juHunDingSoulInfo");
        ReadState(data["userGroundInfo"], state.m_pUserGroundInfo,
                  {{"ground", &UserGroundInfo::m_Ground}});
        ReadStatues(data["stoneFighterInfo"], state.m_StoneSpriteInfos);
        ReadLineUp(data, state);
        ReadWaitingRewards(data, state);
        if (data.has("stageComplete")) state.m_StageComplete = data.integer("stageComplete");
        ReadFlags(data, state);
    }
    Post(EVENT_UPDATE_LOADING_LAYER, 60.0f);
    return true;
}

}  // namespace ZR
