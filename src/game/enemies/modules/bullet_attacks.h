#pragma once
#include "game/enemies/modules/timed_cone_attack.h"
#include "game/enemies/tuning/tuned.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// Base of attacks with flying bullets, beside BulletBossAttackModFSM. A bullet is wider than a line of sight,
// so an enemy may see a target that he can't hit.
class BulletAttackModFSM : public TimedConeAttackModFsm {
public:
    bool CanReachTarget() const override { return IsShotFree(); }
};

// Numbers of attacks that shoot in many directions.
struct SpreadFireModData : TimedConeAttackModData {
    float damage = 1.5f;
    float projectileSpeed = 3;  // metres a second
    float shootingArc = 45;     // degrees to each side
    float minShootRange = 3;    // metres

protected:
    // Each attack has columns of its own: "AKDamage", "ShotgunDamage".
    void ReadSpread(const TuningRow& row, const std::string& prefix);
};

struct AKAttackModData : SpreadFireModData {
    int bulletsCount = 4;
    float shootInterval = 0.1f;  // seconds between two bullets of a burst
    AKAttackModData() { projectileSpeed = 1.5f; }
    void Read(const TuningRow& row) override;
};

// A burst of bullets, one after another from side to side.
class AKAttackModFSM final : public Tuned<BulletAttackModFSM, AKAttackModData> {
public:
    const Template* bulletPrefab = nullptr;
    Ref<ParticleSystem> shootVfx;
    Ref<SceneObject> aimPoint;  // where the bullets come from

    void Disable() override;

protected:
    void Attack() override;
    bool PrefireCheck() const override;

private:
    Routine Burst();

    RoutineHandle burst_;
};

struct ShotgunAttackModData : SpreadFireModData {
    int bulletsCount = 4;
    void Read(const TuningRow& row) override;
};

// All bullets at once, side by side.
class ShotgunAttackModFSM final : public Tuned<BulletAttackModFSM, ShotgunAttackModData> {
public:
    const Template* bulletPrefab = nullptr;
    Ref<ParticleSystem> shootVfx;

protected:
    void Attack() override;
    bool PrefireCheck() const override;
};

struct InfiniteFireAttackModData : SpreadFireModData {
    void Read(const TuningRow& row) override;
};

// Bullet after bullet, each somewhere within the arc.
class InfiniteFireAttackModFSM final : public Tuned<BulletAttackModFSM, InfiniteFireAttackModData> {
public:
    const Template* bulletPrefab = nullptr;
    Ref<ParticleSystem> shootVfx;
    Ref<SceneObject> aimPoint;

protected:
    void Attack() override;
    bool PrefireCheck() const override;
};

struct ProjectileAttackModData : TimedConeAttackModData {
    float damage = 0;
    float projectileSpeed = 0;
    float predictionCoefficient = 0;  // how far ahead of a running target the enemy aims: 1 hits it
    void Read(const TuningRow& row) override;
};

// One well aimed shot.
class ProjectileAttackModFSM final : public Tuned<BulletAttackModFSM, ProjectileAttackModData> {
public:
    const Template* projectile = nullptr;
    Ref<SceneObject> shootStart;
    Ref<ParticleSystem> shootEffect;

protected:
    void Attack() override;
};

}  // namespace game
