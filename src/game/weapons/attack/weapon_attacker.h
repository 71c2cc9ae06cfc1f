#pragma once
#include <memory>

#include "game/weapons/attack/weapon_parts.h"

namespace game {

class WeaponGameplayController;

// Carries out a weapon's attacks. After an attack is ordered, the hero aims while the time to the hit runs.
// At the hit the sequencer shoots, and the element does what a shot does.
class WeaponAttacker final : public Tracked {
public:
    Event<IHittable*> AttackOrdered;
    Event<IHittable*> AimStarted;
    Event<> AimEnded;
    Event<IHittable*> AttackStarted;  // raised at the hit
    Event<> AttackEnded;
    Event<> AnimationStopped;  // the hero holds his pose until the hit
    Event<> SequenceStopped;   // an attack was broken off, at whatever point
    InstantAttackEvent AttackedInstant;
    Event<PlayerProjectile*> ProjectileLaunched;
    Event<PlayerProjectile*, IHittable*> EventHittedTarget;

    float attackDelay = 0.2f;           // seconds from the order to the hit
    float animationStopDelay = 0;       // seconds from the order until the pose is held; 0: it never is
    float aimStopDelay = 0.2f;          // seconds that the hero goes on aiming after the attack
    bool canSlice = false;              // its hits may cut enemies in two
    bool disableZombieSlicing = false;  // while the hero holds the weapon, not even zombies are cut in two
    std::unique_ptr<IWeaponAttackSequencer> attackSequencer;
    std::shared_ptr<IWeaponAttackElement> attackElement;

    void Init(WeaponGameplayController& owner, const IShootPositionGiver& positionGiver,
              float maxShootDistance);
    // The coefficients stretch the time to the aim and to the hit.
    void StartAttack(IHittable& target, float targetDelayCoefficient = 1, float hitDelayCoefficient = 1);
    void StopAllAttacks();

    bool IsAttackSequenceStarted() const { return sequenceStarted_; }  // from the order to the end
    bool IsHitComing() const { return hitComing_; }                    // from the order to the hit
    bool IsRanged() const { return attackElement->IsRanged(); }
    HitType GetHitType() const { return attackElement->GetHitType(); }
    Vec3 GetShootDirection(const IHittable& target) const;
    void ApplyStatsModification(WeaponModifyType type, const StatValue& value);

private:
    Routine AimRoutine(InterfaceRef<IHittable> target, float delay);
    Routine HitRoutine(InterfaceRef<IHittable> target, float delay);
    void StartAiming(IHittable* target);
    void StopAiming();
    void StartAttacking(IHittable* target);
    void StopAttacking();
    void ShootAtTarget(IHittable* target);
    void ShootAtDirection(Vec3 direction);

    WeaponGameplayController* owner_ = nullptr;
    const IShootPositionGiver* positionGiver_ = nullptr;
    bool sequenceStarted_ = false, hitComing_ = false;
    bool aiming_ = false, attacking_ = false;
    RoutineHandle aimRoutine_, hitRoutine_;
};

}  // namespace game
