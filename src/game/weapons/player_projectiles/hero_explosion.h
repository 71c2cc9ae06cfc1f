#pragma once
#include "engine/physics/layers.h"
#include "game/core/sound/audio_places.h"
#include "game/core/units/targets.h"

namespace engine {
struct Template;
}

namespace game {

// An explosion made by the hero or his weapons. It hurts the enemies around it, also behind walls, and breaks
// props.
struct HeroExplosion {
    float damage = 1;
    float explosionRadius = 2;                  // metres
    float hitImpulse = 10;                      // of the push, metres a second
    const Template* explosionEffect = nullptr;  // made for a radius of one metre; may be null
    float explosionEffectScaleReducement = 1;   // factor on the effect's scale
    LayerMask explosionBreakMask = masks::kUnlessIgnored;
    AudioPlace audioPlace = AudioPlace::Explosion;

    // `source` is named as the cause of the damage. `ignoreTarget` is not hurt.
    void Explode(Vec3 position, Component* source, const IHittable* ignoreTarget = nullptr) const;

    // --- the steps of Explode
    void PlayExplosionEffectIfSet(Vec3 position) const;
    void PlayExplosionSound(Vec3 position) const;
    void BreakBreakables(Vec3 position) const;
    void HitEnemiesOnExplosion(Vec3 position, Component* source, const IHittable* ignoreTarget) const;
};

}  // namespace game
