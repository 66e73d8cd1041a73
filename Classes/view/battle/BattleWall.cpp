/*
 * Shows the city wall of one side: its pictures, its place, its movements and its damage, and
 * works out where statues and ground cells stand on it. Most distances are fractions of the wall
 * picture's size, so Bind must have filled the sprites and ShowLevel should have set the picture
 * before places are asked for. The two sides mirror each other, which is why nearly every
 * calculation branches on IsLeft().
 */
#include "Classes/view/battle/BattleWall.h"

#include "Classes/Common/GeometryTools.h"
#include "Classes/Common/TextTools.h"
#include "engine/action.h"
#include "engine/director.h"

namespace ZR {

namespace {

// In parts of the wall's picture. With these the statues stand where the server has them.
constexpr float kBeyondMiddle = 0.076388f;
constexpr float kStatuesLeft = 0.45746f;
constexpr float kGroundLeft = 0.25f;
constexpr float kFirstRow = 0.707f;
constexpr float kCell = 48;

// The picture is the home city's, and only this upper left part of it is drawn. Below comes a drill
// ground whose steps don't meet the cells of a battle, and beside it the layout's middle tower.
constexpr ink::Size kTownWall{546, 140};

// Neighbouring places are half a cell apart, scaled with the font: 24 at a rate of 1.
float CellStep() {
    return kCell / 2 * Tools::GetFontScalRate();
}

}  // namespace

// The side's number ends the names, so both walls can be bound from the same layout. The damage
// pictures are numbered from 1 there, but from 0 in m_WallBrusts.
void BattleWall::Bind(ink::Bindings& bindings) {
    const std::string side = std::to_string(m_Side);
    bindings.member("m_pChengqiangSprite" + side, m_pChengqiangSprite);
    bindings.member("m_pRampartSprite" + side, m_pRampartSprite);
    bindings.member("m_pZhongjunzhangSprite" + side, m_pZhongjunzhangSprite);
    const std::string damage = IsLeft() ? "m_pLeftWallBrust" : "m_pRightWallBrust";
    for (std::size_t i = 0; i < m_WallBrusts.size(); ++i)
        bindings.member(damage + std::to_string(i + 1), m_WallBrusts[i]);
}

void BattleWall::ShowLevel(int picture) {
    const std::string ending = std::to_string(picture) + ".png";
    m_pZhongjunzhangSprite->setPicture("dabenying" + ending);
    m_pRampartSprite->setPicture("battle-rampart" + ending);
    m_pChengqiangSprite->setPicture("chengqiang" + ending);
    // Read after setPicture, since it has to be the new picture's size. The offset moves the
    // cut-out's centre from the middle of the picture to its upper left: for a picture of 1000 by
    // 600 it is (546 - 1000) / 2 = -227 and (600 - 140) / 2 = 230.
    const ink::Size whole = m_pChengqiangSprite->contentSize();
    const ink::Point offset{(kTownWall.width - whole.width) / 2,
                            (whole.height - kTownWall.height) / 2};
    m_pChengqiangSprite->setFrame(
        ink::make<ink::SpriteFrame>(ink::Ref<ink::Texture>(m_pChengqiangSprite->texture()),
                                    ink::Rect({}, kTownWall), offset, whole));
}

// Only x is worked out; y stays what the sprite has. With a window and a wall both 1000 wide, the
// left wall rests at 576.388 and the right one at 423.612.
ink::Point BattleWall::RestingPlace() const {
    const float middle = ink::Director::instance().winSize().width / 2;
    const float beyond = m_pChengqiangSprite->contentSize().width * kBeyondMiddle;
    return {IsLeft() ? middle + beyond : middle - beyond, m_pChengqiangSprite->position().y};
}

void BattleWall::Rest() {
    m_pChengqiangSprite->setPosition(RestingPlace());
}

void BattleWall::SlideIn(ink::Callback<ink::Node*> arrived) {
    const ink::Point end = RestingPlace();
    const float width = m_pChengqiangSprite->contentSize().width;
    const float window = ink::Director::instance().winSize().width;
    // An older movement would go on pulling the wall away from the new start, so it is stopped
    // first.
    m_pChengqiangSprite->stopAllActions();
    m_pChengqiangSprite->setPosition(IsLeft() ? -width : window + width, end.y);
    m_pChengqiangSprite->runAction(ink::sequence(
        {ink::easeElasticOut(ink::moveTo(0.5f, end), 0.8f), ink::call(std::move(arrived))}));
}

// The three moves add up to zero, so the wall ends where it began: at a height of 600 it goes up
// 6, down 12 and up 6.
void BattleWall::Shake() {
    const float step = m_pChengqiangSprite->contentSize().height / 100;
    m_pChengqiangSprite->runAction(
        ink::sequence({ink::moveBy(0.05f, {0, step}), ink::moveBy(0.1f, {0, -2 * step}),
                       ink::easeBounceOut(ink::moveBy(0.05f, {0, step}))}));
}

void BattleWall::FlashHeadquarters() {
    // A second hit during a flash starts it anew, and the last tint brings the picture back to
    // white.
    m_pZhongjunzhangSprite->stopAllActions();
    m_pZhongjunzhangSprite->runAction(ink::sequence(
        {ink::tintTo(0.1f, {255, 70, 70}), ink::delay(0.08f), ink::tintTo(0.1f, ink::kWhite)}));
}

void BattleWall::ShowDamage(int hp, int hpMax) {
    // A share of 0.6 shows the first picture, 0.4 the second alone and 0.2 the third alone. Above
    // 0.75 nothing is changed, so pictures once shown aren't hidden again if the health rises.
    const float shareLeft = Tools::GaugeShare(hp, hpMax);
    if (shareLeft <= 0.5f) {
        const bool isRuined = shareLeft <= 0.25f;
        m_WallBrusts[0]->setVisible(false);
        m_WallBrusts[1]->setVisible(!isRuined);
        m_WallBrusts[2]->setVisible(isRuined);
    } else if (shareLeft <= 0.75f) {
        m_WallBrusts[0]->setVisible(true);
    }
}

// Column 0 is the leftmost on both sides, and rows count downwards. The half step puts the statue
// in the middle of its row: with a height of 600 and a step of 24, row 0 lies at 424.2 - 12 =
// 412.2.
ink::Point BattleWall::PlaceOfStatue(int column, int row) const {
    const auto [width, height] = m_pChengqiangSprite->contentSize();
    const float step = CellStep();
    const float left =
        IsLeft() ? kStatuesLeft * width + kCell / 2 : width - kStatuesLeft * width - 2.5f * step;
    return {left + static_cast<float>(column) * step,
            kFirstRow * height - (static_cast<float>(row) + 0.5f) * step};
}

ink::Point BattleWall::PlaceOfGround(int column, int row) const {
    const auto [width, height] = m_pChengqiangSprite->contentSize();
    const float step = CellStep();
    // With a width of 1000, column 0 starts at 250 + 120 = 370 on the left and at 750 - 216 = 534
    // on the right.
    const float left =
        IsLeft() ? kGroundLeft * width + 2.5f * kCell : width - kGroundLeft * width - 4.5f * kCell;
    return {left + static_cast<float>(column) * step,
            kFirstRow * height - static_cast<float>(row) * (IsLeft() ? kCell : step)};
}

}  // namespace ZR
