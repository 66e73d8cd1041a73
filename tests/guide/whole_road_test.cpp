// The whole game by taps alone: from no account through the guide to level 10 and into the arena.
// The player lives on what the game gives; the server's state is read, never edited.

#include <gtest/gtest.h>

#include "Classes/view/campaign/CCWorldTitleLayer.h"
#include "Classes/view/cauldron/CCJuHunDingLayer.h"
#include "Classes/view/home/CCBaseBackLayer.h"
#include "server/rules/buildings.h"
#include "server/rules/player.h"
#include "server/rules/souls.h"
#include "server/rules/strengthening.h"
#include "tests/guide/novice.h"
#include "tests/server/local_time.h"
#include "tests/view/campaign/stage_map.h"

using namespace ZR;
using namespace std::chrono_literals;

namespace {

constexpr const char* kTop = "CCBaseMenuTopLayer";
constexpr const char* kBottom = "CCBaseMenuBottomLayer";
constexpr const char* kWon = "CCBattleWinLayer";
constexpr const char* kLost = "CCBattleLostLayer";
constexpr const char* kFrame = "CCStrongBgLayer";
constexpr ink::Point kField{568, 256};

// Traveller goes on where the novice is let go. Each errand begins and ends in the city.
class Traveller : public Novice {
  public:
    Traveller() : Novice(onAFixedMorning()) {}

    void followGuide() {
        ASSERT_TRUE(comeIn());
        ASSERT_TRUE(createRole());
        ASSERT_TRUE(playUntil([&] { return screen("CCKeepLogingPrizeLayer"); }));
        pass(1s);
        press("CCKeepLogingPrizeLayer", "m_pControlButtonGetPrize");
        closePopUps();
    }

    // From the open stage on, until a boss is beaten or a fight is lost.
    void marchOut() {
        press(kBottom, "m_pMenuBottomMap");
        pass(2s);
        const int won = server.player().campaign.stageComplete;
        const auto* world = KGlobalObject::Live<CCWorldTitleLayer>();
        ASSERT_TRUE(world);
        tap(*world->GC_GetWorldTitleCountry(won / kStagesPerRegion)->GetBgSprite());
        pass(2s);
        tap(stageButton(won % kStagesPerRegion / kStagesPerRow, won % kStagesPerRow));
        for (int stage = won + 1;; ++stage) {
            ASSERT_NO_FATAL_FAILURE(fight(kWon, kLost)) << "stage " << stage;
            if (screen(kLost)) break;
            ASSERT_TRUE(waitFor([&] { return node(kWon, "m_pChooseCardSprite")->opacity() > 0; }));
            closePopUps();
            press(kWon, "m_pCard3");
            pass(1s);
            if (stage % kStagesPerRow == 0) break;
            press(kWon, "m_pControlButtonGoBattle");
        }
        comeHome(screen(kWon) ? kWon : kLost, "m_pControlButtonGoHome");
    }

    void summon() {
        const std::size_t souls = server.player().souls.size();
        enter(CCBaseBackLayer::SOUL_CAULDRON);
        const auto* cauldron = KGlobalObject::Live<CCJuHunDingLayer>();
        ASSERT_TRUE(cauldron);
        tap(*cauldron->GC_GetJuHunDingCountry(0)->GetBgSprite());
        pass(1s);
        press("CCRemoveWeedLayer", "m_pOKMenu", 1);
        press("CCSoulPromptLayer", "m_pChargeMenu", 2);
        press("CCSoulPromptLayer", "m_pSoulMaterialMenu", 1);
        press("CCRemoveWeedLayer", "m_pOKMenu", 1);
        ASSERT_EQ(server.player().souls.size(), souls + 1);
    }

    // The ball's bone gains a level, and its soul eats the first that is on offer, if it may.
    void strengthen(int ball) {
        const server::PlayerState state = server.player();
        press(kBottom, "m_pMenuBottomMore");
        press(kBottom, "m_pMenuBottomStrengthen");
        press(kFrame, "m_pBall" + std::to_string(ball));
        if (canPay(state, priceOfNextLevel(state.bones.at(ball - 1)))) {
            pressText("升  级");
            press("CCStrongPromptLayer", "m_pOKMenu");
        }
        const std::vector<server::Soul> food = soulsToFeed(state);
        if (!food.empty() && starsOf(food.front()) < starsOf(*soulOnBall(state, ball))) {
            pressText("武魂强化");
            press("CCStrongWeaponLayer", "m_pRightPosition1");
            pressText("强  化");
        }
        press(kFrame, "m_pMenuClose");
    }

    void upgradeHeadquarters() {
        enter(CCBaseBackLayer::HEADQUARTERS);
        press("CCZhongjunzhangLayer", "m_pControlButtonUpdate");
        press("CCZhongjunzhangLayer", "m_pMenuClose");
    }

    void openCardPack() {
        const char* packs = "CCTearPackLayer";
        const ink::Node& map = *node(kBottom, "m_pMenuBottomMap")->children().at(0);
        tap(map.toWindow(map.contentSize().at({-0.5f, 0.5f})));  // its neighbour has no name
        pass(1s);
        press(packs, "m_pTear");
        dragFrom(packs, "m_pTear", {0, -250});
        dragFrom(packs, "m_pCard1", {240, 0});
        dragFrom(packs, "m_pCard2", {240, 0});
        press(packs, "m_pControlButtonOK");
        press(packs, "m_pMenuClose");
    }

