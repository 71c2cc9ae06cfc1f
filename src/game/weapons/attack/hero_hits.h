#pragma once
#include "game/base/game.h"

namespace game {

class IHittable;

// What the blows of all weapons have in common.
struct WeaponAttackElementUtil {
    // Away from the hero, and up, so that a body is lifted.
    static Vec3 CalculateHitImpulse(Vec3 toTarget, float power);
    // Enemies hear it, unless the hero kills in silence.
    static void RaiseHitNoise(Vec3 position, IHittable& target);
};

}  // namespace game
