#include "Classes/view/battle_display/CCBattleUpLayer.h"
#include "tests/view/battle/battle_stage.h"

using namespace ZR;

namespace {

const std::string kBalls = R"("winner": 1, "finishTime": 3000,
    "soulDragonBoneData": [{"soulDragonBoneId": "a", "side": 1, "hpMax": 90, "soulDefId": 4},
                           {"soulDragonBoneId": "idle", "side": 2, "hpMax": 90, "soulDefId": 5}],
    "stoneFighterData": [{"stoneFighterId": "s", "side": 2, "xOfGround": 1, "yOfGround": 1,
                          "stoneFighterDefId": 1, "level": 1}],)";
const std::string kWalls =
    R"("wallsData": {"attack": {"hp": 50, "hpMax": 50}, "defense": {"hp": 200, "hpMax": 200}},)";

// Ball "a" appears after 0.4 s; then these events, and a flight of a second to (107, 72).
std::string timeline(const std::string& events) {
    return R"("fightData": {"a": [{"eventId": 1, "x": 7, "y": 72, "execTime": 400},)" + events +
           R"({"eventId": 2, "x": 107, "y": 72, "execTime": 400, "endTime": 1400}]})";
}

std::string wallHit(int hp) {
    return R"({"eventId": 3, "sideOfWall": 2, "combos": 1, "soulDragonBone": {"sp": 8}, "hp": )" +
           std::to_string(hp) + R"(}, {"eventId": 2, "x": 7, "y": 72, "endTime": 500},)";
}

}  // namespace

TEST(BattleReplay, BallsKeepTheirTimesAndDieAtAStatue) {
    BattleStage stand;
    stand.fight(1, kBalls + R"("fightData": {"a": [
        {"eventId": 1, "x": 7, "y": 72, "execTime": 400},
        {"eventId": 2, "x": 207, "y": 72, "execTime": 400, "endTime": 1400}, {"eventId": 13},
        {"eventId": 4, "soulDragonBone": {"hp": 0}, "stoneFighter": {"stoneFighterId": "s"}}]})");
    const Ball& ball = *stand.field().FindSoulBall("a");
    const ink::Ref<ink::Node> launcher(KGlobalObject::Live<CCBattleUpLayer>()->GetArrowForAction());
    stand.player.wait(0.3);
    EXPECT_FALSE(ball.isVisible());
    stand.player.wait(0.6);
    EXPECT_TRUE(ball.isVisible());
    EXPECT_NEAR(ball.position().x, 214, 20);
    EXPECT_FALSE(launcher->parent());
    EXPECT_TRUE(stand.field().FindStoneSpriteByID("s"));
    stand.player.wait(0.6);
    EXPECT_FALSE(ball.isVisible());
    EXPECT_FALSE(stand.field().FindStoneSpriteByID("s"));
    EXPECT_EQ(stand.player.posted(EVENT_UPDATE_BATTLE_SOUL_HP).at(0).Text(0), "a");
    EXPECT_FALSE(stand.field().FindSoulBall("idle")->isVisible());
}

TEST(BattleReplay, AStruckWallFlashesCrumblesAndStaysInItsPlace) {
    BattleStage stand;
    stand.fight(1, kBalls + kWalls + timeline(wallHit(150) + wallHit(80) + wallHit(40)));
    const ink::Node& wall = stand.field().GetWall(2).GetSprite();
    const ink::Node& headquarters = *stand.player.node("CCBattleLayer", "m_pZhongjunzhangSprite2");
    const ink::Point place = wall.position();
    for (const int stage : {1, 2, 3}) {
        stand.player.wait(stage == 1 ? 0.56 : 0.5);
        EXPECT_LT(headquarters.color().g, 128);
        for (const int picture : {1, 2, 3}) {
            const std::string member = "m_pRightWallBrust" + std::to_string(picture);
            EXPECT_EQ(stand.shows(member.c_str()), picture == stage) << member;
        }
    }
    stand.player.wait(0.5);
    EXPECT_EQ(headquarters.color(), ink::kWhite);
    EXPECT_LT((wall.position() - place).length(), 0.01f);
    EXPECT_EQ(stand.player.posted(EVENT_UPDATE_PLAYER_HP).back().Text(0), "2_40_200");
    EXPECT_EQ(Game().m_SoulDragonBoneDataMap["a"].m_Sp, 8);
    EXPECT_FALSE(stand.shows("m_pLeftWallBrust1"));
}

