#include "game/enemies/bosses/robot_attacks.h"

#include "engine/physics/collider.h"
#include "engine/physics/collision.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/play/gameplay.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/breakable.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/body/area_drawings.h"
#include "game/enemies/bosses/robot_boss.h"
#include "game/enemies/brain/targeting.h"
#include "game/projectiles/grenades.h"

namespace game {

// --- what all robots' attacks share

void RobotAttackFSM::OnCreated() {
    BulletBossAttackModFSM::OnCreated();
    robotAnimation_ = GetComponent<RobotAnimation>();
}

void RobotAttackFSM::Attack() {
    if (isAttacking_ || !PrefireCheck()) return;
    isAttacking_ = true;
    currentTarget_ = targeting_->GetTarget();
    Begin();
}

void RobotAttackFSM::Interrupt() {
    BulletBossAttackModFSM::Interrupt();
    volley_.Stop();
    isAttacking_ = false;
}

// A robot that is stunned or destroyed does not finish its volley.
void RobotAttackFSM::Disable() {
    Interrupt();
    BulletBossAttackModFSM::Disable();
}

bool RobotAttackFSM::CanGoOn() const {
    return Gameplay::going && HasStoredTarget() && currentTarget_ && !OwnerDied();
}

SceneObject& RobotAttackFSM::NextHand() {
    const bool other = currentWeapon_++ % 2 != 0;
    return other && aimPoint2 ? *aimPoint2 : *aimPoint;
}

void RobotAttackFSM::ShootFrom(SceneObject& hand, Vec3 direction) {
    Flash(hand);
    LaunchProjectile(hand.Position(), direction);
}

Vec3 RobotAttackFSM::ToHitBone(Vec3 from) const {
    return Normalized(currentTarget_->HitBone().Position() - from);
}

// --- grenades

void RedGrenadeBossAttackFSM::Begin() {
    const bool far = glm::distance(currentTarget_->Position(), Object().Position()) > explodeDistance;
    StartVolley(far ? Volley() : Explode());
}

Routine RedGrenadeBossAttackFSM::Volley() {
    for (int i = 0; i < shootCount && CanGoOn(); ++i) {
        ShootFrom(NextHand(), SpreadDirection());
        co_await Pause(Numbers().betweenShotsDelay);
    }
    isAttacking_ = false;
}

void RedGrenadeBossAttackFSM::LaunchProjectile(Vec3 start, Vec3) {
    if (!CanGoOn()) return;
    AudioManager::PlayAtPosition(audioPlace, Object().Position());
    Instantiate(*grenadeProjectile, nullptr, {start})
        .GetComponent<GrenadeProjectile>()
        ->LaunchWithDamage(&Object(), {currentTarget_->Position(), start, &Object()}, Numbers().Damage,
                           Numbers().ProjectileSpeed, targeting_->TargetsRoleMask);
}

Routine RedGrenadeBossAttackFSM::Explode() {
    constexpr float kEffectSeconds = 3;
    isExploding_ = true;
    if (fxCircle) fxCircle->Play();
    robotAnimation_->ResetAttackAnimation();
    robotAnimation_->ExplodeAnimation();
    AudioManager::PlayAtPosition(AudioPlace::Snow_Ball, Object().Position());
    co_await Seconds(explodeStartDelay);
    const Vec3 place = Object().Position();
    if (explodeParticles) {
        SceneObject& blast = Instantiate(*explodeParticles, nullptr, {place});
        blast.SetLocalScale(explodeDistance);
        Destroy(blast, kEffectSeconds);
    }
    AudioManager::PlayAtPosition(AudioPlace::Explosion, place);
    // The explosion hits every target, however far away.
    for (ITarget* target : UnitsManager::instance->GetAllTargets(targeting_->TargetsRoleMask))
        target->GetHit(HitType::UnreflectableDirect, this, Numbers().Damage,
                       Normalized(place - target->Position()));
    isAttacking_ = isExploding_ = false;
}

void RedGrenadeBossAttackFSM::Interrupt() {
    RobotAttackFSM::Interrupt();
    isExploding_ = false;
    if (fxCircle) fxCircle->Stop();
}

// --- shotguns and a dash

void RobotShotgunBossAttack::Begin() {
    const bool near = glm::distance(currentTarget_->Position(), Object().Position()) < dashMinDistance;
    StartVolley(near ? Shoot() : Dash());
}

Routine RobotShotgunBossAttack::Shoot() {
    for (int round = 0; round < shootCount && CanGoOn(); ++round) {
        SceneObject& hand = NextHand();
        AudioManager::PlayAtPosition(audioPlace, Object().Position());
        Flash(hand);
        const Vec3 straight = ToHitBone(hand.Position());
        for (int i = 0; i < shootBullets; ++i) {
            const float along =
                shootBullets > 1 ? static_cast<float>(i) / static_cast<float>(shootBullets - 1) : 0.5f;
            LaunchProjectile(hand.Position(), Yaw((along - 0.5f) * shootArc) * straight);
        }
        co_await Pause(Numbers().betweenShotsDelay);
    }
    robotAnimation_->ResetAttackAnimation();
    co_await Pause(Numbers().fireDelay);
    isAttacking_ = false;
}

Routine RobotShotgunBossAttack::Dash() {
    isJumping_ = true;
    const Vec3 landing = currentTarget_->Position();
    if (spriteAreaVisualisation) {
        spriteAreaVisualisation->SetEnabled(true);
        spriteAreaVisualisation->SetWidth(2 * dashHitRadius);
        spriteAreaVisualisation->Show(Object().Position(), landing, dashDelay);
    }
    AudioManager::PlayAtPosition(AudioPlace::Throw, Object().Position());
    robotAnimation_->ResetAttackAnimation();
    robotAnimation_->DashAnimation();
    co_await Seconds(dashDelay);

    AudioManager::PlayAtPosition(AudioPlace::RPG_Start, Object().Position());
    tween::Kill(&Object());
    tween::Move(Object(), landing, dashTime)
        .OnUpdate(this, [this, hasHit = false]() mutable { HitOnTheWay(hasHit); })
        .OnComplete(this, [this] { HideArea(); });
    co_await Seconds(std::max(Numbers().betweenShotsDelay, dashTime));
    isJumping_ = isAttacking_ = false;
}

void RobotShotgunBossAttack::HitOnTheWay(bool& hasHit) {
    if (hasHit || !currentTarget_ || OwnerDied()) return;
    const Vec3 way = currentTarget_->Position() - Object().Position();
    if (glm::length(way) >= dashHitRadius) return;
    hasHit = true;
    currentTarget_->GetHit(HitType::Melee, this, Numbers().Damage, way);
}

void RobotShotgunBossAttack::OnCollisionEnter(const Collision& collision) {
    if (!isJumping_ || collision.collider.Object().Layer() != layers::kGlass) return;
    SceneObject& pane = collision.collider.Object();
    if (Breakable* breakable = pane.GetComponent<Breakable>())
        breakable->Break(Object().Position(), Normalized(pane.Position() - Object().Position()) * 2.0f);
}

void RobotShotgunBossAttack::HideArea() {
    if (spriteAreaVisualisation) spriteAreaVisualisation->SetEnabled(false);
}

void RobotShotgunBossAttack::Interrupt() {
    RobotAttackFSM::Interrupt();
    if (std::exchange(isJumping_, false)) tween::Kill(&Object());
    HideArea();
}

// --- both hands

Routine RobotTwoHandsAttackFSM::Shoot() {
    for (int i = 0; i < shootCount && CanGoOn(); ++i) {
        SceneObject& hand = NextHand();
        AudioManager::PlayAtPosition(audioPlace, Object().Position());
        ShootFrom(hand, ToHitBone(hand.Position()));
        co_await Pause(Numbers().betweenShotsDelay);
    }
    robotAnimation_->ResetAttackAnimation();
    co_await Pause(Numbers().fireDelay);
    isAttacking_ = false;
}

// --- miniguns

void RobotTwoMiniGunsAttackFSM::Attack() {
    if (!audioEmitter_ || !audioEmitter_->IsPlaying())
        audioEmitter_ = AudioManager::PlayAtPosition(audioPlace, Object().Position(), true);
    ShootFrom(NextHand(), SpreadDirection());
}

void RobotTwoMiniGunsAttackFSM::StopFire() {
    RobotAttackFSM::StopFire();
    AudioManager::Stop(std::exchange(audioEmitter_, nullptr));
}

void RobotTwoMiniGunsAttackFSM::Interrupt() {
    RobotAttackFSM::Interrupt();
    StopFire();
}

void RobotTwoMiniGunsAttackFSM::OnDisabled() {
    RobotAttackFSM::OnDisabled();
    StopFire();
}

}  // namespace game
