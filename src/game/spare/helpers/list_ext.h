#pragma once
#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "game/base/collection_ext.h"

// Changes of lists, and searches that may find nothing. Everything works on the list itself.
namespace game {

// Inserts the value right after the element at the index.
template <typename T>
void AddAt(std::vector<T>& list, T value, int index) {
    if (index < 0 || index >= std::ssize(list)) throw OutOfRangeError("index");
    list.insert(list.begin() + index + 1, std::move(value));
}
// Puts the value into the first empty slot. When there is none, the list grows first.
template <typename T>
void AddOrPopulate(std::vector<T>& slots, T value, size_t growBy = 10) {
    const auto empty = std::ranges::find_if(slots, [](const T& slot) { return !slot; }) - slots.begin();
    if (empty == std::ssize(slots)) slots.resize(slots.size() + growBy);
    slots.at(static_cast<size_t>(empty)) = std::move(value);
}
template <typename T>
void RemoveAt(std::vector<T>& list, int index) {
    if (index < 0 || index >= std::ssize(list)) throw OutOfRangeError("index");
    list.erase(list.begin() + index);
}
// Removes the first equal element, and throws when there is none; RemoveAll removes every one.
template <typename T>
void Remove(std::vector<T>& list, const T& value) {
    RemoveAt(list, IndexOf(list, value));
}
template <typename T>
void RemoveAll(std::vector<T>& list, const T& value) {
    std::erase(list, value);
}

// These return null for an empty list. The selector is a member or a function.
template <typename T>
T* FirstOrDefault(std::vector<T>& list) {
    return list.empty() ? nullptr : &list.front();
}
template <typename T, typename Selector>
T* MinByOrDefault(std::vector<T>& list, Selector selector) {
    return list.empty() ? nullptr : &MinBy(list, selector);
}
template <typename T, typename Selector>
T* MaxByOrDefault(std::vector<T>& list, Selector selector) {
    return list.empty() ? nullptr : &MaxBy(list, selector);
}

// "{a : 1, b : 2, }"
template <typename Map>
std::string DictionaryToString(const Map& map) {
    std::string text = "{";
    for (const auto& [key, value] : map) {
        const auto append = [&](const auto& part) {
            if constexpr (std::is_arithmetic_v<std::remove_cvref_t<decltype(part)>>) {
                text += std::to_string(part);
            } else {
                text += part;
            }
        };
        append(key);
        text += " : ";
        append(value);
        text += ", ";
    }
    return text + "}";
}

}  // namespace game
