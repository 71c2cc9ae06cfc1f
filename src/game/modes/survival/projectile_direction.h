#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game::survival {

// From which direction the angles of a volley count.
enum class LaunchMode { Absolute = 0, Relative = 1, NearestTarget = 2 };

struct ProjectileDirectionCalculator {
    // As long as the way to the nearest enemy where it leads to him, else one unit long.
    static Vec3 Calculate(LaunchMode mode, const SceneObject& hero, float angle);
};

}  // namespace game::survival
