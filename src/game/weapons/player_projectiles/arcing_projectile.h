#pragma once
#include "game/weapons/player_projectiles/player_projectile.h"

namespace game {

// A projectile that rises on its way and comes down on its target.
class PlayerProjectileWithGravity final : public PlayerProjectile {
public:
    float maxHeight = 2;  // above where it was launched, in metres

    using PlayerProjectile::Launch;
    void Launch(IHittable* target, Vec3 startPos, Vec3 targetDirection, float hitImpulse) override;

protected:
    void FlightUpdate(float deltaTime) override;

private:
    Vec3 startPos_{0};
};

}  // namespace game
