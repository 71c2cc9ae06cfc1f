#pragma once
#include "engine/physics/layers.h"
#include "game/core/sound/audio_places.h"
#include "game/core/units/targets.h"

namespace engine {
struct Template;
}

namespace game {

// Something explodes on the hero's side: it hurts the enemies around it, also behind walls, and breaks props.
struct HeroExplosion {
    float damage = 1;
    float explosionRadius = 2;                  // units
    float hitImpulse = 10;                      // of the push, units a second
    const Template* explosionEffect = nullptr;  // of a reach of one unit; may be none
    float explosionEffectScaleReducement = 1;   // times its scale
    LayerMask explosionBreakMask = masks::kUnlessIgnored;
    AudioPlace audioPlace = AudioPlace::Explosion;

    // `source` answers for the damage. One unit may be left out.
    void Explode(Vec3 position, Component* source, const IHittable* ignoreTarget = nullptr) const;

    // --- its steps
    void PlayExplosionEffectIfSet(Vec3 position) const;
    void PlayExplosionSound(Vec3 position) const;
    void BreakBreakables(Vec3 position) const;
    void HitEnemiesOnExplosion(Vec3 position, Component* source, const IHittable* ignoreTarget) const;
};

}  // namespace game
