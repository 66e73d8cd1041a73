#pragma once

#include <algorithm>

#include "Classes/records/ReadRecord.h"

namespace ZR {

// StoragePage says which page of a store the server has sent, be it of souls or of statues.
struct StoragePage {
    int m_TotalPages = 0;
    int m_PageId = 0;  // counted from 1
    int m_StoneFighterStorageMaxCapacityPage = 0;
};

inline void ReadPageInfo(const ink::Json& data, StoragePage& page) {
    ReadRecord(data["pageInfo"], page,
               {{"totalPages", &StoragePage::m_TotalPages},
                {"pageId", &StoragePage::m_PageId},
                {"stoneFighterStorageMaxCapacityPage",
                 &StoragePage::m_StoneFighterStorageMaxCapacityPage}});
    // The page shown is one of them, even when nothing is left on it.
    page.m_TotalPages = std::max({page.m_TotalPages, page.m_PageId, 1});
}

}  // namespace ZR
