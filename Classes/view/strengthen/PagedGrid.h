#pragma once

#include <bitset>
#include <functional>
#include <vector>

#include "Classes/widgets/MarkerGrid.h"
#include "Classes/widgets/PageMoves.h"
#include "engine/label.h"
#include "engine/sprite.h"

namespace ZR {

// PagedGrid is the store on the right of the strengthening panels: a block of twenty cells with
// heads or statues, the page number and its two arrows. It knows which cell each item stands on;
// the open panel asks the server for the pages.
class PagedGrid {
  public:
    static constexpr int kCells = 20;
    static constexpr int kBlockZ = 2;  // what leaves the block passes over the panel's own
    using Items = std::vector<ink::Ref<ink::Node>>;
    enum class NextPage { FromTheRight, FromTheLeft };

    PagedGrid(ink::Bindings& names, ink::Object& host, NextPage nextPage = NextPage::FromTheRight);

    // An empty block without pages. Each request ends in Flip or in StayOnPage.
    void Open(std::function<void()> requestPage);
    void Close();

    // --- Pages, counted from 1 ------------------------------------------------------------------
    void ShowFirstPage(const Items& items, int totalPages, int page = 1);
    // The number changes at once; the page may be a new one behind the last.
    void TurnTo(int page);
    void Refill() { TurnTo(m_Page); }  // the server has taken items away
    void Flip(const Items& items, int totalPages);
    void StayOnPage();
    int GetPage() const { return m_Page; }
    int GetTotalPages() const { return m_TotalPages; }

    // --- Items ----------------------------------------------------------------------------------
    template <class Item>
    Item* FindAt(ink::Point inWindow) const {
        for (const Entry& entry : m_Entries) {
            auto* item = dynamic_cast<Item*>(entry.item.get());
            if (item && item->GetCollisionRect().contains(m_pBlock->fromWindow(inWindow)))
                return item;
        }
        return nullptr;
    }
    bool IsFirst(const ink::Node* item) const;

    // Onto the first free cell: a new one at once, one from elsewhere sliding. Without a free cell
    // it is seen no more.
    void Add(const ink::Ref<ink::Node>& item);
    void PutBack(const ink::Ref<ink::Node>& item);
    // The item is no longer the grid's. Its cell is free, or kept: for the other one, if any.
    void Release(const ink::Node& item);
    void Exchange(const ink::Node& item, const ink::Ref<ink::Node>& other);
    // An item under the finger, and its way back.
    void Drag(ink::Node& item, ink::Point inWindow);
    void SlideHome(const ink::Node& item);

  private:
    struct Entry {
        ink::Ref<ink::Node> item;
        int cell;
    };

    void OnArrow(int step);
    void AddBlock(const Items& items);
    void ShowPageNumber();
    bool Seat(const ink::Ref<ink::Node>& item);
    std::vector<Entry>::iterator Find(const ink::Node& item);

    const NextPage m_NextPage;
    MarkerGrid m_Places;
    ink::Ref<ink::Sprite> m_pRightBlockPosition;
    ink::Ref<ink::Label> m_pPageNumber;
    ink::Ref<ink::Node> m_pTurnPageMenu;
    ink::Ref<ink::Sprite> m_pBlock;

    std::vector<Entry> m_Entries;  // in the order they came
    std::bitset<kCells> m_Used;
    std::function<void()> m_RequestPage;
    int m_Page = 1;       // that the number tells
    int m_ShownPage = 1;  // that the block holds
    int m_TotalPages = 1;
};

}  // namespace ZR
