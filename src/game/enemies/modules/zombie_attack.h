#pragma once
#include <vector>

#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "game/enemies/modules/cone_attack.h"

namespace engine {
class Animator;
class NavigationAgent;
class ParticleSystem;
}  // namespace engine

namespace game {

struct ZombieAttackModData : ConeAttackModData {
    float damage = 1;
    void Read(const TuningRow& row) override;
};

// Runs at his victim and bites.
class ZombieAttackModFSM : public ConeAttackModFSM {
public:
    Event<Vec3> EventAttacked;  // with every bite that lands; from where

    float killImpulse = 8;
    float timeBeforeHit = 0.35f, timeAfterHit = 0.5f;  // seconds of a bite
    float hitCooldown = 1;                             // seconds between the beginnings of two
    float minSpeedForAnim = 1, maxSpeedForAnim = 5;    // metres a second: he shuffles, he runs
    float startHitDistance = 1.1f;                     // metres
    float damageDistance = 1.5f;                       // metres
    float hitDamageAngle = 110;                        // degrees
    Ref<ParticleSystem> hitFx;

    void Setup(IDataProvider& data) override;
    void Act(float delta) override;
    void Interrupt() override;
    bool IsFinished() const override;
    void Enable() override;
    void Disable() override;
    bool IsAggroed() const override;

    bool IsAttacking() const { return attack_.Running(); }
    void StartChase();
    void StopChase() { SetChaseState(false); }
    void StopAttack() { attack_.Stop(); }
    void SetSpeed(float speed);  // metres a second

    void OnCreated() override;
    void OnStarted() override;

protected:
    void StopListening() override;
    virtual Routine AttackRoutine();
    Seconds Pause(float seconds) const { return Seconds(seconds / SlownessCoefficient()); }
    Vec3 ToTargetVec() const;
    void FaceTarget();

    InterfaceRef<ITarget> target_;
    Ref<Animator> animator_;

private:
    void SetChaseState(bool active);
    bool TryStartAttack();
    void Chase();
    bool CanHit(const ITarget& target) const;
    void Hit(ITarget& target);
    void OnGameplayStopped();
    void OnGameplayResumed();

    ZombieAttackModData data_;
    Ref<NavigationAgent> agent_;
    RoutineHandle attack_;
    float hitCooldownTimer_ = 0;
    bool isChasing_ = false;
};

class ZombieFSM;

// Bites the hero, but takes hostages to his side.
class ZombieAttackInfectionModFSM final : public ZombieAttackModFSM {
public:
    Event<ZombieFSM&> ReadyToInfect;                         // stands before a hostage
    static inline Event<ITarget&, ZombieFSM&> EventInRange;  // comes near somebody for the first time

    float minWarningMarkerDistance = 10;  // metres

    void Act(float delta) override;
    void RunHitAnimation();

protected:
    Routine AttackRoutine() override;

private:
    std::vector<InterfaceRef<ITarget>> hostageTargets_;
};

}  // namespace game
