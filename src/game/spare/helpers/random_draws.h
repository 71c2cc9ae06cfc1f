#pragma once
#include <optional>
#include <span>

#include "engine/core/enum_names.h"
#include "game/base/random_ext.h"

// The rarer draws; the common ones are in random_ext.h.
namespace game {

// Something that is picked by weight.
class IRandom {
public:
    virtual float ReturnChance() const = 0;

protected:
    ~IRandom() = default;
};
// Picks an item by weight. For an empty list it returns null, and sets the index to -1. With a seed it always
// picks the same item.
const IRandom* GetRandomItem(std::span<const IRandom* const> items, int* index = nullptr);
const IRandom* GetRandomItem(std::span<const IRandom* const> items, int seed);

inline float GetRandom(Vec2 range) { return Random::Range(range.x, range.y); }
inline float GetRandomChoice(Vec2 pair) { return Random::Value() >= 0.5f ? pair.x : pair.y; }
inline Color RandomColor() { return {Random::Value(), Random::Value(), Random::Value(), 1}; }
inline float crnd() { return Random::Value() - 0.5f; }  // from -0.5 to 0.5
Vec2 rndVec();                                          // a direction of length 1
float RandomNonInclusive();                             // practically always below 1
inline bool ChooseRandom(float probability) { return RandomNonInclusive() < probability; }

template <typename List>
int RandomIndex(const List& list) {
    return Random::Range(0, static_cast<int>(std::ranges::size(list)));
}
// Takes a random value out of the list. For an empty list it returns nothing, and sets the index to 0.
template <typename T>
std::optional<T> RandomValueAndRemove(std::vector<T>& list, int* index = nullptr) {
    const int drawn = list.empty() ? 0 : RandomIndex(list);
    if (index) *index = drawn;
    if (list.empty()) return std::nullopt;
    const auto chosen = list.begin() + drawn;
    std::optional<T> value = std::move(*chosen);
    list.erase(chosen);
    return value;
}
template <typename Enum>
    requires std::is_enum_v<Enum>
Enum GetRandomEnum() {
    return ReturnRandom(EnumNames<Enum>()).first;
}

}  // namespace game
