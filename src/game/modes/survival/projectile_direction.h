#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game::survival {

// The direction from which the angles of a volley are measured.
enum class LaunchMode { Absolute = 0, Relative = 1, NearestTarget = 2 };

struct ProjectileDirectionCalculator {
    // With LaunchMode::NearestTarget, the result is as long as the distance to the nearest enemy;
    // otherwise, or without an enemy, it is one metre long.
    static Vec3 Calculate(LaunchMode mode, const SceneObject& hero, float angle);
};

}  // namespace game::survival