TEST(BattleReplay, CutScenesComeOneAtATimeWhileBallsAndClockStandStill) {
    BattleStage stand;
    const std::string duel = R"("vsData": [[{"attack": {"soulDragonBoneId": "a", "hp": 70},
                                             "defense": {"soulDragonBoneId": "idle"}}]],)";
    stand.fight(1, kBalls + kWalls + duel + timeline(R"({"eventId": 5, "vsDataId": 0},
        {"eventId": 6, "sideOfWall": 1, "hp": 20, "soulSkillDefId": 6, "soulSkillType": 2},)"));
    const Ball& ball = *stand.field().FindSoulBall("a");
    ASSERT_TRUE(stand.player.waitForScreen("CCBattlePKLayer"));
    const float x = ball.position().x;
    ASSERT_TRUE(stand.player.waitFor([&] { return stand.count(EVENT_RESUM_BATTLE_PK); }));
    EXPECT_EQ(stand.count(EVENT_SHOW_MASK_VIEW), 0u);
    ASSERT_TRUE(stand.player.waitForScreen("CCBattleSkillLayer"));
    EXPECT_EQ(Game().m_SkillWallHealth, "1_20_50");
    EXPECT_EQ(Game().m_SkillParamB, 6);
    ASSERT_TRUE(stand.player.waitUntilGone("CCBattleSkillLayer"));
    EXPECT_NEAR(ball.position().x, x, 12);
    EXPECT_EQ(ball.children().size(), 2u) << "its ring and one fire, however often it is lit";
    stand.player.wait(3.3);
    EXPECT_TRUE(stand.shows("m_pLeftWallBrust2"));
    EXPECT_EQ(stand.count(EVENT_SHOW_BATTLE_WIN_LAYER), 0u);
    stand.player.wait(0.5);
    EXPECT_EQ(stand.count(EVENT_SHOW_BATTLE_WIN_LAYER), 1u);
}

TEST(BattleReplay, ASkillsEndDoesNotUndoABlowThatCameAfterIt) {
    BattleStage stand;
    stand.fight(1, kBalls + kWalls + R"("fightData": {
        "a": [{"eventId": 1, "execTime": 400, "endTime": 400},
              {"eventId": 6, "sideOfWall": 2, "hp": 150, "execTime": 400, "endTime": 400}],
        "idle": [{"eventId": 1, "execTime": 405, "endTime": 405},
                 {"eventId": 3, "sideOfWall": 2, "hp": 90, "execTime": 405, "endTime": 405}]})");
    ASSERT_TRUE(stand.player.waitForScreen("CCBattleSkillLayer"));
    ASSERT_TRUE(stand.player.waitUntilGone("CCBattleSkillLayer"));
    stand.player.wait(0.1);
    EXPECT_EQ(stand.player.posted(EVENT_UPDATE_PLAYER_HP).back().Text(0), "2_90_200");
}

TEST(BattleReplay, AFightWithoutWallsOrDuelsStillEnds) {
    BattleStage stand;
    stand.fight(1, kBalls + timeline(R"({"eventId": 5, "vsDataId": 9}, {"eventId": 6},
                                {"eventId": 5, "vsDataId": -1},)" +
                                     wallHit(10)));
    stand.player.wait(4.5);
    EXPECT_EQ(stand.count(EVENT_SHOW_BATTLE_WIN_LAYER), 1u);
    EXPECT_EQ(stand.count(EVENT_UPDATE_PLAYER_HP), 0u);
    EXPECT_EQ(stand.count(EVENT_SHOW_BATTLE_SKILL_ANI_LAYER), 0u);
}
