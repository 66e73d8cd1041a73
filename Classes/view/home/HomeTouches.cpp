// What a touch does in the home city: it drags the map, or opens a building.

#include <algorithm>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Buildings.h"
#include "Classes/records/JuhundingSoulInfo.h"
#include "Classes/view/home/CCBaseBackLayer.h"
#include "engine/director.h"

namespace ZR {

namespace {

constexpr ink::Color kPressed{190, 180, 170};

struct Door {
    EventId opens;
    int guideNumber;
};

// By building; the wall has its marker instead.
constexpr std::array<Door, CCBaseBackLayer::TOWN_WALL> kDoors{{
    {EVENT_SHOW_ZHONGJUNZHANG_LAYER, 4},
    {EVENT_SHOW_ZIZHONGYING_LAYER, 1},
    {EVENT_SHOW_MAGIC_LIBRARY_LAYER, 5},
    {EVENT_SHOW_ASTROLOGY_LAYER, 7},
    {EVENT_SHOW_BAIMUFANG_LAYER, 2},
    {EVENT_SHOW_WUJINPU_LAYER, 3},
    {EVENT_SHOW_JUHUNDING_LAYER, 6},
}};

}  // namespace

void CCBaseBackLayer::InitializationSpriteTouchRect() {
    const ink::Point map = m_pBgSprite->boundingBox().origin;
    for (std::size_t i = 0; i < m_TouchRects.size(); ++i) {
        m_TouchRects[i] = m_BuildSprites[i]->boundingBox();
        m_TouchRects[i].origin += map;
    }
}

bool CCBaseBackLayer::ccTouchBegan(ink::Touch* touch) {
    const auto* bar = GameEventProcessCenter::FindScreen<BottomBarHost>();
    const bool onSidePanel = bar && bar->IsOnSidePanel(touch->location());
    if (!onSidePanel && ink::Director::instance().visibleArea().contains(touch->location()))
        m_IsScrollTouch = false;
    if (const auto building = BuildingAt(touch)) m_BuildSprites[*building]->setColor(kPressed);
    return true;
}

void CCBaseBackLayer::ccTouchMoved(ink::Touch* touch) {
    const ink::Point way = touch->location() - touch->previousLocation();
    if (IsDragStep(*touch)) m_IsScrollTouch = true;
    if (!m_IsScrollTouch) return;
    ReleaseBuildings();
    MoveMap(way.x);
}

float CCBaseBackLayer::MoveMap(float way) {
    const float moved = CheckMapMoveOffsetX(way);
    m_pBgSprite->setPosition(m_pBgSprite->position() + ink::Point{moved, 0});
    m_MapOffsetX += moved;
    if (m_BuildSprites[HEADQUARTERS]) InitializationSpriteTouchRect();
    return moved;
}

void CCBaseBackLayer::ccTouchEnded(ink::Touch* touch) {
    ReleaseBuildings();
    if (!m_IsScrollTouch) GC_OnMenuItemClicked(touch);
}

void CCBaseBackLayer::ccTouchCancelled(ink::Touch*) {
    ReleaseBuildings();
}

void CCBaseBackLayer::ReleaseBuildings() {
    for (const ink::Ref<ink::Sprite>& sprite : m_BuildSprites)
        if (sprite) sprite->setColor(ink::kWhite);
}

std::optional<CCBaseBackLayer::Building> CCBaseBackLayer::BuildingAt(
    const ink::Touch* touch) const {
    for (std::size_t i = 0; i < m_TouchRects.size(); ++i) {
        if (m_TouchRects[i].contains(touch->location())) return static_cast<Building>(i);
    }
    return std::nullopt;
}

// The map starts in the middle of the window and is only ever dragged to the left, until its right
// edge is reached.
float CCBaseBackLayer::CheckMapMoveOffsetX(float way) const {
    if (m_MapMaxOffsetX <= 0) return 0;
    return std::clamp(m_MapOffsetX + way, -m_MapMaxOffsetX, 0.0f) - m_MapOffsetX;
}

void CCBaseBackLayer::GC_OnMenuItemClicked(const ink::Touch* touch) {
    if (const auto building = BuildingAt(touch)) OnBuildingClicked(*building);
    if (GC_TouchPush(touch)) {
        PlayClick();
        Post(EVENT_SHOW_PUSH_STONE_LAYER);
    }
}

void CCBaseBackLayer::OnBuildingClicked(Building building) {
    PlayClick();
    const Juhunding* cauldron = Game().m_pJuhunding;
    const bool isSealed = cauldron && !cauldron->m_CountDownOfSearchSoul.IsOver();
    if (building == SOUL_CAULDRON && isSealed) {
        // The seal keeps nobody from the soul that he has drawn.
        const JuhundingSoulInfo* drawn = Game().m_pJuhundingSoulInfo;
        if (drawn && drawn->m_SoulDefId != 0)
            Post(EVENT_SHOW_SOUL_PROMPT_LAYER, drawn->m_SoulDefId);
    } else if (building == SOUL_INN) {
        Post(kDoors[building].opens, 1);
    } else {
        Post(kDoors[building].opens);
    }
}

bool CCBaseBackLayer::GC_TouchBuild(int number, const ink::Touch* touch) const {
    for (std::size_t i = 0; i < m_TouchRects.size(); ++i) {
        if (kDoors[i].guideNumber == number) return m_TouchRects[i].contains(touch->location());
    }
    return false;
}

}  // namespace ZR
