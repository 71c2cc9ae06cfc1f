#pragma once
#include "game/base/game.h"

namespace game {

class IHittable;

// What most attacks of the hero have in common.
struct WeaponAttackElementUtil {
    // The push of a hit, in metres a second: away from the hero, and up, so that a body is lifted.
    static Vec3 CalculateHitImpulse(Vec3 toTarget, float power);
    // Enemies hear the hit, unless NoiseSilencer::silentKilling is set.
    static void RaiseHitNoise(Vec3 position, IHittable& target);
};

}  // namespace game
