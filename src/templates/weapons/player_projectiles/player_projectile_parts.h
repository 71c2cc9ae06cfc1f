#pragma once
#include "game/weapons/player_projectiles/player_projectile.h"
#include "templates/projectiles/flying_parts.h"

namespace game {

// How one of the hero's projectiles looks while it flies.
struct HeroShotLook {
    std::shared_ptr<Mesh> mesh;  // pointing forwards
    bool glows = false;          // true: shines by itself; false: is lit by the level's lights
    Color light = kHeroLight;    // colour of the trail and of the sparks where the projectile hits
    float trailWidth = 0.16f;
    float radius = 0.2f;  // radius of the collider
};

void SetUpHeroShot(PlayerProjectile& shot, SceneObject& object, const HeroShotLook& look);

// Adds everything that a projectile needs. The caller sets the numbers of its kind.
template <typename Kind = PlayerProjectile>
Kind& AddHeroShot(SceneObject& object, const HeroShotLook& look, float speed, float damage = 1) {
    return object.AddComponent<Kind>([&](Kind& shot) {
        shot.speed = speed;
        shot.damage = damage;
        SetUpHeroShot(shot, object, look);
    });
}

}  // namespace game
