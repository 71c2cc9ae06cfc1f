#pragma once
#include "engine/core/interface_ref.h"
#include "game/enemies/brain/module_kinds.h"

namespace engine {
class Animator;
class ParticleSystem;
}  // namespace engine

namespace game {

class IHittable;
class ITarget;

// The enemy fires one shot at the hero each time his master calls Act. He takes half a second to aim.
class SniperAttackModFSM final : public AttackModFSM {
public:
    Ref<ParticleSystem> shootEffect;
    float attackDamage = 1;

    void Act(float delta) override;
    void Interrupt() override {}
    bool IsFinished() const override { return isFinished_; }
    void Enable() override {}
    void Disable() override {}
    bool IsAggroed() const override { return false; }
    void ResetFieldOfView() override {}
    void ActivateVisual(bool active) override {}

    void OnCreated() override;

private:
    Routine Attack();
    Routine Shoot();
    void Finish();
    void OnTargetDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);

    Ref<Animator> animator_;
    InterfaceRef<ITarget> target_;
    bool isFinished_ = true;
};

}  // namespace game
