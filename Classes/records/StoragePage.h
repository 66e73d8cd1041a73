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

// The page to show: the one that was asked for, or the last when that one has gone with all that
// was on it.
inline int PageToShow(const ink::Json& data, int asked) {
    const int last = data["pageInfo"].integer("totalPages");
    return last > 0 ? std::min(asked, last) : asked;
}

// What is on the page. A list that is left out is an empty one; false when an element has ended it
// early.
template <class Record>
bool ReadStored(const ink::Json& list, std::vector<Record>& records,
                const std::type_identity_t<Fields<Record>>& fields) {
    records.clear();
    return !list || list.isNull() || ReadRecords(list, records, fields);
}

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
