// Every command that changes the player, fights aside, is refused once, and once its reply is lost.
// Whatever the screens have shown in advance, in the end the player sees what the server has. And
// an impatient hand gives it once.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>
#include <ostream>

#include "Classes/dispatch/BattleKind.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/records/StoneSpriteInfo.h"
#include "Classes/view/cauldron/CCJuHunDingLayer.h"
#include "Classes/view/formation/CCPushStoneLayer.h"
#include "Classes/widgets/ListView.h"
#include "Classes/widgets/SoulSprites.h"
#include "server/rules/refusal.h"
#include "server/rules/souls.h"
#include "server/rules/statues.h"
#include "tests/player/player.h"
#include "tests/server/local_time.h"

using namespace ZR;
using server::PlayerState;

namespace {

using Step = std::function<void(Player&)>;

struct Errand {
    const char* act;
    EventId opens;
    std::vector<Step> taps;
    void (*prepare)(PlayerState&) = nullptr;

    friend void PrintTo(const Errand& errand, std::ostream* out) { *out << errand.act; }
};

// --- Taps ---------------------------------------------------------------------------------------

Step on(const char* screen, const char* member, int item = ink::kNoTag) {
    return [=](Player& player) { player.tap(screen, member, item); };
}
Step say(const char* caption) {
    return [=](Player& player) { player.tapText(caption); };
}
Step yes() {
    return on("MessageWindow", "m_pOKMenu");
}

using Heads = std::multimap<int, const MySoulTopSprite*>;

void collectHeads(const ink::Node& parent, Heads& heads) {
    for (const ink::Ref<ink::Node>& child : parent.children()) {
        const auto* head = dynamic_cast<const MySoulTopSprite*>(child.get());
        if (head && !head->GetSouId().empty()) heads.emplace(std::stoi(head->GetSouId()), head);
        collectHeads(*child, heads);
    }
}
Heads headsOn(const Screen& screen) {
    Heads heads;
    collectHeads(screen, heads);
    return heads;
}

constexpr const char* kLineUp = "CCSoulBallConfigLayer";
constexpr const char* kMySouls = "CCMySoulLayer";
constexpr const char* kFormation = "CCPushStoneLayer";

Step soul(int id) {
    return [=](Player& player) { player.tap(*headsOn(*player.screen(kLineUp)).find(id)->second); };
}
Step dragSoul(int id, int to) {
    return [=](Player& player) {
        const Heads heads = headsOn(*player.screen(kMySouls));
        player.drag(middleOf(*heads.find(id)->second), middleOf(*heads.find(to)->second));
    };
}

const Formation& formation() {
    return KGlobalObject::Live<CCPushStoneLayer>()->GetBoard().GetFormation();
}
Step statueAt(bool isStored, int number) {
    return [=](Player& player) {
        const FormationBoard& board = KGlobalObject::Live<CCPushStoneLayer>()->GetBoard();
        player.tap(
            (isStored ? board.GetStatueRect({true, number}) : board.GetCellRect(number)).centre());
    };
}
// Of the strengthening screens' grid.
ink::Point foodPlace(const Player& player, const char* screen, int index) {
    const ink::Point first = middleOf(*player.node(screen, "m_pRightPosition1"));
    const ink::Point next = middleOf(*player.node(screen, "m_pRightPosition2"));
    return first + (next - first) * float(index);
}
Step food(const char* screen, int index) {
    return [=](Player& player) { player.tap(foodPlace(player, screen, index)); };
}
Step makeMain() {
    return [](Player& player) {
        const char* screen = "CCStoneStrongLayer";
        player.drag(foodPlace(player, screen, 0), middleOf(*player.node(screen, "m_pStoneSprite")));
    };
}
Step statueKind(int kind) {
    return [=](Player& player) {
        player.tap(player.node("CCStoneCreateLayer", "m_pDownBox")
                       ->toWindow({101.f * float(kind) - 53, 48}));
    };
}
Step region(int index) {
    return [=](Player& player) {
        const auto* cauldron = KGlobalObject::Live<CCJuHunDingLayer>();
        player.tap(*cauldron->GC_GetJuHunDingCountry(index)->GetBgSprite());
    };
}
Step room(int slot, ink::Point place) {
    return [=](Player& player) {
        const ink::Node* box = player.node("CCSoulInnLayer", "m_pBgSprite");
        const ink::Node* item = dynamic_cast<ListView&>(*box->children().front()).GetItem(slot);
        player.tap(item->toWindow(item->contentSize().at(place)));
    };
}
Step pause(double seconds) {
    return [=](Player& player) { player.wait(seconds); };
}
Step type(const char* text) {
    return [=](Player& player) { player.type(text); };
}

// --- The errands --------------------------------------------------------------------------------

void lackMaterials(PlayerState& player) {
    player.purse.wood = player.purse.mineral = 0;
}

void addBuildings(std::vector<Errand>& errands) {
    struct Building {
        EventId opens;
        const char *screen, *upgrade, *forGold, *hurry, *collect, *collectSoon;
    };
    for (const Building& one : {
             Building{EVENT_SHOW_BAIMUFANG_LAYER, "CCBaimufangLayer", "upgradeForBaiMuFang",
                      "upgradeForBaiMuFangGold", "clearCoolingForBaiMuFang", "getWoodForBaiMuFang",
                      "clearCoolingGetWoodForBaiMuFang"},
             {EVENT_SHOW_WUJINPU_LAYER, "CCWujinpuLayer", "upgradeForWuJinPu",
              "upgradeForWuJinPuGold", "clearCoolingForWuJinPu", "getMineralForWuJinPu",
              "clearCoolingGetMineralForWuJinPu"},
             {EVENT_SHOW_ZIZHONGYING_LAYER, "CCZizhongyingLayer", "upgradeForZiZhongYing",
              "upgradeForZiZhongYingGold", "clearCoolingForZiZhongYing", "getMoneyForZiZhongYing",
              "forcedGetMoneyForZiZhongYing"},
             {EVENT_SHOW_ZHONGJUNZHANG_LAYER, "CCZhongjunzhangLayer", "upgradeForZhongJunZhang",
              "upgradeForZhongJunZhangGold", "clearCooling", nullptr, nullptr},
         }) {
        const Step upgrade = on(one.screen, "m_pControlButtonUpdate");
        errands.push_back({one.upgrade, one.opens, {upgrade}});
        errands.push_back({one.forGold, one.opens, {upgrade, yes()}, lackMaterials});
        errands.push_back({one.hurry,
                           one.opens,
                           {upgrade, on(one.screen, "m_pUpdateQuickControlButton"), yes()}});
        if (!one.collect) continue;
        const Step collect = on(one.screen, "m_pGainControlButton");
        errands.push_back({one.collect, one.opens, {collect}});
        errands.push_back({one.collectSoon,
                           one.opens,
                           {collect, on(one.screen, "m_pGainQuickControlButton"), yes()}});
    }
    const Step manor = say("升  级"), library = on("CCMagicLibraryLayer", "m_pUpGradeMenu");
    for (const auto& [opens, tab, screen, prompt, upgrade, forGold, hurry] :
         {std::tuple{EVENT_SHOW_ASTROLOGY_LAYER, manor, "CCAstrologyUpLayer",
                     "CCAstrologyPromptLayer", "upgradeForJuXianZhuang",
                     "upgradeForJuXianZhuangGold", "clearCoolingForJuXianZhuang"},
          {EVENT_SHOW_MAGIC_LIBRARY_LAYER, library, "CCMagicLibraryLayer", "CCRemoveWeedLayer",
           "upgradeForShenBingKu", "upgradeForShenBingKuGold", "clearCoolingForShenBingKu"}}) {
        const std::vector<Step> up{tab, on(screen, "m_pUpMenu"), on(prompt, "m_pOKMenu")};
        errands.push_back({upgrade, opens, up});
        errands.push_back({forGold, opens, up, lackMaterials});
        std::vector<Step> soon = up;
        soon.push_back(on(screen, "m_pAccelerateMenu"));
        soon.push_back(on(prompt, "m_pOKMenu"));
        errands.push_back({hurry, opens, soon});
    }
}

void addSouls(std::vector<Errand>& errands) {
    constexpr EventId lineUp = EVENT_SHOW_SOUL_BALL_CONFIG_LAYER;
    const auto button = [](const char* member) { return on(kLineUp, member); };
    const auto freeBall = [](PlayerState& player) {
        player.souls[4].position = server::Position::Storehouse;
        player.souls[4].ball = 0;
    };
    const auto lockedBall = [](PlayerState& player) {
        player.souls.erase(player.souls.begin() + 4);
        player.bones.pop_back();
        player.level = 12;
        player.exp = 0;
    };
    const Step chain = button("m_pChain5");
    errands.insert(
        errands.end(),
        {{"soulToSoul", lineUp, {soul(1), button("m_pTopBtnReplace"), button("m_pBall4")}},
         {"soulToSupportSoulOrWareHouseSoul", lineUp, {soul(2), button("m_pTopBtnToAid")}},
         {"supportSoulOrWareHouseSoulToSoul",
          lineUp,
          {soul(6), button("m_pLeftBtnToBattle"), button("m_pBall5")},
          freeBall},
         {"supportSoulAsWareHouseSoulReplaceSoul", lineUp, {soul(6), button("m_pLeftBtnToStore")}},
         {"wareHouseSoulAsSupportSoulReplaceSoul", lineUp, {soul(15), button("m_pRightBtnToAid")}},
         {"deleteSoul", lineUp, {soul(15), button("m_pRightBtnDrop"), say("确  定")}},
         {"openDragonBone", lineUp, {chain, say("确  定")}, lockedBall}});

    const Step mySouls = on("CCAstrologyLayer", "m_pCangMenu");
    for (const auto& [act, from, to] : {std::tuple{"soulToSoul", 1, 2},
                                        {"supportSoulOrWareHouseSoulToSoul", 6, 1},
                                        {"soulToSupportSoulOrWareHouseSoul", 1, 14},
                                        {"supportSoulAsWareHouseSoulReplaceSoul", 6, 14},
                                        {"wareHouseSoulAsSupportSoulReplaceSoul", 14, 6}})
        errands.push_back({act, EVENT_SHOW_ASTROLOGY_LAYER, {mySouls, dragSoul(from, to)}});
}

void addCauldronAndInn(std::vector<Errand>& errands) {
    constexpr EventId map = EVENT_SHOW_JUHUNDING_LAYER;
    constexpr const char* drawn = "CCSoulPromptLayer";
    const auto waits = [](PlayerState& player) { player.cauldron.waitingSoul = 66; };
    const auto waitsForPoor = [](PlayerState& player) {
        player.cauldron.waitingSoul = 66;
        lackMaterials(player);
    };
    const auto waitsAtFullInn = [](PlayerState& player) {
        player.cauldron.waitingSoul = 66;
        player.innRooms = 1;
        player.guests = {{901, 1, {player.loginTime + 9000, 9000}}};
    };
    const Step ok = on("CCRemoveWeedLayer", "m_pOKMenu", 1);
    const auto decide = [](std::vector<Step> then) {
        then.insert(then.begin(), {region(1), pause(3)});  // it leads to the soul that waits
        return then;
    };
    const Step open = on(drawn, "m_pChargeMenu", 2), take = on(drawn, "m_pSoulMaterialMenu", 1);
    errands.insert(
        errands.end(),
        {{"getSoulForJuHunDing", map, {region(1), ok}},
         {"getSoulForJuHunDingSoul", map, decide({open, take, ok}), waits},
         {"getSoulGoldForJuHunDingSoul", map, decide({open, take, ok}), waitsForPoor},
         {"saveSoulForJuXianZhuang", map, decide({on(drawn, "m_pFunctionMenus", 1), ok}), waits},
         {"giveUpSoulForJuHunDingSoul", map, decide({on(drawn, "m_pFunctionMenus", 2), ok}), waits},
         {"expansionPackAndGetSoulForJuHunDing", map,
          decide({on(drawn, "m_pFunctionMenus", 1), ok, ok}), waitsAtFullInn}});

    constexpr EventId inn = EVENT_SHOW_ASTROLOGY_LAYER;
    const auto guests = [](PlayerState& player) {
        player.today.guestsCame = 2;
        player.innRooms = 4;
        player.guests = {{901, 1, {localTime(1, 14), 9000}}, {902, 140, {localTime(1, 14), 9000}}};
    };
    const auto guestsOfPoor = [](PlayerState& player) {
        player.today.guestsCame = 2;
        player.guests = {{901, 1, {localTime(1, 14), 9000}}};
        lackMaterials(player);
    };
    const Step confirm = on("CCAstrologyPromptLayer", "m_pOKMenu", 1);
    const Step pay = on("CCSoulInnChargeLayer", "m_pSoulMaterialMenu");
    constexpr ink::Point left{0.25f, 0.125f}, right{0.75f, 0.125f}, middle{0.5f, 0.125f};
    errands.insert(
        errands.end(),
        {{"getSoulForJuXianZhuangInn", inn, {room(0, left), pay}, guests},
         {"getSoulGoldForJuXianZhuangInn", inn, {room(0, left), pay, confirm}, guestsOfPoor},
         {"giveUpSoulForJuXianZhuangInn", inn, {room(1, right), confirm}, guests},
         {"expansionPackForJuXianZhuang", inn, {room(4, middle), confirm}, guests}});
}

void addStatuesAndFeeding(std::vector<Errand>& errands) {
    constexpr EventId ground = EVENT_SHOW_PUSH_STONE_LAYER, strong = EVENT_SHOW_STRONG_LAYER;
    const auto button = [](const char* member) { return on(kFormation, member); };
    const Step replace = button("m_pControlButtonReplace");
    const Step feed = say("强  化");
    errands.insert(
        errands.end(),
        {{"addStoneFighter",
          ground,
          {statueAt(true, 1), button("m_pControlButtonAdd"), statueAt(false, 3)}},
         {"addStoneFighter", ground, {statueAt(true, 7), replace, statueAt(false, 1)}},
         {"moveStoneFighter", ground, {statueAt(false, 0), replace, statueAt(false, 1)}},
         {"deleteStoneFighter", ground, {statueAt(false, 0), button("m_pControlButtonUnder")}},
         {"deleteStoneFighterId",
          ground,
          {statueAt(true, 4), button("m_pControlButtonDisCard"), say("确  定")}},
         {"clearGroundTrash", ground, {statueAt(false, 15), on("CCRemoveWeedLayer", "m_pOKMenu")}},
         {"upgradeDragonBone", strong, {say("升  级"), on("CCStrongPromptLayer", "m_pOKMenu")}},
         {"upgradeSoulForStrengthen",
          strong,
          {say("武魂强化"), food("CCStrongWeaponLayer", 0), feed}},
         {"upgradeStrengthenUserStoneFighter",
          strong,
          {say("石像强化"), makeMain(), food("CCStoneStrongLayer", 1), feed}},
         {"addNewStoneFighter", strong, {say("石像打造"), statueKind(3), say("打  造")}}});
}

void addGoldAndPrizes(std::vector<Errand>& errands) {
    const auto begin = [](const char* screen) { return on(screen, "m_pBeginItem"); };
    const auto spent = [](PlayerState& player) { player.today.spins = 3; };
    const auto fought = [](PlayerState& player) { player.today.arenaFights = 15; };
    const auto won = [](PlayerState& player) { player.today.arenaWins = 8; };
    const auto talked = [](PlayerState& player) { player.today.chatLines = 10; };
    constexpr const char* chat = "CCTalkLayer";
    constexpr const char* codes = "CCGiftLayer";
    const Step front = [](Player& player) { player.tap(ink::Point{568, 256}); };
    const Step prizeWaits = [](Player& player) {
        player.server.edit([](PlayerState& state) { state.shownLoginPrize = {1, "2014-05-02"}; });
    };
    const Step takePack = [](Player& player) {
        player.tap(*player.node("CCTearPackLayer", "m_pTear"));
    };
    const Step tearPack = [](Player& player) {
        const ink::Point pack = middleOf(*player.node("CCTearPackLayer", "m_pTear"));
        player.drag(pack + ink::Point{0, 125}, pack - ink::Point{0, 125});
    };
    const Step moreStamina = [](Player&) { Post(EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER); };
    const Step battle = [](Player& player) {
        Game().m_StageDefId = 1;
        Post(EVENT_SHOW_BATTLE_SCENCE, BATTLE_KIND_NORMAL_STAGE);
        player.wait(4);
    };
    errands.insert(
        errands.end(),
        {{"addHp", EVENT_SHOW_WORLD_SCENCE, {moreStamina, yes()}},
         {"addHp", EVENT_SHOW_WORLD_SCENCE, {battle, moreStamina, yes()}},
         {"addHp", EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER, {yes()}},
         {"runFruitMachine", EVENT_SHOW_AUTO_MAT_LAYER, {begin("CCAutoMatLayer")}},
         {"runFruitMachineByGold",
          EVENT_SHOW_AUTO_MAT_LAYER,
          {begin("CCAutoMatLayer"), say("确  定")},
          spent},
         {"runWorshipHero", EVENT_SHOW_CAN_BAI_LAYER, {begin("CCBaiErGeLayer")}},
         {"runDrink", EVENT_SHOW_QMZJ_LAYER, {begin("CCQMZJLayer")}},
         {"runSheZhanQunRu", EVENT_SHOW_WORDS_WAR_LAYER, {begin("CCWordsWarLayer")}},
         {"runMoneyExchange", EVENT_SHOW_MONEY_EXCHANGE_LAYER, {say("27500"), yes()}},
         {"buyCardPack",
          EVENT_SHOW_TEAR_PACK_LAYER,
          {on("CCTearPackLayer", "m_pControlButtonBuy1")}},
         {"cardPackReward", EVENT_SHOW_TEAR_PACK_LAYER, {takePack, tearPack}},
         {"buyFightPlayerTimes", EVENT_SHOW_JJC_SELECT_LAYER, {front, say("确  定")}, fought},
         {"loginTaskReward",
          EVENT_SHOW_KEEP_LOGING_PRIZE_LAYER,
          {prizeWaits, on("CCKeepLogingPrizeLayer", "m_pControlButtonGetPrize")}},
         {"getReward",
          EVENT_SHOW_JJC_SELECT_LAYER,
          {on("CCJJCSelectLayer", "m_pMenuReword"), on("CCJJCRewardLayer", "m_pBubble1")},
          won},
         {"addPromotionCodeEvent",
          EVENT_SHOW_GIFT_LAYER,
          {on(codes, "m_pChatInputBgSprite"), type("shangyuan"), say("兑  换")}},
         {"clearSendTimesToWorld",
          EVENT_SHOW_TALK_LAYER,
          {on(chat, "m_pChatInputBgSprite"), type("喂"), on(chat, "m_pMenuSend"), say("确  定")},
          talked}});
}

std::vector<Errand> allErrands() {
    std::vector<Errand> errands;
    addBuildings(errands);
    addSouls(errands);
    addCauldronAndInn(errands);
    addStatuesAndFeeding(errands);
    addGoldAndPrizes(errands);
    return errands;
}

// --- What the player has ------------------------------------------------------------------------

using Places = std::map<int, int>;  // by the thing's id: its ball or cell

void expectTruth(const Player& player) {
    const PlayerData& me = *Game().m_pPlayerData;
    const PlayerState kept = player.server.player();
    EXPECT_EQ(std::tie(me.m_Gold, me.m_Money, me.m_Wood, me.m_Mineral, me.m_Hp),
              std::tie(kept.purse.gold, kept.purse.money, kept.purse.wood, kept.purse.mineral,
                       kept.stamina.points));

    Places balls, keptBalls;
    for (const SoulInfo& one : Game().m_SoulInfos)
        balls[std::stoi(one.m_SoulId)] = one.m_OrderId;
    for (const server::Soul& one : soulsAt(kept, server::Position::Ball))
        keptBalls[one.id] = one.ball;
    EXPECT_EQ(balls, keptBalls);
    for (const char* name : {kLineUp, kMySouls}) {
        if (!player.screen(name)) continue;
        const Heads heads = headsOn(*player.screen(name));
        for (const server::Soul& one : kept.souls) {
            const bool isFar = one.position == server::Position::Storehouse;
            EXPECT_TRUE(heads.count(one.id) == 1 || (isFar && !heads.contains(one.id))) << one.id;
        }
    }

    Places cells, keptCells;
    if (player.screen(kFormation)) {
        for (int cell = 0; cell < kGroundCells; ++cell) {
            if (const Formation::Statue* one = formation().StatueAt({false, cell}))
                cells[std::stoi(one->id)] = cell;
        }
    } else {
        for (const StoneSpriteInfo& one : Game().m_StoneSpriteInfos)
            cells[std::stoi(one.m_StoneFighterId)] = server::Cell{one.m_X, one.m_Y}.number();
    }
    for (const server::Statue& one : kept.statues) {
        if (one.onGround()) keptCells[one.id] = one.cell.number();
    }
    EXPECT_EQ(cells, keptCells);
}

void expectTopBar(const Player& player) {
    const char* bar = "CCBaseMenuTopLayer";
    if (!player.screen(bar)) return;
    const PlayerData& me = *Game().m_pPlayerData;
    for (const auto& [label, figure] : {std::pair{"m_pYuanbaoLable", me.m_Gold},
                                        {"m_pTongqianLable", me.m_Money},
                                        {"m_pMucaiLable", me.m_Wood},
                                        {"m_pKuangshiLable", me.m_Mineral},
                                        {"m_pBloodLable", me.m_Hp}})
        EXPECT_EQ(player.text(bar, label), std::to_string(figure)) << label;
}

class FailedCommand : public testing::TestWithParam<Errand> {
  protected:
    static Player::Options atNoon() {
        Player::Options options = Player::as("old");
        options.server.clock = [] { return localTime(1, 12, 30); };
        return options;
    }
    void SetUp() override {
        player.enterCity();
        if (!GetParam().prepare) return;
        player.server.edit(GetParam().prepare);
        player.enterCity();
    }
    void open() {
        Post(GetParam().opens);
        player.wait(0.6);
    }
    void give() {
        open();
        EXPECT_THAT(player.commands(), testing::IsEmpty());  // who opens a screen only looks
        for (const Step& tap : GetParam().taps) {
            tap(player);
            player.wait(0.6);
        }
        EXPECT_EQ(player.server.count(GetParam().act), 1);
        expectTopBar(player);
    }
    void fail(const server::Trouble& how) {
        player.server.trouble(GetParam().act, how);
        give();
        ASSERT_TRUE(player.screen("CCTipLayer"));
        player.tap("CCTipLayer", "m_pCloseMenu");
        player.wait(1);
        expectTruth(player);
    }

    Player player{atNoon()};
};

}  // namespace

TEST_P(FailedCommand, WhenRefusedChangesNothing) {
    fail({.refusal = server::OutOfService, .times = 1});
    open();
    expectTruth(player);
}

TEST_P(FailedCommand, WhenItsReplyIsLostLeadsToAFreshCity) {
    fail({.isLost = true, .times = 1});
    EXPECT_FALSE(player.screen("CCTipLayer"));
    open();
    expectTruth(player);
}

TEST_P(FailedCommand, WhenClickedImpatientlyIsGivenOnce) {
    player.clickImpatiently();
    give();
    player.wait(15);  // the fruit machine pays when it has stopped
    expectTruth(player);
}

INSTANTIATE_TEST_SUITE_P(All, FailedCommand, testing::ValuesIn(allErrands()));
