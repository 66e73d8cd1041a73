#include "Classes/view/strengthen/StorePanel.h"

#include "Classes/records/StoragePage.h"

namespace ZR {

void StorePanel::OpenStore(Act firstAct, Act pageAct) {
    m_Grid.Open([this, pageAct] {
        m_Host.Send(MakePageRequest(pageAct), {.read = std::bind_front(&StorePanel::Flip, this),
                                               .failed = [this] { m_Grid.StayOnPage(); }});
    });
    m_Host.Send(m_Host.MakeRequest(firstAct).Add("pageSize", PagedGrid::kCells),
                {std::bind_front(&StorePanel::ReadFirstPage, this)});
}

ServerRequest StorePanel::MakePageRequest(Act act) const {
    return m_Host.MakeRequest(act)
        .Add("pageSize", PagedGrid::kCells)
        .Add("pageId", m_Grid.GetPage());
}

bool StorePanel::Flip(const ink::Json& data) {
    const std::optional<Page> page = ReadPage(data);
    if (!page) return false;
    // A feeding may have left fewer pages than the one it was done on.
    const int shown = PageToShow(data, m_Grid.GetPage());
    if (shown != m_Grid.GetPage()) {
        m_Grid.TurnTo(shown);
    } else {
        m_Grid.Flip(page->items, page->totalPages);
    }
    return true;
}

}  // namespace ZR
