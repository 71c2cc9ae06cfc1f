#include "game/weapons/attack/jump_element.h"

#include "engine/animation/skeleton.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/player_target_unit.h"
#include "game/character/skin_host.h"
#include "game/core/play/hero_place.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/weapons/attack/cheat_player_jumps.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {
namespace {
constexpr float kEffectTime = 3;         // seconds
constexpr Vec3 kThrownUp = kUp * 2.0f;   // lifts what is hit, but not enemies: their push has its own lift
constexpr Vec3 kPressedDown{0, -5, 12};  // metres a second, for an enemy whom the leap has killed
}  // namespace

void WeaponJumpAttackElement::Init(float) {
    CheatPlayerJumpsUtility::Prepare();
    elementUtil_.emplace(hitImpulse, damage);
}

void WeaponJumpAttackElement::AttackAtTarget(Vec3 initialPosition, IHittable& target) {
    Character::instance->StartRoutine(
        [self = shared_from_this(), this, initialPosition, held = InterfaceRef(&target)] {
            return AttackRoutine(initialPosition, held);
        });
}

Routine WeaponJumpAttackElement::AttackRoutine(Vec3 initialPosition, InterfaceRef<IHittable> target) {
    Vec3 targetPos;
    if (!HittableTargeter::TryGetTransformPosition(target.Get(), targetPos)) co_return;
    auto* enemy = dynamic_cast<EnemyFSM*>(target.Get());
    if (enemy) enemy->Stun(HitType::Melee, kUp);
    const Vec3 way = elementUtil_->PrepareJump(targetPos, onJumpEffect, false, kEffectTime);
    co_await elementUtil_->JumpRoutine(way, leap);
    const Vec3 landed = HeroPlace();
    elementUtil_->PrepareLand(onLandEffect, landed, kEffectTime);
    if (elementUtil_->Landed()) {
        LandOnTarget(target.Get(), targetPos, Normalized(way), initialPosition);
    } else if (target && enemy) {
        enemy->Unstun();
    }
}

void WeaponJumpAttackElement::LandOnTarget(IHittable* target, Vec3 targetPos, Vec3 toTargetDir,
                                           Vec3 initialPosition) {
    bool targetAmong = false;
    for (EnemyFSM* enemy : EnemyCollection::instance->GetEnemies(HeroPlace(), damageRadius, true, true)) {
        HitEnemy(*enemy, targetPos, initialPosition);
        targetAmong |= enemy == target;
    }
    if (!target) return;
    if (auto* enemy = dynamic_cast<EnemyFSM*>(target); enemy && !targetAmong)
        return HitEnemy(*enemy, targetPos, initialPosition);
    target->GetHit(HitType::Indirect, PlayerTargetUnit::instance.Get(), damage, toTargetDir + kThrownUp,
                   -toTargetDir);
    ReportHit(*target, initialPosition, targetPos);
}

void WeaponJumpAttackElement::HitEnemy(EnemyFSM& enemy, Vec3 targetPos, Vec3 initialPosition) {
    const Vec3 direction = WeaponJumpAttackElementUtil::CalculateEnemyHitDirection(enemy);
    const bool lethal = enemy.GetDamageable().Health() <= damage;
    EnemyCollection::RetainEnemy(enemy);
    elementUtil_->HitEnemy(enemy, targetPos, direction, direction + (lethal ? kThrownUp : kZero));
    ReportHit(enemy, initialPosition, targetPos);
    if (!enemy.Died()) {
        enemy.Unstun();
    } else if (EnemyRagdoll* ragdoll = enemy.TryGetRagdoll()) {
        ragdoll->EnableRagdoll(kPressedDown);
        ragdoll->StartRoutine(Squash(&enemy));
    }
    EnemyCollection::ReleaseEnemy(enemy);
}

void WeaponJumpAttackElement::ReportHit(IHittable& target, Vec3 initialPosition, Vec3 targetPos) {
    EventAttackedInstant(&target, initialPosition, targetPos);
    EventHittedTarget(nullptr, &target);
}

// The dead enemy lies flat like a gingerbread man, where he fell.
Routine WeaponJumpAttackElement::Squash(Ref<EnemyFSM> enemy) {
    constexpr float kHiddenFor = 0.15f, kThickness = 0.1f, kHipsHeight = 0.6f;
    constexpr float kArmsOut = 70;  // degrees
    co_await NextTick();
    EnemySkinHost* skin = enemy->GetSkinHost();
    if (!skin) co_return;
    skin->ToggleRenderers(false);
    co_await Seconds(kHiddenFor);
    skin->ToggleRenderers(true);
    enemy->TryGetRagdoll()->Freeze();
    SceneObject& body = enemy->Object();
    const Vec3 fell = SetY(skin->RootBone().Object().Position(), body.Position().y);
    body.SetRotation(Yaw(ToEuler(body.Rotation()).y) * LookRotation(kUp, -kForward));
    body.SetLocalScale(MultZ(body.LocalScale(), kThickness));
    body.SetPosition(fell - body.Up() * kHipsHeight + kUp * 0.1f);
    BodyPose flat = BodyPose::Rest();
    flat[Bone::LeftArm] = FromEuler({0, 0, -kArmsOut});
    flat[Bone::RightArm] = FromEuler({0, 0, kArmsOut});
    skin->Skeleton().Take(flat);
}

}  // namespace game
