#include "Classes/view/formation/FormationBoard.h"

#include <utility>

#include "Classes/Common/GeometryTools.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/records/Find.h"
#include "Classes/widgets/PageMoves.h"
#include "engine/action.h"

namespace ZR {

namespace {

// All in widths of the panel.
constexpr ink::Point kFirstCell{0.149f, 0.56f};
constexpr ink::Point kCellGap{0.013f, 0.01f};
constexpr float kStatueRise = 0.009f;

constexpr int kSlotColumns = 5;

// On a page, a level hangs over the head of the statue below.
int DepthOf(Formation::Place place) {
    return place.isStored ? Formation::kSlots - place.number : 0;
}

}  // namespace

FormationBoard::FormationBoard(ink::Bindings& names) : m_Slots(names, "m_pStone", kSlotColumns) {
    names.member("m_pStoneBg", m_pStoneBg);
    names.member("m_pRightBar", m_pRightBar);
}

// --- Drawing ------------------------------------------------------------------------------------

void FormationBoard::ShowGround(const std::string& prices) {
    m_Formation.ReadGround();
    m_Prices = StringUtil::SplitNumbers(prices);
    m_Prices.resize(m_Formation.GetCellCount());

    const float width = m_pStoneBg->contentSize().width;
    for (int number = 0; number < m_Formation.GetCellCount(); ++number) {
        const int state = m_Formation.GetState(number);
        const auto cell = PushStoneGround::SpriteModelWithFile(
            number, IsWeed(state) ? state : GROUND_FREE, m_Prices[number]);
        const ink::Size size = cell->GetColorBg()->contentSize();
        const ink::Point step = ink::Point{size.width, size.height} + kCellGap * width;
        cell->setPosition(kFirstCell * width + ink::Point{float(ColumnOfCell(number) - 1) * step.x,
                                                          float(1 - RowOfCell(number)) * step.y});
        m_pStoneBg->addChild(cell);
        m_Cells.push_back(cell);
    }
    AddStatues(false);
    Flicker(PushStoneGround::FLICKER_WEEDS);
}

void FormationBoard::ShowPage(const std::vector<PushStoneInfo>& page, int step) {
    if (m_pOldBlock) m_pOldBlock->removeFromParent();  // a turn that still runs
    m_pOldBlock = m_pRightBlock;
    m_pRightBlock = ink::Sprite::create("sxbz2.png");
    m_pRightBlock->setPosition(m_pRightBar->position());
    m_pStoneBg->addChild(m_pRightBlock);
    m_Formation.ReadPage(page);
    m_Sprites[true].assign(Formation::kSlots, nullptr);
    AddStatues(true);
    if (!m_pOldBlock) return;
    if (step == 0) return m_pOldBlock->removeFromParent();
    FlipPages(*m_pOldBlock, *m_pRightBlock, m_pRightBar->boundingBox(), step < 0);
}

void FormationBoard::AddStatues(bool stored) {
    for (const Formation::Statue& statue : m_Formation.GetStatues(stored)) {
        const StatueRef sprite = PushStoneStateSprite::SpriteModelWithNameAndLevel(
            statue.entry,
            stored ? PushStoneStateSprite::IN_STORAGE : PushStoneStateSprite::ON_GROUND);
        sprite->setPosition(PositionOf(statue.place));
        ParentOf(statue.place).addChild(sprite, DepthOf(statue.place));
        SpriteAt(statue.place) = sprite;
    }
}

ink::Node& FormationBoard::ParentOf(Place place) const {
    return place.isStored ? *m_pRightBlock : *m_pStoneBg;
}

ink::Point FormationBoard::PositionOf(Place place) const {
    if (place.isStored) return m_Slots.PlaceOf(place.number);
    return m_Cells.at(place.number)->position() +
           ink::Point{0, kStatueRise * m_pStoneBg->contentSize().width};
}

// --- Changes ------------------------------------------------------------------------------------

void FormationBoard::Exchange(Place one, Place other) {
    m_Formation.Exchange(one, other);
    std::swap(SpriteAt(one), SpriteAt(other));
    FlyTo(other);
    FlyTo(one);
}

void FormationBoard::FlyTo(Place place) {
    const StatueRef statue = SpriteAt(place);
    if (!statue) return;
    SetLifted(place, false);
    SlideInto(ParentOf(place), statue, PositionOf(place), DepthOf(place));
    if (place.isStored) return;
    statue->SetXOfGround(ColumnOfCell(place.number));
    statue->SetYOfGround(RowOfCell(place.number));
}

void FormationBoard::Remove(Place place) {
    m_Formation.Remove(place);
    if (const StatueRef statue = std::exchange(SpriteAt(place), nullptr))
        statue->removeFromParent();
}

void FormationBoard::ClearWeed(int cell) {
    m_Formation.ClearWeed(cell);
    if (ElementAt(m_Cells, cell)) m_Cells[cell]->RemoveWeedChange();
}

void FormationBoard::Flicker(PushStoneGround::Flicker mode) {
    for (const auto& cell : m_Cells) {
        cell->m_GroundState = m_Formation.GetState(cell->m_GroundId);
        cell->bgFlicker(mode);
    }
}

void FormationBoard::SetLifted(Place place, bool isLifted) {
    const StatueRef& statue = SpriteAt(place);
    statue->stopAllActions();
    statue->setScale(isLifted ? 1.5f : 1);
    statue->setRotation(0);
    // Grown with it, the name would reach under the function panel.
    statue->update(place.isStored || isLifted ? PushStoneStateSprite::IN_STORAGE
                                              : PushStoneStateSprite::ON_GROUND);
    const Place foremost{.isStored = place.isStored, .number = 0};
    statue->parent()->reorderChild(statue.get(), DepthOf(isLifted ? foremost : place));
    if (!isLifted) return;
    statue->setPosition(PositionOf(place));  // it may have been on its way there
    const auto turn = [](float degrees) { return ink::rotateBy(0.05f, degrees); };
    statue->runAction(ink::repeatForever(ink::sequence({turn(5), turn(-5), turn(-5), turn(5)})));
}

// --- Hit tests ----------------------------------------------------------------------------------

ink::Rect FormationBoard::GetCellRect(int cell) const {
    return m_pStoneBg->toWindow().apply(m_Cells.at(cell)->GetCollisionRect());
}

std::optional<int> FormationBoard::CellUnder(ink::Point touch) const {
    for (int cell = 0; cell < std::ssize(m_Cells); ++cell) {
        if (GetCellRect(cell).contains(touch)) return cell;
    }
    return std::nullopt;
}

ink::Rect FormationBoard::GetStatueRect(Place place) const {
    const StatueRef& statue = m_Sprites[place.isStored].at(place.number);
    return ParentOf(place).toWindow().apply(statue->GetCollisionRect());
}

ink::Rect FormationBoard::GetPickRect(Place place) const {
    ink::Rect rect = GetStatueRect(place);
    Tools::ZoomRect(rect, place.isStored ? 1.5f : 2.8f, 1.2f);
    return rect;
}

std::optional<Formation::Place> FormationBoard::StatueUnder(ink::Point touch, bool stored) const {
    for (const Formation::Statue& statue : m_Formation.GetStatues(stored)) {
        if (GetPickRect(statue.place).contains(touch)) return statue.place;
    }
    return std::nullopt;
}

}  // namespace ZR
