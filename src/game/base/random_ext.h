#pragma once
#include <functional>
#include <ranges>
#include <span>
#include <vector>

#include "engine/core/random.h"
#include "game/base/game.h"

namespace game {

// The whole part of the product, and one more with the chance of its fraction: 2.3 is 3 in 3 of 10 cases.
int GetIntMultiplied(int number, float multiplier);
Vec3 RandomVector3(Vec3 min, Vec3 max);  // each coordinate for itself

// An index by weight; one without weight never comes, unless none has any: then it is 0. -1 for no weights.
int GetRandom(std::span<const float> weights);
// An element of a list that is not empty, by the weight that a member or a function of it says.
template <typename List, typename Weight>
decltype(auto) GetRandom(List&& list, Weight weight) {
    if (std::ranges::empty(list)) throw OutOfRangeError("list", "nothing to pick from");
    std::vector<float> weights;
    for (const auto& item : list) weights.push_back(std::invoke(weight, item));
    return (list[static_cast<size_t>(GetRandom(weights))]);
}

template <typename List>
decltype(auto) ReturnRandom(List&& list) {
    if (std::ranges::empty(list)) throw OutOfRangeError("list", "nothing to pick from");
    return (list[static_cast<size_t>(Random::Range(0, static_cast<int>(std::ranges::size(list))))]);
}
// One that is not among the excluded.
template <typename T>
const T& ReturnRandom(const std::vector<T>& list, const std::vector<T>& excluded) {
    std::vector<const T*> left;
    for (const T& item : list)
        if (std::ranges::find(excluded, item) == excluded.end()) left.push_back(&item);
    return *ReturnRandom(left);
}

// Every place trades with any place. Some orders come a little more often than others.
template <typename List>
void Shuffle(List& list) {
    const int count = static_cast<int>(std::ranges::size(list));
    for (int i = 0; i < count; ++i)
        std::swap(list[static_cast<size_t>(i)], list[static_cast<size_t>(Random::Range(0, count))]);
}
// The same order for the same seed, on every machine and with every version: saved places rely on it.
template <typename List>
void Shuffle(List& list, int seed) {
    RandomSource source(static_cast<uint32_t>(seed));
    const int count = static_cast<int>(std::ranges::size(list));
    for (int i = 0; i < count; ++i)
        std::swap(list[static_cast<size_t>(i)], list[static_cast<size_t>(source.Range(i, count))]);
}

}  // namespace game
