#pragma once
#include "engine/physics/layers.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class IHittable;
class PlayerProjectile;
class PlayerWeapon;

// Breaks the pane of glass right before or behind the place where the hero's shot or blow begins: his weapon
// may reach through the pane, so that the attack itself misses it.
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
