#pragma once

#include <algorithm>
#include <functional>
#include <iterator>
#include <vector>

namespace ink {

// Takes what passes the test out of a list and hands it over. It dies only when the list is whole
// again: a timer's closure may hold the last reference to a node, and the end of a node looks
// through the lists of timers and actions.
template <class T, class Test>
std::vector<T> takeOut(std::vector<T>& list, Test test) {
    const auto first = std::stable_partition(list.begin(), list.end(), std::not_fn(test));
    std::vector<T> taken(std::make_move_iterator(first), std::make_move_iterator(list.end()));
    list.erase(first, list.end());
    return taken;
}

}  // namespace ink
