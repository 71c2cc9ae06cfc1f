#pragma once
#include "game/core/units/breakables_util.h"
#include "game/core/units/targets.h"

namespace engine {
struct Template;
}

namespace game {

// A barrel that blows up at the first hit, whatever it is, and takes along what stands around it: props,
// enemies, and other barrels a moment later. It is a target of the hero's automatic attack as long as an
// enemy stands near enough to be hurt.
class ExplosiveBarrel final : public Breakable, public IHittable {
public:
    float damage = 1;
    float power = 1;  // factor on the push of its own pieces
    Ref<SceneObject> brokenParent, clear;
    const Template* explosionEffect = nullptr;  // made for a radius of one metre
    float explosionBreakRadius = 3.5f;          // metres, like the next two values
    float explosionDmgRadius = 3;
    float explosionHeardRadius = 12;
    float explosionChainDelay = 0.25f;  // seconds
    float explosionImpulse = 4;         // on the props that it breaks
    float explosionPushImpulse = 3;     // metres a second, on other barrels
    float myPiecesFlySpeed = 3;
    LayerMask explosionBreakMask = masks::kUnlessIgnored;

    bool ShouldBreak(BreakSource source) const override;
    void Push(Vec3 impulse);
    void Explode(Vec3 position);

    DamageFunc& EventDeath() override { return eventDeath_; }
    SceneObject& HitBone() const override;
    void TakeHit(const Hit& hit) override;

    void OnStarted() override;
    void OnFrame() override;
    void OnCollisionEnter(const Collision& collision) override;

protected:
    void BreakVirtual(Vec3 position, Vec3 impulse) override;

private:
    bool EnemyIsNear() const;
    void OfferAsTarget(bool offered);
    void PlayExplosionFx(Vec3 position) const;
    void RunExplosionBreak(Vec3 position);
    void RunExplosionEnemiesDamage(Vec3 position);
    void RunExplosionEnemiesDisturbance(Vec3 position);

    DamageFunc eventDeath_;
    Ref<Rigidbody> body_;
    bool offered_ = false;  // the barrel is a target for the hero's weapon
    BrokenParts brokenParts_;
};

}  // namespace game
