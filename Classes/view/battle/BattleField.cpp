/*
 * Draws a battle from its records and keeps the nodes it adds, so that they can be found or
 * replaced later. Bind must come first, then Initialization, which also makes the badge node that
 * ShowPKEffectWithSide uses. Ground cells and statues are children of their wall's sprite, while
 * balls are children of the ball layer. Statues and balls are held in maps by id; a look-up of an
 * unknown id gives null, and the methods here take that as nothing to do.
 */
#include "Classes/view/battle/BattleField.h"

#include <algorithm>

#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/BattleInfo.h"
#include "Classes/records/Buildings.h"
#include "Classes/widgets/GroundInfor.h"

namespace ZR {

namespace {

constexpr int Z_STATUE = 1;     // on its wall, before the ground cells
constexpr int Z_SIDE_RING = 1;  // on its ball, before the fire
constexpr int Z_BATTLE_BALL = 10;
constexpr int Z_ARROW = 11;

// At full size a statue would hide the gap in the row behind it.
constexpr float kStatueScale = 0.76f;

// Unlike the city, a battle also knows headquarters that aren't built.
int PictureOfLevel(int level) {
    // A level below 1 gives picture 0 and doesn't reach PictureForLevel.
    return level < 1 ? 0 : PictureForLevel(level);
}

// A fire's colour is chance. The ring above it has that of the side's flags.
void AddSideRing(Ball& ball, int side) {
    const auto ring =
        ink::Sprite::create(side == SIDE_ATTACK ? "battle-ring1.png" : "battle-ring2.png");
    Tools::AddAt(ball, ring, {0.5f, 0.5f}, Z_SIDE_RING);
}

}  // namespace

void BattleField::Bind(ink::Bindings& bindings) {
    bindings.member("m_pBgSprite", m_pBgSprite);
    bindings.member("m_pLeftBg", m_pLeftBg);
    bindings.member("m_pRightBg", m_pRightBg);
    bindings.member("m_pBattleBgLayer", m_pBattleBgLayer);
    bindings.member("m_pArrow", m_pArrow);
    bindings.member("m_pExtensionCord", m_pExtensionCord);
    m_LeftWall.Bind(bindings);
    m_RightWall.Bind(bindings);
}

void BattleField::Initialization(ink::Node& screen) {
    for (const auto& backdrop : {m_pBgSprite, m_pLeftBg, m_pRightBg})
        backdrop->setBlend(ink::Blend::Opaque);
    m_pArrow->setZ(Z_ARROW);
    AddArrowFire(*m_pArrow);
    m_pBattleBgLayer->setContentSize(m_pBattleBgLayer->contentSize() *
                                     (Tools::GetFontScalRate() / 2));
    RePlaceBg();
    // These pictures may still change: MoveChengqiang sets them again from the levels known by
    // then, before the walls slide in.
    RePlaceZhongJunZhang();
    m_LeftWall.Rest();
    m_RightWall.Rest();
    m_pBadges = ink::make<HitBadges>();
    screen.addChild(m_pBadges);
}

ink::Point BattleField::ToLayer(float x, float y) {
    return ink::Point{x, y} * Tools::GetFontScalRate();
}

// --- Ground and walls ---------------------------------------------------------------------------

void BattleField::RePlaceBg() {
    int& index = Game().m_BattleBgIndex;
    // The index is a reference into the global object, so the lower bound is stored there too: 0
    // becomes 1, and both halves show bg1.png.
    index = std::max(index, 1);
    for (const auto& half : {m_pLeftBg, m_pRightBg})
        half->setPicture("bg" + std::to_string(index) + ".png");
}

void BattleField::RePlaceZhongJunZhang() {
    const BattleZhongJunZhangInfo* levels = Game().m_pBattleZhongJunZhangInfo;
    // Without a record of the levels both walls get picture 1, whereas a known level below 1 gets
    // picture 0.
    m_LeftWall.ShowLevel(levels ? PictureOfLevel(levels->m_AttackLevel) : 1);
    m_RightWall.ShowLevel(levels ? PictureOfLevel(levels->m_DefenseLevel) : 1);
}

void BattleField::MoveChengqiang(ink::Callback<ink::Node*> arrived) {
    RePlaceZhongJunZhang();
    // One wall alone carries the callback, so the caller hears of the arrival once and not once
    // for each side.
    m_LeftWall.SlideIn(std::move(arrived));
    m_RightWall.SlideIn();
}

void BattleField::ShowPKEffectWithSide(int side, PKEffectKind kind) {
    m_pBadges->ShowPKEffectWithSide(side == SIDE_ATTACK ? SIDE_ATTACK : SIDE_DEFENSE, kind);
}

void BattleField::ShowGroundInfoView(const BattleData& battle) {
    // The loop below reads entries 0 and 1, so both sides are needed. The test stands before the
    // clearing: with incomplete data the old cells stay.
    if (battle.m_UserGroundInfoVec.size() < 2) return;
    // The exchange leaves the member empty, ready to gather the new cells, while the old nodes are
    // taken off their walls.
    for (const auto& cell : std::exchange(m_GroundSprites, {}))
        cell->removeFromParent();
    for (const BattleSide side : {SIDE_ATTACK, SIDE_DEFENSE}) {
        const BattleWall& wall = GetWall(side);
        // The side itself picks the entry: less 1, the attacker's is 0 and the defender's is 1.
        const auto states = ReadGroundStates(battle.m_UserGroundInfoVec[side - 1].m_Ground);
        for (int i = 0; i < std::ssize(states); ++i) {
            if (states[i] <= GROUND_FREE) continue;
            const auto cell = GroundSprite::SpriteModelWithType(states[i]);
            // Columns and rows count from 1, the wall's places from 0.
            cell->setPosition(wall.PlaceOfGround(ColumnOfCell(i) - 1, RowOfCell(i) - 1));
            wall.GetSprite().addChild(cell);
            m_GroundSprites.push_back(cell);
        }
    }
}

// --- Statues ------------------------------------------------------------------------------------

void BattleField::ShowStoneSpriteInfoView(const BattleData& battle) {
    for (const auto& [id, statue] : std::exchange(m_StoneSpriteMap, {}))
        statue->removeFromParent();
    for (const auto& [id, info] : battle.m_StoneSpriteInfoMap) {
        if (!IsOnGround(info.m_X, info.m_Y)) continue;
        const BattleWall& wall = GetWall(info.m_Side);
        const auto statue =
            StoneStateSprite::SpriteModelWithNameAndLevel(info.m_StoneFighterDefId, info.m_Level);
        statue->GetStone()->setAnchor({0.5f, 0});
        statue->setScale(kStatueScale);
        // The record's cell counts from 1 too, so cell (1, 1) becomes place (0, 0).
        statue->setPosition(wall.PlaceOfStatue(info.m_X - 1, info.m_Y - 1));
        wall.GetSprite().addChild(statue, Z_STATUE);
        m_StoneSpriteMap.emplace(id, statue);
    }
}

void BattleField::StrikeStatue(const std::string& id, bool isBroken) {
    StoneStateSprite* statue = FindStoneSpriteByID(id);
    if (!statue) return;
    if (!isBroken) return statue->ShowHurtAnimation();
    statue->ShowDeadAnimation();
    // Dropped from the map as soon as the death animation is started, so a further strike on this
    // id finds no statue.
    m_StoneSpriteMap.erase(id);
}

StoneStateSprite* BattleField::FindStoneSpriteByID(const std::string& id) const {
    const auto found = m_StoneSpriteMap.find(id);
    return found == m_StoneSpriteMap.end() ? nullptr : found->second.get();
}

// --- Balls --------------------------------------------------------------------------------------

void BattleField::AddBallWithStartPoint(ink::Point start, int side, const std::string& id) {
    const ink::Ref<Ball> ball = Ball::SpriteModelWithFile("ball_1.png");
    // Without a ball no entry is made either, and later look-ups of this id give null.
    if (!ball) return;
    ball->m_Side = side;
    ball->setVisible(false);
    ball->setScale(0.5f);
    ball->setPosition(start);
    AddSideRing(*ball, side);
    m_pBattleBgLayer->addChild(ball, Z_BATTLE_BALL);
    m_SoulBallDict[id] = ball;
}

void BattleField::RemoveSoulBall(const std::string& id) {
    // The extracted entry keeps its reference to the ball until the ball has left the layer. An
    // unknown id gives an empty handle, and nothing happens.
    if (const auto entry = m_SoulBallDict.extract(id)) entry.mapped()->removeFromParent();
}

void BattleField::ShowCollision(const std::string& id) {
    if (const Ball* ball = FindSoulBall(id)) {
        EffectExplodeForCollisionWithPosition(*m_pBattleBgLayer,
                                              ball->position() * (Tools::GetFontScalRate() / 2));
    }
}

void BattleField::RemoveBalls() {
    for (const auto& [id, ball] : std::exchange(m_SoulBallDict, {}))
        ball->removeFromParent();
}

void BattleField::OnBallDead(const std::string& id) {
    Ball* ball = FindSoulBall(id);
    // A hidden ball has not appeared yet or is dead already, so a second call sets off no second
    // explosion. The dead ball stays in the map until RemoveSoulBall or RemoveBalls takes it out.
    if (!ball || !ball->isVisible()) return;
    EffectExplodeWithPosition(*m_pBattleBgLayer, ball->position());
    PutOutBallFire(*ball);
    ball->setVisible(false);
}

Ball* BattleField::FindSoulBall(const std::string& id) const {
    const auto found = m_SoulBallDict.find(id);
    return found == m_SoulBallDict.end() ? nullptr : found->second.get();
}

}  // namespace ZR
