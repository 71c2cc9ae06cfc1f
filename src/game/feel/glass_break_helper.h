#pragma once
#include "engine/physics/layers.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class IHittable;
class PlayerProjectile;
class PlayerWeapon;

// Glass breaks at the hero's shots also where they only pass close to it.
class GlassBreakHelper final : public Component {
public:
    float backwardThreshold = 0.5f, forwardThreshold = 0.5f;  // metres along the shot
    LayerMask glassLayer = MaskOf(layers::kGlass);

    void OnStarted() override;

private:
    void OnWeaponAcquired(PlayerWeapon& weapon);
    void ConvertToRayThenBreak(PlayerProjectile* projectile);
    void BreakNearbyGlass(IHittable* target, Vec3 from, Vec3 to);

    Ref<PlayerWeapon> lastWeapon_;
};

}  // namespace game
