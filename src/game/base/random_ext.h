#pragma once
#include <functional>
#include <ranges>
#include <span>
#include <vector>

#include "engine/core/random.h"
#include "game/base/game.h"

namespace game {

// The product, rounded at random: 2.3 becomes 3 in 3 of 10 cases, otherwise 2.
int GetIntMultiplied(int number, float multiplier);
Vec3 RandomVector3(Vec3 min, Vec3 max);  // draws each coordinate on its own

// A random index; the greater its weight, the likelier. An index of weight 0 never comes, but when all
// weights are 0 the result is 0. -1 when there are no weights.
int GetRandom(std::span<const float> weights);
// A random element of a list that is not empty; `weight`, a member or a function, gives each element's
// weight.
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
// A random element that is not among the excluded.
template <typename T>
const T& ReturnRandom(const std::vector<T>& list, const std::vector<T>& excluded) {
    std::vector<const T*> left;
    for (const T& item : list)
        if (std::ranges::find(excluded, item) == excluded.end()) left.push_back(&item);
    return *ReturnRandom(left);
}

// Swaps every element with a random one. Some orders come a little more often than others.
template <typename List>
void Shuffle(List& list) {
    const int count = static_cast<int>(std::ranges::size(list));
    for (int i = 0; i < count; ++i)
        std::swap(list[static_cast<size_t>(i)], list[static_cast<size_t>(Random::Range(0, count))]);
}
// The same order for the same seed, on every machine and with every version: the saved index of a
// CyclicCollection relies on it.
template <typename List>
void Shuffle(List& list, int seed) {
    RandomSource source(static_cast<uint32_t>(seed));
    const int count = static_cast<int>(std::ranges::size(list));
    for (int i = 0; i < count; ++i)
        std::swap(list[static_cast<size_t>(i)], list[static_cast<size_t>(source.Range(i, count))]);
}

}  // namespace game
