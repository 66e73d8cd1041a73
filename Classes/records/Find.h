#pragma once

#include <cstddef>
#include <functional>

namespace ZR {

// Look-ups in the lists of records. Numbers and ids come from the server or from another screen's
// list, so both answer null when there is no such record. The pointer holds until the list changes.

// ElementAt(infos, row)
template <class List>
auto ElementAt(List& list, int index) -> decltype(&list[0]) {
    return index >= 0 && std::size_t(index) < list.size() ? &list[std::size_t(index)] : nullptr;
}

// FindBy(souls, &SoulInfo::m_OrderId, 3): the first one whose field has the value.
template <class List, class Field, class Value>
auto FindBy(List& list, Field field, const Value& value) -> decltype(&list[0]) {
    for (auto& record : list) {
        if (std::invoke(field, record) == value) return &record;
    }
    return nullptr;
}

}  // namespace ZR
