#pragma once
#include "game/weapons/player_projectiles/player_projectile.h"
#include "templates/projectiles/flying_parts.h"

namespace game {

// How one of the hero's projectiles looks while it flies.
struct HeroShotLook {
    std::shared_ptr<Mesh> mesh;  // pointing forwards
    bool glows = false;          // by itself; else it is lit
    Color light = kHeroLight;    // of the trail and of the sparks where it hits
    float trailWidth = 0.16f;
    float radius = 0.2f;  // in which it touches things
};

void SetUpHeroShot(PlayerProjectile& shot, SceneObject& object, const HeroShotLook& look);

// Everything that such an object needs; the caller sets the further numbers that make the kind.
template <typename Kind = PlayerProjectile>
Kind& AddHeroShot(SceneObject& object, const HeroShotLook& look, float speed, float damage = 1) {
    return object.AddComponent<Kind>([&](Kind& shot) {
        shot.speed = speed;
        shot.damage = damage;
        SetUpHeroShot(shot, object, look);
    });
}

}  // namespace game
