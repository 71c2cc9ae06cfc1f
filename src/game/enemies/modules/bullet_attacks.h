#pragma once
#include "game/enemies/modules/timed_cone_attack.h"

namespace engine {
class ParticleSystem;
}

namespace game {

struct AKAttackModData : TimedConeAttackModData {
    float damage = 1.5f;
    float projectileSpeed = 1.5f;  // metres a second
    float shootingArc = 45;        // degrees to each side
    int bulletsCount = 4;
    float shootInterval = 0.1f;  // seconds between two bullets of a burst
    float minShootRange = 3;     // metres
    void Read(const TuningRow& row) override;
};

// A burst of bullets, one after another from side to side.
class AKAttackModFSM final : public TimedConeAttackModFsm {
public:
    const Template* bulletPrefab = nullptr;
    Ref<ParticleSystem> shootVfx;
    Ref<SceneObject> aimPoint;  // where the bullets come from

    void Setup(IDataProvider& data) override;

protected:
    void Attack() override;
    bool PrefireCheck() const override;

private:
    Routine Burst();

    AKAttackModData data_;
    RoutineHandle burst_;
};

struct ShotgunAttackModData : TimedConeAttackModData {
    float damage = 1.5f;
    float projectileSpeed = 3;
    float shootingArc = 45;
    int bulletsCount = 4;
    float minShootRange = 3;
    void Read(const TuningRow& row) override;
};

// All bullets at once, side by side.
class ShotgunAttackModFSM final : public TimedConeAttackModFsm {
public:
    const Template* bulletPrefab = nullptr;
    Ref<ParticleSystem> shootVfx;

    void Setup(IDataProvider& data) override;

protected:
    void Attack() override;
    bool PrefireCheck() const override;

private:
    ShotgunAttackModData data_;
};

struct InfiniteFireAttackModData : TimedConeAttackModData {
    float damage = 1.5f;
    float projectileSpeed = 3;
    float shootingArc = 45;
    float minShootRange = 3;
    void Read(const TuningRow& row) override;
};

// Bullet after bullet, each somewhere within the arc.
class InfiniteFireAttackModFSM final : public TimedConeAttackModFsm {
public:
    const Template* bulletPrefab = nullptr;
    Ref<ParticleSystem> shootVfx;
    Ref<SceneObject> aimPoint;

    void Setup(IDataProvider& data) override;

protected:
    void Attack() override;
    bool PrefireCheck() const override;

private:
    InfiniteFireAttackModData data_;
};

struct ProjectileAttackModData : TimedConeAttackModData {
    float damage = 0;
    float projectileSpeed = 0;
    float predictionCoefficient = 0;  // how far ahead of a running target he aims: 1 meets it
    void Read(const TuningRow& row) override;
};

// One well aimed shot.
class ProjectileAttackModFSM final : public TimedConeAttackModFsm {
public:
    const Template* projectile = nullptr;
    Ref<SceneObject> shootStart;
    Ref<ParticleSystem> shootEffect;

    void Setup(IDataProvider& data) override;

protected:
    void Attack() override;

private:
    ProjectileAttackModData data_;
};

}  // namespace game
