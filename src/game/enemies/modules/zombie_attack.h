#pragma once
#include "game/enemies/modules/chase_attack.h"

namespace engine {
class ParticleSystem;
}

namespace game {

struct ZombieAttackModData : ConeAttackModData {
    float damage = 1;
    void Read(const TuningRow& row) override;
};

// A zombie runs at his target and bites.
class ZombieAttackModFSM : public ChaseAttackModFSM {
public:
    float timeBeforeHit = 0.35f, timeAfterHit = 0.5f;  // seconds of a bite, until it hurts and from then on
    float hitCooldown = 1;                             // seconds between the beginnings of two bites
    float minSpeedForAnim = 1, maxSpeedForAnim = 5;  // metres a second at which the zombie shuffles, and runs
    float startHitDistance = 1.1f;                   // metres
    float damageDistance = 1.5f;                     // metres
    float hitDamageAngle = 110;                      // degrees, the whole angle in which a bite hurts
    Ref<ParticleSystem> hitFx;

    std::shared_ptr<DataProvider> MakeRecord() const override {
        return std::make_shared<ZombieAttackModData>();
    }
    void Setup(IDataProvider& data) override;
    void Act(float delta) override;
    void Interrupt() override;
    bool IsFinished() const override;
    void Enable() override;
    void Disable() override;

    void StopAttack() { attack_.Stop(); }
    void SetSpeed(float speed);  // metres a second

    void OnCreated() override;
    void OnStarted() override;

protected:
    void StopHearing() override;
    virtual Routine AttackRoutine();
    void FaceTarget();

private:
    bool TryStartAttack();
    void Chase();
    bool CanHit(const ITarget& target) const;
    void OnGameplayStopped();
    void OnGameplayResumed();

    ZombieAttackModData data_;
    float hitCooldownTimer_ = 0;
};

}  // namespace game
