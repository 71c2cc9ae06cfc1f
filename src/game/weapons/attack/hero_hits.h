#pragma once
#include "game/base/game.h"

namespace game {

class IHittable;

// What the blows of all weapons have in common.
struct WeaponAttackElementUtil {
    // Away from the hero, and up, so that a body is lifted.
    static Vec3 CalculateHitImpulse(Vec3 toTarget, float power);
    // Enemies hear the hit, unless the hero has the ability to kill silently.
    static void RaiseHitNoise(Vec3 position, IHittable& target);
};

}  // namespace game
