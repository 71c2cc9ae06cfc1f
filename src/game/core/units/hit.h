#pragma once
#include <cstdint>
#include <optional>

#include "game/base/game.h"

namespace engine {
class Component;
}

namespace game {

// How a hit was delivered.
enum class HitType : int32_t {
    Indirect = 0,
    UnreflectableDirect = 1,
    Instant = 2,  // a ray, or anything else without a flying body
    Melee = 3,
    Projectile = 4,
};

// Describes a hit to whatever receives it.
struct Hit {
    HitType type = HitType::Indirect;
    Component* source = nullptr;  // who or what deals it; may be none
    float damage = 0;
    Vec3 impulse{0};                // the push, in metres a second
    std::optional<Vec3> direction;  // toward where the blow came from; without one, against the push

    Vec3 Direction() const { return direction.value_or(-impulse); }
};

}  // namespace game
