#include "game/weapons/attack/hero_leap.h"

#include "engine/core/time.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/core/play/gameplay.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/weapons/attack/cheat_player_jumps.h"
#include "game/weapons/attack/hero_hits.h"

namespace game {
namespace {

SceneObject& Hero() { return Character::instance->Object(); }

// A leap goes on while play is stopped for a while, so that the hero does not hang in the air.
bool MayGoOn() { return Gameplay::begun && !PlayerStatsHandler::instance->Dead(); }

// Returns the last place on the way at which the hero has room.
Vec3 FreeOnTheWay(Vec3 start, Vec3 reached) {
    constexpr int kSteps = 12;
    for (int i = 0; i < kSteps; ++i) {
        const Vec3 place = Lerp(reached, start, static_cast<float>(i) / kSteps);
        if (StandingPlace::HasNoWallIntersections(place)) return place;
    }
    return start;
}

}  // namespace

bool StandingPlace::HasNoWallIntersections(Vec3 position) {
    constexpr float kRadius = 0.5f, kMiddle = 0.6f;
    return Physics::Current().OverlapSphere(position + kUp * kMiddle, kRadius, masks::kWallsAndGlass).empty();
}

Vec3 StandingPlace::FixInWallPosition(Vec3 position, Vec3 cameFrom, float shift) {
    for (const Vec3 way : {Normalized(cameFrom - position), -kForward, kRight, -kRight, kForward})
        if (HasNoWallIntersections(position + way * shift)) return position + way * shift;
    return position;
}

Vec3 WeaponJumpAttackElementUtil::PrepareJump(Vec3 targetPos, const Template* jumpEffect,
                                              bool parentEffectToPlayer, float effectDuration) {
    const Vec3 way = targetPos - Hero().Position();
    Character::instance->SetEnabled(false);
    Character::instance->Body().SetKinematic(true);
    Hero().SetLayer(layers::kCharacters);  // so that the hero doesn't press enemies into walls
    Hero().SetRotation(Yaw(YawAlong(ToXZ(way))));
    CreateEffect(jumpEffect, Hero().Position(), effectDuration, parentEffectToPlayer ? &Hero() : nullptr);
    return way;
}

Routine WeaponJumpAttackElementUtil::JumpRoutine(Vec3 targetOffset, const LeapCurves& curves) {
    landed_ = false;
    const Vec3 start = Hero().Position();
    if (!playerStartYPos_) playerStartYPos_ = start.y;
    for (float time = 0; time < curves.flyTime; co_await NextTick()) {
        if (!MayGoOn()) {
            Hero().SetPosition(SetY(FreeOnTheWay(start, SetY(Hero().Position(), start.y)), start.y));
            co_return;
        }
        time += Time::Delta();
        const float part = time / curves.flyTime;
        Hero().SetPosition(start + targetOffset * Clamp01(curves.speed(part)) +
                           kUp * (curves.height(part) * curves.heightMax));
    }
    Hero().SetPosition(SetY(Hero().Position(), *playerStartYPos_));
    landed_ = Gameplay::going;
}

void WeaponJumpAttackElementUtil::PrepareLand(const Template* landEffect, Vec3 landPosition,
                                              float effectDuration) {
    CreateEffect(landEffect, landPosition, effectDuration);
    CheatPlayerJumpsUtility::CheatDoorOpen(Hero());
    CheatPlayerJumpsUtility::CheatBreakProps(Hero());
    Hero().SetLayer(layers::kLivingBodies);
    if (!MayGoOn()) return;
    Character::instance->Body().SetKinematic(false);
    Character::instance->SetEnabled(true);
}

SceneObject* WeaponJumpAttackElementUtil::CreateEffect(const Template* effect, Vec3 position, float duration,
                                                       SceneObject* parent) {
    if (!effect) return nullptr;
    SceneObject& shown = Instantiate(*effect, parent);
    shown.SetPosition(position);
    if (auto* particles = shown.GetComponent<ParticleSystem>()) particles->Play();
    Destroy(shown, duration);
    return &shown;
}

Vec3 WeaponJumpAttackElementUtil::CalculateEnemyHitDirection(const EnemyFSM& enemy) {
    return Normalized(SetY(enemy.Position() - Hero().Position(), 0));
}

void WeaponJumpAttackElementUtil::HitEnemy(EnemyFSM& enemy, Vec3 targetPos, Vec3 direction,
                                           Vec3 impulseDirection) const {
    if (EnemyRagdoll* ragdoll = enemy.TryGetRagdoll()) ragdoll->instantWeaponDetachment = true;
    enemy.GetHit(HitType::Indirect, PlayerTargetUnit::instance.Get(), enemyHitDamage_,
                 WeaponAttackElementUtil::CalculateHitImpulse(impulseDirection, hitImpulse_), -direction);
    WeaponAttackElementUtil::RaiseHitNoise(targetPos, enemy);
}

}  // namespace game