    void fightInArena() {
        press(kBottom, "m_pMenuBottomAthletics");
        tap(kField);  // the opponent in front
        pass(1s);
        press("CCJJCConfirmLayer", "m_pMenuBattle");
        ASSERT_NO_FATAL_FAILURE(fight("CCPKWinLayer", "CCPKLostLayer"));
        press(screen("CCPKWinLayer") ? "CCPKWinLayer" : "CCPKLostLayer", "m_pControlButtonCertain");
        comeHome("CCJJCSelectLayer", "m_pMenuGoHome");
    }

    void expectBarShowsThePurse() {
        const server::Resources purse = server.player().purse;
        for (const auto& [label, amount] : {std::pair{"m_pTongqianLable", purse.money},
                                            {"m_pYuanbaoLable", purse.gold},
                                            {"m_pMucaiLable", purse.wood},
                                            {"m_pKuangshiLable", purse.mineral}})
            EXPECT_EQ(text(kTop, label), std::to_string(amount)) << label;
    }

    std::chrono::seconds played() const { return played_; }

  private:
    static Options onAFixedMorning() {
        Options options = as("novice");
        options.server.clock = [] { return localTime(1, 9); };  // no new day begins on the way
        return options;
    }
    static int starsOf(const server::Soul& soul) { return server::soulKind(soul.kind).stars; }

    void pass(std::chrono::seconds time) {
        wait(double(time.count()));
        played_ += time;
    }
    void press(std::string_view screen, std::string_view member, int tag = ink::kNoTag) {
        tap(screen, member, tag);
        pass(1s);
    }
    void pressText(std::string_view caption) {
        tapText(caption);
        pass(1s);
    }
    void dragFrom(std::string_view screen, std::string_view member, ink::Point way) {
        const ink::Node* held = node(screen, member);
        ASSERT_TRUE(held) << member;
        const ink::Point middle = middleOf(*held);
        drag(middle, middle + way);
        pass(2s);
    }
    void enter(CCBaseBackLayer::Building building) {
        tap(*KGlobalObject::Live<CCBaseBackLayer>()->GetBuildSprite(building));
        pass(1s);
    }

    // Talk, a new level, gifts and the counsellor's news.
    void closePopUps() {
        for (int turn = 0; turn < 40; ++turn, pass(1s)) {
            if (screen("CCHaveGiftLayer")) {
                tap("CCHaveGiftLayer", "m_pCloseMenu");
            } else if (screen("GCPromptTalk") || screen("GCWelcomDialog")) {
                tap(kField);
            } else if (!screen("CCUpgradeLayer") && !screen("GCPromptStep")) {
                return;
            }
        }
    }
    void fight(const char* victory, const char* defeat) {
        pass(4s);
        ASSERT_TRUE(screen("CCBattleLayer"));
        closePopUps();
        tap(kField);
        for (int second = 0; second < 120 && !screen(victory) && !screen(defeat); ++second) {
            pass(1s);
            closePopUps();
        }
        ASSERT_TRUE(screen(victory) || screen(defeat));
        pass(1s);
        closePopUps();
    }
    void comeHome(std::string_view screen, std::string_view button) {
        press(screen, button);
        ASSERT_TRUE(waitForScreen(kBottom));
        pass(2s);
        closePopUps();
    }

    std::chrono::seconds played_{};  // the guide aside
};

}  // namespace

TEST(WholeRoad, LeadsFromNoAccountToTheArenaWithinAnHour) {
    using server::BuildingKind;
    Traveller player;
    ASSERT_NO_FATAL_FAILURE(player.followGuide());
    player.openCardPack();
    player.expectBarShowsThePurse();

    const auto state = [&] { return player.server.player(); };
    const auto headquarters = [&] { return state().building(BuildingKind::Headquarters).level; };
    for (int round = 0; state().level < kArenaLevel; ++round) {
        SCOPED_TRACE("after stage " + std::to_string(state().campaign.stageComplete));
        ASSERT_LT(player.played(), 65min);
        ASSERT_NO_FATAL_FAILURE(player.marchOut());
        if (round % 2 == 0 && canPay(state(), {.money = 1200, .wood = 300, .mineral = 300}))
            player.summon();
        if (canPay(state(), upgradePrice(BuildingKind::Headquarters, headquarters(),
                                         server::Payment::Materials)))
            player.upgradeHeadquarters();
        player.strengthen(1 + round % 2);
        player.expectBarShowsThePurse();
        ASSERT_FALSE(HasFailure());
    }
    EXPECT_GT(player.played(), 25min);

    ASSERT_NO_FATAL_FAILURE(player.fightInArena());
    player.savePicture("whole-road");
    player.expectBarShowsThePurse();
    EXPECT_EQ(state().arena.fights, 1);
    EXPECT_GT(state().weapons.size(), 1u);
    EXPECT_GT(headquarters(), 1);
    EXPECT_GT(state().bones.at(1).level, 1);
    EXPECT_GT(soulOnBall(state(), 1)->level, 1);
}
