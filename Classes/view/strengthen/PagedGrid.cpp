#include "Classes/view/strengthen/PagedGrid.h"

#include <algorithm>

#include "Classes/dispatch/Screen.h"

namespace ZR {

namespace {

constexpr int kColumns = 4;

}  // namespace

PagedGrid::PagedGrid(ink::Bindings& names, ink::Object& host, NextPage nextPage)
    : m_NextPage(nextPage), m_Places(names, "m_pRightPosition", kColumns) {
    names.member("m_pRightBlockPosition", m_pRightBlockPosition);
    names.member("m_pPageNumber", m_pPageNumber);
    names.member("m_pTurnPageMenu", m_pTurnPageMenu);
    names.menuItem("OnMenuItemTurnLeft", {&host, [this] { OnArrow(-1); }});
    names.menuItem("OnMenuItemTurnRight", {&host, [this] { OnArrow(1); }});
}

void PagedGrid::Open(std::function<void()> requestPage) {
    Close();
    m_RequestPage = std::move(requestPage);
    m_pPageNumber->setVisible(true);
    m_pTurnPageMenu->setVisible(true);
    ShowFirstPage({}, 1);
}

void PagedGrid::Close() {
    if (m_pBlock) m_pBlock->removeFromParent();
    m_pPageNumber->setVisible(false);
    m_pTurnPageMenu->setVisible(false);
}

// --- Pages --------------------------------------------------------------------------------------

void PagedGrid::ShowFirstPage(const Items& items, int totalPages, int page) {
    if (m_pBlock) m_pBlock->removeFromParent();
    AddBlock(items);
    m_Page = m_ShownPage = std::max(page, 1);
    m_TotalPages = std::max(totalPages, 1);
    ShowPageNumber();
}

void PagedGrid::OnArrow(int step) {
    PlayClick();
    if (step < 0 ? m_Page > 1 : m_Page < m_TotalPages) TurnTo(m_Page + step);
}

void PagedGrid::TurnTo(int page) {
    m_Page = page;
    ShowPageNumber();
    m_RequestPage();
}

void PagedGrid::Flip(const Items& items, int totalPages) {
    if (m_Page == m_ShownPage) return ShowFirstPage(items, totalPages, m_Page);
    const bool fromTheRight = (m_Page > m_ShownPage) == (m_NextPage == NextPage::FromTheRight);
    m_ShownPage = m_Page;
    m_TotalPages = std::max(totalPages, 1);
    ShowPageNumber();

    const ink::Ref<ink::Sprite> old = m_pBlock;
    old->removeAllChildren();
    AddBlock(items);
    FlipPages(*old, *m_pBlock, m_pRightBlockPosition->boundingBox(), fromTheRight);
}

void PagedGrid::StayOnPage() {
    m_Page = m_ShownPage;
    ShowPageNumber();
}

void PagedGrid::AddBlock(const Items& items) {
    m_pBlock = ink::Sprite::create("gezi.png");
    m_pBlock->setPosition(m_pRightBlockPosition->position());
    m_pRightBlockPosition->parent()->addChild(m_pBlock, kBlockZ);
    m_Entries.clear();
    m_Used.reset();
    for (const ink::Ref<ink::Node>& item : items)
        Add(item);
}

void PagedGrid::ShowPageNumber() {
    m_pPageNumber->setText(std::to_string(m_Page) + "/" +
                           std::to_string(std::max(m_Page, m_TotalPages)));
}

// --- Items --------------------------------------------------------------------------------------

bool PagedGrid::IsFirst(const ink::Node* item) const {
    return item && !m_Entries.empty() && m_Entries.front().item == item;
}

void PagedGrid::Add(const ink::Ref<ink::Node>& item) {
    if (!Seat(item)) return;
    item->setPosition(m_Places.PlaceOf(m_Entries.back().cell));
    m_pBlock->addChild(item);
}

void PagedGrid::PutBack(const ink::Ref<ink::Node>& item) {
    if (!Seat(item)) return item->removeFromParent();
    SlideHome(*item);
}

void PagedGrid::Release(const ink::Node& item) {
    const auto entry = Find(item);
    m_Used.reset(entry->cell);
    m_Entries.erase(entry);
}

void PagedGrid::Exchange(const ink::Node& item, const ink::Ref<ink::Node>& other) {
    const auto entry = Find(item);
    const int cell = entry->cell;
    m_Entries.erase(entry);
    if (!other) return;
    m_Entries.push_back({other, cell});
    SlideHome(*other);
}

void PagedGrid::Drag(ink::Node& item, ink::Point inWindow) {
    item.stopAllActions();
    item.setZ(1);
    item.setPosition(m_pBlock->fromWindow(inWindow));
}

void PagedGrid::SlideHome(const ink::Node& item) {
    const auto entry = Find(item);
    SlideInto(*m_pBlock, entry->item, m_Places.PlaceOf(entry->cell), 0);
}

bool PagedGrid::Seat(const ink::Ref<ink::Node>& item) {
    if (m_Used.all()) return false;
    int cell = 0;
    while (m_Used[cell])
        ++cell;
    m_Used.set(cell);
    m_Entries.push_back({item, cell});
    return true;
}

std::vector<PagedGrid::Entry>::iterator PagedGrid::Find(const ink::Node& item) {
    return std::ranges::find_if(m_Entries, [&](const Entry& entry) { return entry.item == &item; });
}

}  // namespace ZR
