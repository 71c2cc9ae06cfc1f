#pragma once
#include <cstdint>

namespace game {

// What a unit is to others, one bit each, so that several make a mask of whom a weapon or trap may hit.
enum class UnitRole : int32_t { None = 0, Hostage = 1, Enemy = 2, Player = 4 };

constexpr UnitRole operator|(UnitRole a, UnitRole b) {
    return static_cast<UnitRole>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}

struct TargetMasks {
    static constexpr UnitRole None = UnitRole::None;
    static constexpr UnitRole Allies = UnitRole::Hostage | UnitRole::Player;
    static constexpr UnitRole Enemies = UnitRole::Enemy;

    static constexpr bool IsInMask(UnitRole role, UnitRole mask) {
        return (static_cast<int32_t>(role) & static_cast<int32_t>(mask)) != 0;
    }
};

}  // namespace game
