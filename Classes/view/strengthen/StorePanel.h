#pragma once

#include <optional>

#include "Classes/records/ReadRecord.h"
#include "Classes/view/strengthen/PagedGrid.h"
#include "Classes/view/strengthen/PanelHost.h"

namespace ZR {

// StorePanel is a panel with the grid at its side. It asks for the pages that the grid turns to;
// the three that derive from it say by which command, and what is on a page.
class StorePanel : public StrongPanel {
  protected:
    struct Page {
        PagedGrid::Items items;
        int totalPages;
    };

    StorePanel(PanelHost& host, const char* background, PagedGrid& grid)
        : StrongPanel(host, background), m_Grid(grid) {}

    // Empties the grid and asks for its first page, along with all else that the panel needs.
    void OpenStore(Act firstAct, Act pageAct);
    virtual bool ReadFirstPage(const ink::Json& data) = 0;
    // Fills the panel's record. Nothing for a page that is broken.
    virtual std::optional<Page> ReadPage(const ink::Json& data) = 0;

    ServerRequest MakePageRequest(Act act) const;  // for the present page

    PagedGrid& m_Grid;

  private:
    bool Flip(const ink::Json& data);
};

}  // namespace ZR
