#include "game/modes/sniper/sniper_shooter.h"

#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/base/game_speed.h"
#include "game/base/timer_service.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/breakable.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/modes/sniper/bullet_way.h"
#include "game/modes/sniper/sniper_balance.h"
#include "game/modes/sniper/sniper_camera.h"
#include "game/modes/sniper/sniper_controls.h"

namespace game {
namespace {
// Seconds until the scope is left after the last round, and after the finger was lifted: a little less than
// the full times, so that the view changes slightly before the player expects it.
constexpr float kEmptyDelay = SniperBalance::ShootCooldown * 0.9f;
constexpr float kLeaveDelay = SniperBalance::ThirdPersonTime * 0.9f;
constexpr float kImpactTime = 2;  // seconds
constexpr LayerMask kSolid = masks::kWallsAndGlass | MaskOf(layers::kDefault);
}  // namespace

void SniperShooter::OnEnabled() {
    SingletonMono::OnEnabled();
    SniperControls::EventPressed.AddOnce<&SniperShooter::OnPressed>(this);
    SniperControls::EventReleased.AddOnce<&SniperShooter::OnReleased>(this);
    SniperControls::EventSnipingButtonPressed.AddOnce<&SniperShooter::EnterScope>(this);
    EventAllTargetsKilled.AddOnce<&SniperShooter::Disable>(this);
    SniperModeEnemyFSM::attackInterval.SetValue(SniperBalance::EnemyAttackInterval);
}

void SniperShooter::OnStarted() {
    PlayerStatsHandler::instance->EventDeath.Add<&SniperShooter::Disable>(this);
    PlayerStatsHandler::instance->EventRevive.Add<&SniperShooter::ResetSniper>(this);
}

// --- the fight

void SniperShooter::Build(Targets targets) {
    targetsToKill_ = std::move(targets);
    SetAmmo(SniperBalance::MaxAmmo);
    SetGameplayActive(true);
}

bool SniperShooter::AnyAlive(const Targets& targets) {
    return std::any_of(targets.begin(), targets.end(),
                       [](const Ref<EnemyFSM>& target) { return target && !target->Died(); });
}

void SniperShooter::SetGameplayActive(bool active) {
    isGameplayActive_ = active;
    SniperModeEnemyFSM::gameplayActive.SetValue(active);
}

void SniperShooter::SetAmmo(int rounds) {
    ammo_ = rounds;
    EventAmmoChanged(rounds);
}

void SniperShooter::Disable() {
    SetGameplayActive(false);
    isTargeting_ = false;
}

void SniperShooter::ResetSniper() {
    Disable();
    isReleased_ = false;
    shootTimer_ = aimingTimer_ = 0;
    SetAmmo(SniperBalance::MaxAmmo);
}

// --- the scope

void SniperShooter::EnterScope() {
    if (isTargeting_ || reloading_) return;
    isTargeting_ = true;
    isReleased_ = false;
    aimingTimer_ = 0;
    EventSnipingEntered();
}

void SniperShooter::LeaveScope() {
    isTargeting_ = false;
    EventSnipingExited();
}

void SniperShooter::OnReleased() {
    if (!isTargeting_) return;
    isReleased_ = true;
    aimingTimer_ = 0;
    if (GameSpeed::IsPaused()) shootTimer_ = 0;  // the player lifted the finger to press pause, not to shoot
    if (!reloading_ && shootTimer_ > SniperBalance::ShootCooldown) Shoot();
}

void SniperShooter::OnFrame() {
    if (!isTargeting_) return;
    shootTimer_ += Time::Delta();
    if (isReleased_) aimingTimer_ += Time::Delta();
    if (shootTimer_ > kEmptyDelay && ammo_ <= 0) {
        LeaveScope();
        Reload();
    } else if (aimingTimer_ > kLeaveDelay) {
        LeaveScope();
    }
}

// --- the shot

void SniperShooter::Shoot() {
    shootTimer_ = 0;
    SetAmmo(ammo_ - 1);
    for (const Ref<EnemyFSM>& target : targetsToKill_)
        if (target && !target->Died()) target->Alert(HeroPlace());

    const Vec3 from = SniperCamera::GetPosition(), way = SniperCamera::GetDirection();
    RayHit wall;
    const bool walled = FindObstacle(from, way, wall, Physics::kFar, masks::kWalls);
    const float reach = walled ? wall.distance : Physics::kFar;
    HitThings(from, way, reach);
    const bool headshot = HitTarget(from, way, reach);
    AudioManager::PlayAtPosition(AudioPlace::Sniper_Supressor, Object().Position());
    EventShot(headshot);
}

void SniperShooter::HitThings(Vec3 from, Vec3 way, float reach) {
    constexpr float kWallItself = 0.01f;  // metres, so that the ray ends inside the wall
    RayHit hit;
    if (!FindObstacle(from, way, hit, reach + kWallItself, kSolid)) return;
    PlayImpact(hit.point, hit.normal);
    if (auto* hittable = hit.collider->GetComponent<IHittable>())
        hittable->GetHit(HitType::Instant, PlayerTargetUnit::instance.Get(), SniperBalance::Damage, way);
    if (auto* breakable = hit.collider ? hit.collider->GetComponent<Breakable>() : nullptr)
        breakable->Break(breakable->Object().Position(), way);
}

bool SniperShooter::HitTarget(Vec3 from, Vec3 way, float reach) {
    const SceneObject& hero = PlayerTargetUnit::instance->Object();
    for (const RayHit& hit : Physics::Current().RaycastAll(from, way, reach, MaskOf(layers::kLivingBodies))) {
        const SceneObject& struck = hit.collider->Object();
        if (&struck == &hero) continue;  // the camera is behind the hero, so the ray may pass through him
        // Only a hit on the target's own head is a headshot, not one on the head of a corpse before him.
        const auto heads = Physics::Current().RaycastAll(from, way, reach, MaskOf(layers::kSniperHeads));
        const bool headshot = std::any_of(heads.begin(), heads.end(), [&](const RayHit& head) {
            return head.collider->Object().IsBelow(struck);
        });
        const float damage = headshot ? SniperBalance::HeadshotDamage : SniperBalance::Damage;
        if (auto* unit = hit.collider->GetComponent<IHittable>())
            unit->GetHit(HitType::Instant, PlayerTargetUnit::instance.Get(), damage, way);
        return headshot;
    }
    return false;
}

void SniperShooter::PlayImpact(Vec3 point, Vec3 normal) {
    if (!gunEffectPrefab) return;
    SceneObject& impact = Instantiate(*gunEffectPrefab, nullptr, {point, LookRotation(normal)});
    if (auto* sparks = impact.GetComponentInChildren<ParticleSystem>()) sparks->Play();
    Destroy(impact, kImpactTime);
}

void SniperShooter::Reload() {
    if (!AnyAlive(targetsToKill_)) return;
    reloading_ = true;
    EventReloadStarted(SniperBalance::ReloadTime);
    AudioManager::PlayAtPosition(AudioPlace::Reload_Ammo, Object().Position());
    SingletonTimer::AddTimer(SniperBalance::ReloadTime, this, [this] {
        reloading_ = false;
        SetAmmo(SniperBalance::MaxAmmo);
    });
}

}  // namespace game
