#include "game/weapons/companions/player_drone.h"

#include "engine/core/time.h"
#include "engine/physics/physics.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/hero_place.h"
#include "game/core/play/level_exit.h"
#include "game/core/play/noise_silencer.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/breakables_util.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/visuals/reach_rings.h"

namespace game {

void PlayerDrone::OnStarted() {
    returnRange = std::max(returnRange, 1.0f);
    Object().SetPosition(HeroPlace() + kUp * TargetYOffset);

    Gameplay::EventContractStarted.Add<&PlayerDrone::EnableAttack>(this);
    Gameplay::EventResumed.Add<&PlayerDrone::EnableAttack>(this);
    Gameplay::EventStopped.Add<&PlayerDrone::DisableAttack>(this);
    Gameplay::EventFinished.Add<&PlayerDrone::DisableAttack>(this);
    Gameplay::EventLost.Add<&PlayerDrone::OnLevelEnded>(this);
    PlayerStatsHandler::instance->EventDeath.Add<&PlayerDrone::DisableAttack>(this);
    PlayerStatsHandler::instance->EventRevive.Add<&PlayerDrone::EnableAttack>(this);
    if (AttackerModule::instance)
        AttackerModule::instance->EventWeaponChanged.Add<&PlayerDrone::OnWeaponChanged>(this);
    LevelExit::EventPlayerEnterStarted.Add<&PlayerDrone::OnLevelEnded>(this);

    SetDroneAttackRange(maxAttackRange);
}

void PlayerDrone::SetDroneAttackRange(float range) {
    maxAttackRange = range;
    if (radius) radius->SetRadius(range);
}

void PlayerDrone::OnWeaponChanged(WeaponGameplayController* weapon) {
    if (!weapon || weapon->attacker.attackElement->AdditionalWeaponObject() != &Object()) Destroy(Object());
}

void PlayerDrone::OnLevelEnded() {
    DisableAttack();
    if (radius) radius->SetRadius(0);
}

// --- flight

void PlayerDrone::OnFrame() {
    if (target_ && canAttack_ && Gameplay::going) {
        if (!isAttacking_) StartRoutine(AttackRoutine());
    } else {
        IdleMove();
        RefreshTarget();
    }
    if (!radius) return;
    radius->Object().SetPosition(SetY(Object().Position(), WeaponCircleYOffset));
    radius->Object().SetActive(!PlayerStatsHandler::instance->Dead());
}

Vec3 PlayerDrone::OrbitPoint() const {
    const float angle = static_cast<float>(std::fmod(Time::Now() * orbitSpeed, 2 * kPi));
    const Vec3 center = HeroPlace() + kUp * yNormalOffset;
    const Vec3 out = Vec3(std::sin(angle), 0, std::cos(angle)) * movingRange;
    RayHit wall;
    return Physics::Current().Raycast(center, out, wall, movingRange, masks::kWallsAndGlass) ? wall.point
                                                                                             : center + out;
}

void PlayerDrone::IdleMove() {
    const Vec3 goal = OrbitPoint();
    MoveTo(goal, Lerp(normalSpeed, returnSpeed, glm::distance(goal, Object().Position())));
}

void PlayerDrone::MoveTo(Vec3 goal, float speed) {
    const Vec3 place = Object().Position(), way = goal - place;
    const float part = Clamp01(Time::Delta() * speed);
    const float height =
        HeroPlace().y + Lerp(yNormalOffset, yMaxOffset, glm::dot(way, way) / (returnRange * returnRange));
    Object().SetPosition(Lerp(place, SetY(goal, height), part));
    if (drone && glm::length(ToXZ(way)) > 0.01f) drone->LookAt(goal);
}

// --- whom it attacks

// The ray begins at the enemy: one that began at the drone would miss the wall that the drone is flying over.
bool PlayerDrone::Sees(const EnemyFSM& enemy) const {
    const Vec3 bone = enemy.HitBone().Position(), way = Object().Position() - bone;
    return !Physics::Current().Raycast(bone, way, glm::length(way), masks::kWalls);
}

void PlayerDrone::RefreshTarget() {
    if (!canAttack_ || (target_ && !target_->Died() && target_->IsTargetable())) return;
    const Vec3 fromHero = Object().Position() - SetY(HeroPlace(), yNormalOffset);
    if (glm::length(fromHero) > returnRange || EnemyCollection::instance->GetEnemiesLeft() <= 0) return;
    target_ = FindTarget();
    if (target_) target_->EventDeath().AddOnce<&PlayerDrone::OnKillTarget>(this);
}

EnemyFSM* PlayerDrone::FindTarget() const {
    EnemyCollection& enemies = *EnemyCollection::instance;
    const auto inReach = [&](const EnemyFSM* enemy, Vec3 from) {
        return enemy && Sees(*enemy) &&
               glm::distance(SetY(enemy->HitBone().Position(), TargetYOffset), from) <= maxAttackRange;
    };
    bool walledIn = false;
    EnemyFSM* near = enemies.GetNearestWithoutOcclusion(Object().Position(), walledIn);
    if (inReach(near, Object().Position())) return near;
    const LayerMask before = std::exchange(enemies.blockedMask, masks::kWalls);
    near = enemies.GetNearest(HeroPlace());
    enemies.blockedMask = before;
    return inReach(near, HeroPlace()) ? near : nullptr;
}

// --- the attack

Routine PlayerDrone::AttackRoutine() {
    isAttacking_ = true;
    float countdown = beforeAttackDelay;
    while (target_ && canAttack_) {
        EnemyFSM& target = *target_;
        if (target.Died() || (target.InSmoke() && !target.IsTargetable())) {
            OnKillTarget(nullptr, &target, 0, kZero);
            co_return;
        }
        // Nothing hurts a boss behind his shield.
        if (!Sees(target) || !target.GetDamageable().Enabled()) break;
        const Vec3 bone = target.HitBone().Position(), way = bone - Object().Position();
        const bool shoots = countdown <= 0 && CanShoot(target, way);
        if (!shoots || glm::dot(way, way) >= attackDistance) MoveTo(bone, attackSpeed);
        if (shoots) {
            ShowShot(target);
            co_await NextTick();
            countdown = betweenAttackDelay;
            const Ref<EnemyFSM> shotAt = target_;
            const bool atBoss = shotAt && shotAt->IsBoss();
            if (shotAt) Hit(*shotAt);
            if (atBoss) {
                co_await PauseAfterBoss(shotAt);
                co_return;
            }
        }
        countdown -= Time::Delta();
        co_await NextTick();
    }
    Forget();
}

Routine PlayerDrone::PauseAfterBoss(Ref<EnemyFSM> boss) {
    co_await Seconds(1);
    if ((!boss || boss->Died()) && radius) radius->SetRadius(0);
    Forget();
}

bool PlayerDrone::CanShoot(const EnemyFSM& target, Vec3 way) const {
    return glm::length(way) <= maxAttackRange && target.IsTargetable() &&
           target.GetDamageable().CanBeHit(HitType::Instant, -Normalized(way));
}

void PlayerDrone::ShowShot(const EnemyFSM& target) {
    AudioManager::PlayAtPosition(audio, Object().Position());
    if (psShoot) psShoot->Play();
    if (!psHit) return;
    psHit->Object().SetPosition(SetY(target.HitBone().Position(), TargetYOffset));
    psHit->Play();
}

void PlayerDrone::BreakGlass(Vec3 point) const {
    constexpr LayerMask kGlass = MaskOf(layers::kGlass);
    const Vec3 way = point - Object().Position();
    BreakablesUtil::RayBreak(Object().Position(), way, glm::length(way), kGlass, BreakSource::FromShooting,
                             1);
    BreakablesUtil::AoeBreak(point, 1, kGlass, BreakSource::FromShooting, 1);
}

void PlayerDrone::Hit(EnemyFSM& target) {
    const Vec3 bone = target.HitBone().Position();
    BreakGlass(SetY(bone, 0));
    EnemyCollection::instance->RaisePrehitEvent(target);
    target.GetHit(HitType::Instant, this, damage,
                  Normalized(SetY(bone, TargetYOffset) - Object().Position()) * killImpulse);
    if (!NoiseSilencer::silentKilling) NoiseTransmitter::RaiseNoise(bone, &target);
}

void PlayerDrone::OnKillTarget(Component*, IHittable* target, float, Vec3) {
    if (!target_ || target_.Get() != target || (forgetting_ && !forgetting_->Fired())) return;
    forgetting_ = SingletonTimer::AddTimer<&PlayerDrone::Forget>(afterAttackDelay, this);
}

void PlayerDrone::Forget() {
    if (target_) target_->EventDeath().Remove<&PlayerDrone::OnKillTarget>(this);
    target_ = nullptr;
    isAttacking_ = false;
}

}  // namespace game
