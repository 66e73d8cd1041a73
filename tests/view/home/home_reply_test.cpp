#include <gmock/gmock.h>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/Buildings.h"
#include "Classes/records/GiftInfo.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/records/PlayerData.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/records/StoneSpriteInfo.h"
#include "Classes/records/UserGroundInfo.h"
#include "Classes/view/buildings/BuildingReply.h"
#include "Classes/view/home/HomeReply.h"
#include "tests/kernel/running_core.h"
#include "tests/server/visitor.h"

using namespace ZR;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A game state as it is before the first reply, and the events that reading posts.
struct HomeReplyTest : testing::Test {
    HomeReplyTest() {
        KGlobalObject::Destory();
        for (unsigned id = 0; id <= 200; ++id) {
            KGameRoot::s_pEventSystem->RegisterEvent(
                id, [this](const EVENT* event, unsigned) { events_.push_back(*event); });
        }
    }
    ~HomeReplyTest() override { KGlobalObject::Destory(); }

    bool read(const std::string& text) { return ReadHomeReply(text, soulInCauldron_); }
    bool readData(const std::string& data) { return read("{\"code\":1,\"data\":{" + data + "}}"); }
    std::vector<unsigned> posted() {
        events_.clear();
        KGameRoot::s_pEventSystem->ProcessEvent();
        std::vector<unsigned> ids;
        for (const EVENT& event : events_)
            ids.push_back(event.id);
        return ids;
    }

    RunningCore core_;
    std::vector<EVENT> events_;
    int soulInCauldron_ = 0;
};

}  // namespace

TEST_F(HomeReplyTest, TheServersReplyFillsTheGameState) {
    server::Options options;
    options.newPlayers = "old";
    server::GameServer server(options);
    Visitor visitor(server);
    visitor.login();
    ASSERT_TRUE(read(visitor.text("getUserInfoForHome")));

    const PlayerData& player = *Game().m_pPlayerData;
    EXPECT_EQ(player.m_Name, "卧龙岗主");
    EXPECT_EQ(player.m_HpMax, 120);
    EXPECT_GT(player.m_Exp, player.m_ExpCurrent);
    EXPECT_LT(player.m_Exp, player.m_ExpNextNum);
    EXPECT_EQ(Game().m_pZhongjunzhang->m_Level, 29);
    EXPECT_TRUE(Game().m_pBaimufang->m_CdEndTimeOfReceiving.IsOver());
    EXPECT_GT(Game().m_pJuhunding->m_HaveSoulPoint, 0);
    EXPECT_GT(Game().m_pJuxianzhuang->m_Slot, 0);
    EXPECT_EQ(Game().m_pBuildStatusInfo->m_GetMineralStatus, 1);
    EXPECT_EQ(Game().m_pActivityStatusInfo->m_FightStatus, 1);
    ASSERT_EQ(Game().m_SoulInfos.size(), 5u);
    EXPECT_EQ(Game().m_SoulInfos[4].m_OrderId, 5);
    EXPECT_GT(Game().m_SoulInfos[4].m_AttackMax, Game().m_SoulInfos[4].m_AttackMin);
    EXPECT_EQ(Game().m_DragonBoneInfos.size(), 5u);
    ASSERT_EQ(Game().m_StoneSpriteInfos.size(), 8u);
    EXPECT_EQ(Game().m_StoneSpriteInfos[7].m_Side, 1);
    EXPECT_EQ(Game().m_pUserGroundInfo->m_Ground.size(), 35u);
    EXPECT_THAT(Game().m_PushQueueInfos, ElementsAre(POPUP_LOGIN_PRIZE, POPUP_VIP_REWARD));
    EXPECT_THAT(posted(), ElementsAre(EVENT_UPDATE_LOADING_LAYER));
    EXPECT_EQ(events_[0].Float(0), 60);
}

