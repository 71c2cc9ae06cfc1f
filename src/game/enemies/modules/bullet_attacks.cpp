#include "game/enemies/modules/bullet_attacks.h"

#include "engine/core/random.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/brain/targeting.h"
#include "game/projectiles/bullets.h"

namespace game {
namespace {

constexpr float kBulletHeight = 1;       // metres, of aimed shots
constexpr float kShoulderHeight = 1.5f;  // metres

void PlayShot(const Ref<ParticleSystem>& effect, AudioPlace sound, Vec3 position) {
    if (effect) effect->Play();
    AudioManager::PlayAtPosition(sound, position);
}

// Enemies whose bullets spread don't fire at a target nearer than `distance`.
bool IsFartherThan(const Targeting& targeting, Vec3 from, float distance) {
    const ITarget* target = targeting.GetTarget();
    return target && TargetExtensions::DistanceTo(*target, from) >= distance;
}

}  // namespace

// --- bursts

void SpreadFireModData::ReadSpread(const TuningRow& row, const std::string& prefix) {
    TimedConeAttackModData::Read(row);
    row.Read(prefix + "Damage", damage);
    row.Read(prefix + "ProjectileSpeed", projectileSpeed);
    row.Read(prefix + "ShootingArc", shootingArc);
    row.Read(prefix + "MinShootRange", minShootRange);
}

void AKAttackModData::Read(const TuningRow& row) {
    ReadSpread(row, "AK");
    row.Read("AKBulletsCount", bulletsCount);
    row.Read("AKShootInterval", shootInterval);
}

bool AKAttackModFSM::PrefireCheck() const {
    const Vec3 hero = HeroPlace();
    return glm::length(hero - Object().Position()) >= data_.minShootRange;
}

void AKAttackModFSM::Disable() {
    TimedConeAttackModFsm::Disable();
    burst_.Stop();
}

void AKAttackModFSM::Attack() {
    if (!burst_.Running()) burst_ = StartRoutine(Burst());
}

Routine AKAttackModFSM::Burst() {
    for (int i = 0; i < data_.bulletsCount; ++i) {
        co_await Pause(data_.shootInterval);
        if (OwnerDied()) co_return;
        PlayShot(shootVfx, AudioPlace::Shoot_Enemy, Object().Position());
        LaunchBullet(*bulletPrefab, aimPoint->Position(),
                     FanDirection(i, data_.bulletsCount, data_.shootingArc), data_.damage,
                     data_.projectileSpeed);
    }
}

// --- volleys

void ShotgunAttackModData::Read(const TuningRow& row) {
    ReadSpread(row, "Shotgun");
    row.Read("ShotgunBulletsCount", bulletsCount);
}

bool ShotgunAttackModFSM::PrefireCheck() const {
    return IsFartherThan(*targeting_, Object().Position(), data_.minShootRange);
}

void ShotgunAttackModFSM::Attack() {
    PlayShot(shootVfx, AudioPlace::Boss_Shotgun, Object().Position());
    // The bullets start inside the enemy's body, and stay hidden until they reach the muzzle.
    const Vec3 muzzle = shootVfx ? shootVfx->Object().Position() : Object().Position();
    const float unseen = glm::length(ToXZ(muzzle - Object().Position())) / data_.projectileSpeed;
    for (int i = 0; i < data_.bulletsCount; ++i)
        LaunchBullet(*bulletPrefab, Object().Position() + kUp * kShoulderHeight,
                     FanDirection(i, data_.bulletsCount, data_.shootingArc), data_.damage,
                     data_.projectileSpeed)
            .HideFor(unseen);
}

// --- endless fire

void InfiniteFireAttackModData::Read(const TuningRow& row) { ReadSpread(row, "InfiniteFire"); }

bool InfiniteFireAttackModFSM::PrefireCheck() const {
    return IsFartherThan(*targeting_, Object().Position(), data_.minShootRange);
}

void InfiniteFireAttackModFSM::Attack() {
    PlayShot(shootVfx, AudioPlace::Shoot_Enemy, Object().Position());
    const float side = Random::Range(-data_.shootingArc, data_.shootingArc);
    LaunchBullet(*bulletPrefab, aimPoint->Position(), Yaw(side) * Object().Forward(), data_.damage,
                 data_.projectileSpeed);
}

// --- one aimed shot

void ProjectileAttackModData::Read(const TuningRow& row) {
    TimedConeAttackModData::Read(row);
    row.Read("ProjectileDamage", damage);
    row.Read("ProjectileSpeed", projectileSpeed);
    row.Read("ProjectilePredictionCoefficient", predictionCoefficient);
}

void ProjectileAttackModFSM::Attack() {
    constexpr float kVolume = 0.8f;
    const ITarget* target = targeting_->GetTarget();
    if (!target || data_.projectileSpeed <= 0) return;
    AudioManager::PlayWithVolume(AudioPlace::Enemy_Sniper, Object().Position(), kVolume);
    if (shootEffect) shootEffect->Play();
    const Vec3 from = SetY(shootStart->Position(), kBulletHeight);
    const float flight = TargetExtensions::DistanceTo(*target, from) / data_.projectileSpeed;
    const Vec3 aim = target->Position() + target->Velocity() * (flight * data_.predictionCoefficient);
    LaunchBullet(*projectile, from, Normalized(SetY(aim - from, 0)), data_.damage, data_.projectileSpeed);
}

}  // namespace game
