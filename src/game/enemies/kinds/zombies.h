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

// The undead. They feel no pain, and a stun wears off by itself.
class ZombieBaseFSM : public HearingEnemyFSM {
public:
    // Set by a mode in which magnetic weapons cannot pull them.
    static inline BooleanVariable standFirm{"ZombiesStandFirm"};

    Ref<ParticleSystem> zombieFx;
    float stunDuration = 2;  // seconds, as long as a weapon holds anybody; ice lasts longer

    bool CanPlayDeathSound() const override { return false; }
    bool IsMagnetic() const override { return !standFirm.Value(); }
    void Stun(HitType type, Vec3 direction) override;

    void OnCreated() override;
    void OnStarted() override;

protected:
    void Cycle(float delta) override;
    void OnDamage(Component*, IHittable*, float, Vec3) override {}
    virtual void NoTargetAttackUpdate() {}  // attacks, but nobody is left
    void Moan();                            // unless he still does

private:
    Routine EndStun();
    void OnZombieDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void OnAttacked(Vec3 position);

    Ref<EnemyBuffHost> buffHost_;
    RoutineHandle stun_;
    Ref<AudioEmitter> moan_;
};

// Comes for the living.
class ZombieFSM : public ZombieBaseFSM {
public:
    void OnStarted() override;

protected:
    void NoTargetAttackUpdate() override;
};

// Fights for the hero.
class MyZombieFSM final : public ZombieBaseFSM {
public:
    float farOff = 3;  // metres; whom he cannot reach there he leaves alone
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
