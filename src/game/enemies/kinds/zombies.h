#pragma once
#include "game/base/shared_values.h"
#include "game/enemies/brain/hearing_enemy.h"

namespace engine {
class NavigationAgent;
class ParticleSystem;
}  // namespace engine

namespace game {

class AudioEmitter;
class EnemyBuffHost;

// Base of all zombies. Hits don't interrupt them, and a stun ends by itself.
class ZombieBaseFSM : public HearingEnemyFSM {
public:
    // Set by a mode in which magnetic weapons don't pull the hero to zombies.
    static inline BooleanVariable standFirm{"ZombiesStandFirm"};

    Ref<ParticleSystem> zombieFx;
    float stunDuration = 2;  // seconds; a frozen zombie stays stunned until the ice is gone

    bool CanPlayDeathSound() const override { return false; }
    bool IsMagnetic() const override { return !standFirm.Value(); }
    void Stun(HitType type, Vec3 direction) override;

    void OnCreated() override;
    void OnStarted() override;

protected:
    void Cycle(float delta) override;
    void OnDamage(Component*, IHittable*, float, Vec3) override {}
    virtual void NoTargetAttackUpdate() {}  // called while the zombie attacks without a target
    void Moan();                            // does nothing while the last moan still sounds

private:
    Routine EndStun();
    void OnZombieDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void OnAttacked(Vec3 position);

    Ref<EnemyBuffHost> buffHost_;
    RoutineHandle stun_;
    Ref<AudioEmitter> moan_;
};

// A zombie who attacks the hero and hostages.
class ZombieFSM : public ZombieBaseFSM {
public:
    void OnStarted() override;

protected:
    void NoTargetAttackUpdate() override;
};

// A zombie who fights for the hero.
class MyZombieFSM final : public ZombieBaseFSM {
public:
    float farOff = 3;  // metres; the zombie gives up a target farther away that he can't reach
    UnitRole newTargetingMask = UnitRole::Enemy;

    UnitRole Role() const override { return UnitRole::Player; }

    void OnStarted() override;

protected:
    void Cycle(float delta) override;

private:
    void Attack(float delta);
    void Search(float delta);

    Ref<NavigationAgent> agent_;
};

}  // namespace game
