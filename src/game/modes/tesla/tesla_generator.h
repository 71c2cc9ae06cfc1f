#pragma once
#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "game/core/units/targets.h"

namespace engine {
class Animator;
class Collider;
class Material;
class MeshRenderer;
class NavigationObstacle;
class ParticleSystem;
class Rigidbody;
}  // namespace engine

namespace game {

class AudioEmitter;
class ElectricDoor;
class EnemyFSM;

// Feeds the boss's shield. It stands behind a door until it is active, and then explodes at the first hit.
class TeslaGenerator final : public Component, public IHittable {
public:
    Event<> EventDestroyed;

    Ref<NavigationObstacle> navMeshObstacle;
    Ref<Component> animator;  // animates the generator while it is whole
    Ref<Collider> collider;
    Ref<ParticleSystem> electricParticle, explosionParticle, shieldFX;
    Ref<Collider> fieldOfViewBlock;  // may be null
    std::vector<Ref<Collider>> generatorPartsColliders;
    std::vector<Ref<Rigidbody>> generatorParts;
    float randomForce = 2;  // random sideways impulse on the parts that fly off
    float blowRange = 20;   // impulse of those parts away from the hero
    Ref<ElectricDoor> door;
    Ref<SceneObject> wiresRoot;
    std::shared_ptr<Material> activeWireMat, disabledWireMat;
    // Guards who join the fight when the generator becomes active.
    std::vector<Ref<EnemyFSM>> associatedEnemies;

    bool IsActive() const { return isActive_; }
    void Activate();
    void Disable();

    DamageFunc& EventDeath() override { return eventDeath_; }
    SceneObject& HitBone() const override { return Object(); }
    void TakeHit(const Hit& hit) override;

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

private:
    void StopHum();
    void BlowUp();
    void Stand(bool stands);
    void LoosenParts(bool loose);
    void ThrowParts(Vec3 toHero);
    void ShowFeed(bool active);
    std::vector<EnemyFSM*> LivingGuards() const;

    DamageFunc eventDeath_;
    std::vector<Ref<MeshRenderer>> wires_;
    Ref<AudioEmitter> audioEmitter_;
    bool isActive_ = false;
};

}  // namespace game
