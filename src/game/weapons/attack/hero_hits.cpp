#include "game/weapons/attack/hero_hits.h"

#include "engine/core/random.h"
#include "game/base/math_ext.h"
#include "game/core/play/noise_silencer.h"
#include "game/enemies/brain/noise_transmitter.h"

namespace game {

Vec3 WeaponAttackElementUtil::CalculateHitImpulse(Vec3 toTarget, float power) {
    constexpr float kStrength = 1.4f, kLift = 0.75f, kVariation = 0.035f;
    const Vec3 way = Normalized(SetY(toTarget, 0));
    const float lift = kLift + Random::Range(0.0f, kVariation);
    return (way + kUp * lift) * (power * (kStrength + Random::Range(0.0f, kVariation)));
}

void WeaponAttackElementUtil::RaiseHitNoise(Vec3 position, IHittable& target) {
    if (!NoiseSilencer::silentKilling) NoiseTransmitter::RaiseNoise(position, &target);
}

}  // namespace game