TEST_F(HomeReplyTest, WhatIsMissingStaysAndWhatIsEmptyGoes) {
    EXPECT_TRUE(readData(""));  // nothing is there yet, and nothing comes
    EXPECT_FALSE(Game().m_pZhongjunzhang);
    EXPECT_EQ(Game().m_StageComplete, -1);

    EXPECT_TRUE(readData(R"("zhongJunZhangInfo": {"level": 3, "cdEndTimeOfLevelUp": 70},
        "userInfo": {"hp": 150, "hpCurrent": 120}, "soulInfo": [{"soulId": 8}, {"soulId": 9}])"));
    EXPECT_EQ(Game().m_pPlayerData->m_Hp, 120);
    EXPECT_EQ(Game().m_pZhongjunzhang->m_CdEndTimeOfLevelUp.SecondsLeft(), 70);

    EXPECT_TRUE(readData(R"("baiMuFangInfo": {}, "userInfo": null, "soulInfo": null)"));
    EXPECT_TRUE(read("{}"));  // good without a code, too
    EXPECT_EQ(Game().m_pZhongjunzhang->m_Level, 3);
    EXPECT_EQ(Game().m_pPlayerData->m_Hp, 120);
    EXPECT_EQ(Game().m_SoulInfos.size(), 2u);

    EXPECT_TRUE(readData(R"("zhongJunZhangInfo": {}, "soulInfo": [{"soulId": 7}, null, {}])"));
    EXPECT_EQ(Game().m_pZhongjunzhang->m_Level, 0);
    ASSERT_EQ(Game().m_SoulInfos.size(), 1u);
    EXPECT_EQ(Game().m_SoulInfos[0].m_SoulId, "7");
    EXPECT_TRUE(readData(R"("soulInfo": [])"));
    EXPECT_THAT(Game().m_SoulInfos, IsEmpty());
}

TEST_F(HomeReplyTest, WaitingRewardsQueueTheirPopups) {
    const std::string reward = R"({"rewardType": 6, "amount": 1, "paramId": 62})";
    EXPECT_TRUE(readData(R"("loginTaskReward": {"days": 2}, "cardPackReward": [)" + reward +
                         R"(], "memcacheQueueInfo": {"vipGift": [[)" + reward + "], [" + reward +
                         "," + reward + "]]}"));
    EXPECT_THAT(Game().m_PushQueueInfos, ElementsAre(1, 2, 3, 3));
    EXPECT_EQ(Game().m_pGiftLayerInfo->m_HaveGiftInitInfos[0].m_ParamId, 62);
    EXPECT_EQ(Game().m_pMemcacheQueueInfo->m_VipGifts[1].size(), 2u);
    EXPECT_EQ(GetVariable("VipIndex", -1), 0);

    EXPECT_TRUE(readData(R"("cardPackReward": [null], "memcacheQueueInfo": {})"));
    EXPECT_THAT(Game().m_PushQueueInfos, IsEmpty());
    EXPECT_THAT(Game().m_pMemcacheQueueInfo->m_VipGifts, IsEmpty());
}

TEST_F(HomeReplyTest, QueuesNoMoreGiftsThanThereAreVipLevels) {
    std::string gifts = "[]";
    for (int more = 0; more < 300; ++more)
        gifts += ", []";
    EXPECT_TRUE(readData(R"("memcacheQueueInfo": {"vipGift": [)" + gifts + "]}"));
    EXPECT_EQ(Game().m_PushQueueInfos.size(), 12u);
}

TEST_F(HomeReplyTest, AFailureLeavesAWayOut) {
    const auto fails = [this](const char* text) {
        EXPECT_FALSE(read(text));
        return posted();
    };
    const auto again = ElementsAre(EVENT_SHOW_RETRY_LAYER, EVENT_REMOVE_NET_INDICATOR,
                                   EVENT_REMOVE_LOADING_LAYER, EVENT_SHOW_TIP_MSG);
    EXPECT_THAT(fails("<html>"), again);
    EXPECT_THAT(fails(R"({"code": 5, "data": {"userInfo": {"level": 9}}})"), again);
    EXPECT_EQ(events_[3].Text(1), "5");
    EXPECT_FALSE(Game().m_pPlayerData);
    // This tip leads to the login; nothing else would help.
    EXPECT_THAT(
        fails(R"({"code": 104})"),
        ElementsAre(EVENT_REMOVE_NET_INDICATOR, EVENT_REMOVE_LOADING_LAYER, EVENT_SHOW_TIP_MSG));
}

TEST_F(HomeReplyTest, TheBuildingsRepliesFillTheirRecords) {
    server::GameServer server;
    Visitor visitor(server);
    visitor.login();
    Baimufang mill;
    Zhongjunzhang tent;
    Zizhongying camp;
    PlayerData& player = Game().m_pPlayerData.Make();
    const auto ask = [&](BuildingRequest request, const char* act, auto& building) {
        ReadBuildingReply(request, visitor.data(act), building);
    };

    ask(BuildingRequest::Info, "getBaiMuFangInfo", mill);
    EXPECT_EQ(mill.m_Level, 1);
    EXPECT_GT(mill.m_WoodToNext, mill.m_GetWood);
    EXPECT_NE(mill.m_CdEndTimeOfReceivingNeedGold, "");
    const int cost = mill.m_Money;
    ask(BuildingRequest::Upgrade, "upgradeForBaiMuFang", mill);
    EXPECT_EQ(mill.m_Level, 2);
    EXPECT_EQ(player.m_Money, 5000 - cost);
    EXPECT_GT(mill.m_CdMaxEndTimeOfLevelUp, 0);
    EXPECT_EQ(mill.m_CdEndTimeOfLevelUp.SecondsLeft(), mill.m_CdMaxEndTimeOfLevelUp);
    const int wood = player.m_Wood;
    ask(BuildingRequest::Collect, "getWoodForBaiMuFang", mill);
    EXPECT_EQ(player.m_Wood, wood + mill.m_GetWood);
    EXPECT_EQ(mill.m_CdEndTimeOfReceiving.SecondsLeft(), mill.m_CdMaxEndTimeOfReceiving);

    ask(BuildingRequest::UpgradeForGold, "upgradeForZhongJunZhangGold", tent);
    EXPECT_GT(tent.m_WallEndurance, 0);
    EXPECT_EQ(tent.m_WallEnduranceToNext, tent.m_WallEndurance + tent.m_WallHpAdded);
    const int gold = player.m_Gold;
    ask(BuildingRequest::EndUpgradeCD, "clearCooling", tent);
    EXPECT_GT(tent.m_CdEndTimeOfLevelUpNeedGold, 0);
    EXPECT_EQ(player.m_Gold, gold - tent.m_CdEndTimeOfLevelUpNeedGold);
    EXPECT_TRUE(tent.m_CdEndTimeOfLevelUp.IsOver());

    ask(BuildingRequest::Info, "getZiZhongYingInfo", camp);
    EXPECT_GT(camp.m_GetMoneyToNext, camp.m_GetMoney);
    ask(BuildingRequest::Collect, "getMoneyForZiZhongYing", camp);
    ask(BuildingRequest::CollectForGold, "forcedGetMoneyForZiZhongYing", camp);
    EXPECT_EQ(camp.m_ForceReceiveTimes, 1);
    EXPECT_FALSE(camp.m_CdEndTimeOfReceiving.IsOver());  // it goes on
    EXPECT_EQ(player.m_Money, 5000 - cost + 2 * camp.m_GetMoney);
    ask(BuildingRequest::Upgrade, "upgradeForZiZhongYing", camp);
    EXPECT_GT(camp.m_GetMoneyToNext, camp.m_GetMoney);
}
