#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/effects/ps_wrapper.h"
#include "game/core/sound/audio_places.h"

namespace engine {
class ParticleSystem;
struct Template;
}  // namespace engine

// What is seen and heard when a body is hit or dies. Each component sits beside a Damageable and listens to
// it.
namespace game {

class Damageable;
class IHittable;

// Blood at every hit: an effect out of the shared pool, or one that belongs to this body.
class EffectsOnDamage final : public Component {
public:
    Ref<SceneObject> pivot;         // where the blood comes out
    PSType blood = PSType::Blood;   // the shared effect
    Ref<ParticleSystem> ownEffect;  // played in place of the shared ones

    void OnStarted() override;

private:
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
};

class EffectsOnDeath final : public Component {
public:
    const Template* deathEffectPrefab = nullptr;
    Vec3 effectShift{0};
    bool hideBody = false;

    void OnStarted() override;

private:
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
};

class SoundsOnDamage final : public Component {
public:
    AudioPlace onHit = AudioPlace::Enemy_Hit;
    AudioPlace onDeath = AudioPlace::Enemy_Death;

    void OnStarted() override;

private:
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
};

// Hides objects when the body dies.
class DisableObjectsOnDeath final : public Component {
public:
    std::vector<Ref<SceneObject>> disabledObjects;

    void DisableObjects();

    void OnStarted() override;

private:
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse) { DisableObjects(); }
};

}  // namespace game
