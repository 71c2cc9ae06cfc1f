#include "game/weapons/attack/weapon_attacker.h"

#include "engine/scene/scene_object.h"
#include "game/character/character.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {
namespace {
constexpr float kAimDelay = 0.1f;            // seconds from the order
constexpr float kShortestStopDelay = 0.01f;  // seconds; a shorter animationStopDelay counts as none
}  // namespace

void WeaponAttacker::Init(WeaponGameplayController& owner, const IShootPositionGiver& positionGiver,
                          float maxShootDistance) {
    owner_ = &owner;
    positionGiver_ = &positionGiver;
    attackElement->Init(maxShootDistance);
    attackSequencer->EventAttackedAtTarget.Add<&WeaponAttacker::ShootAtTarget>(this);
    attackSequencer->EventAttackedAtDirection.Add<&WeaponAttacker::ShootAtDirection>(this);
    attackElement->EventAttackedInstant.Add(
        this, [this](IHittable* target, Vec3 start, Vec3 end) { AttackedInstant(target, start, end); });
    attackElement->EventHittedTarget.Add(this, [this](PlayerProjectile* projectile, IHittable* target) {
        EventHittedTarget(projectile, target);
    });
    attackElement->EventProjectileInitted.Add(
        this, [this](PlayerProjectile* projectile) { ProjectileLaunched(projectile); });
}

void WeaponAttacker::StartAttack(IHittable& target, float targetDelayCoefficient, float hitDelayCoefficient) {
    sequenceStarted_ = hitComing_ = true;
    AttackOrdered(&target);
    aimRoutine_.Stop();  // the hero may still be aiming from the last attack
    aimRoutine_ = owner_->StartRoutine(AimRoutine(&target, kAimDelay * targetDelayCoefficient));
    hitRoutine_ = owner_->StartRoutine(HitRoutine(&target, attackDelay * hitDelayCoefficient));
}

Routine WeaponAttacker::AimRoutine(InterfaceRef<IHittable> target, float delay) {
    if (animationStopDelay > kShortestStopDelay) {
        co_await Seconds(animationStopDelay);
        AnimationStopped();
        delay -= animationStopDelay;
    }
    if (delay > 0) co_await Seconds(delay);
    StartAiming(target.Get());
    co_await Until([this] { return !sequenceStarted_; });
    co_await Seconds(aimStopDelay);
    StopAiming();
}

Routine WeaponAttacker::HitRoutine(InterfaceRef<IHittable> target, float delay) {
    co_await Seconds(delay);
    // The hero has died, or can't walk at the moment.
    if (!Character::instance || !Character::instance->Enabled()) {
        StopAllAttacks();
        co_return;
    }
    StartAttacking(target.Get());
    co_await attackSequencer->AttackRoutine(owner_->Object().Position(), target);
    StopAttacking();
}

void WeaponAttacker::StartAiming(IHittable* target) {
    aiming_ = true;
    AimStarted(target);
}
void WeaponAttacker::StopAiming() {
    aiming_ = false;
    AimEnded();
}
void WeaponAttacker::StartAttacking(IHittable* target) {
    hitComing_ = false;
    attacking_ = true;
    AttackStarted(target);
}
void WeaponAttacker::StopAttacking() {
    sequenceStarted_ = attacking_ = false;
    AttackEnded();
}

void WeaponAttacker::StopAllAttacks() {
    if (!sequenceStarted_) return;
    if (aiming_) StopAiming();
    if (attacking_) StopAttacking();
    sequenceStarted_ = hitComing_ = false;
    aimRoutine_.Stop();
    hitRoutine_.Stop();
    SequenceStopped();
}

Vec3 WeaponAttacker::GetShootDirection(const IHittable& target) const {
    return Normalized(HittableTargeter::GetShootPosition(&target) - owner_->Object().Position());
}

void WeaponAttacker::ShootAtTarget(IHittable* target) {
    attackElement->AttackAtTarget(
        positionGiver_->GetShootStartPosition(owner_->Object().Position(), GetShootDirection(*target)),
        *target);
}

void WeaponAttacker::ShootAtDirection(Vec3 direction) {
    attackElement->AttackAtDirection(
        positionGiver_->GetShootStartPosition(owner_->Object().Position(), direction), direction);
}

void WeaponAttacker::ApplyStatsModification(WeaponModifyType type, const StatValue& value) {
    if (type == WeaponModifyType::AttackDelay) attackDelay = std::any_cast<float>(value);
    attackSequencer->ApplyStatsModification(type, value);
    attackElement->ApplyStatsModification(type, value);
}

}  // namespace game
