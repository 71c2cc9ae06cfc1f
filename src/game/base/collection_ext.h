#pragma once
#include <algorithm>
#include <ranges>
#include <vector>

#include "game/base/game.h"

namespace game {

// The index of the first element that equals the value, or that the predicate accepts; -1 when there is none.
template <typename List, typename T>
int IndexOf(const List& list, const T& value) {
    const auto found = std::ranges::find(list, value);
    return found == std::ranges::end(list) ? -1 : static_cast<int>(found - std::ranges::begin(list));
}
template <typename List, typename T>
bool Contains(const List& list, const T& value) {
    return std::ranges::find(list, value) != std::ranges::end(list);
}
template <typename List, typename Predicate>
int FindIndex(const List& list, Predicate predicate) {
    const auto found = std::ranges::find_if(list, predicate);
    return found == std::ranges::end(list) ? -1 : static_cast<int>(found - std::ranges::begin(list));
}

// The first element for which `selector`, a member or a function, gives the smallest or greatest value.
template <typename List, typename Selector>
decltype(auto) MinBy(List&& list, Selector selector) {
    if (std::ranges::empty(list)) throw Error("MinBy: there is no element");
    return *std::ranges::min_element(list, {}, selector);
}
template <typename List, typename Selector>
decltype(auto) MaxBy(List&& list, Selector selector) {
    if (std::ranges::empty(list)) throw Error("MaxBy: there is no element");
    return *std::ranges::max_element(list, {}, selector);
}

// Splits the list into rows of up to `size` elements, in order.
template <typename T>
std::vector<std::vector<T>> Partition(const std::vector<T>& list, int size) {
    std::vector<std::vector<T>> rows;
    for (const T& item : list) {
        if (rows.empty() || std::ssize(rows.back()) >= size) rows.emplace_back();
        rows.back().push_back(item);
    }
    return rows;
}

}  // namespace game
