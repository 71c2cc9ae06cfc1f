#pragma once
#include "game/core/sound/audio_places.h"
#include "game/enemies/modules/timed_cone_attack.h"

namespace engine {
class NavigationAgent;
class ParticleSystem;
}  // namespace engine

namespace game {

struct WalkingBossAttackModFSMData : TimedConeAttackModData {
    float Damage = 1.5f;           // of one projectile
    float ProjectileSpeed = 9;     // metres a second
    float MinShootRange = 3;       // metres; nearer, he backs off
    float StayAttackRange = 0.6f;  // part of the distance that he sees; farther, he comes nearer
    float SpreadingArc = 20;       // degrees, from edge to edge
    float ForwardSpeed = 3;        // metres a second
    float BackSpeed = 5;           // metres a second
    float ForgetTargetTime = 1;    // seconds that he goes on when he no longer sees his target
    // The names of their columns begin with it; without one the values stay as they are.
    std::string weapon;
    void Read(const TuningRow& row) override;
};

// Shoots, and keeps his distance meanwhile. What he shoots, the kinds say.
class WalkingBossAttackModFSM : public TimedConeAttackModFsm {
public:
    AudioPlace audioPlace = AudioPlace::Shoot_Enemy;
    Ref<ParticleSystem> shootVfx;  // at the muzzle
    Ref<SceneObject> aimPoint;     // where the shots come from
    bool keepsDistance = true;     // else only his master moves him
    std::string weapon;            // as the tables call it, for those who have their numbers there

    std::shared_ptr<DataProvider> MakeRecord() const override;
    void Setup(IDataProvider& data) override;
    void Interrupt() override;
    virtual bool HasStoredTarget() const { return rememberTargetTime_ > 0; }

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override { ActivateMoving(false); }

protected:
    void Attack() override;
    virtual void LaunchProjectile(Vec3 start, Vec3 direction) = 0;
    virtual bool CanWalk() const { return true; }
    virtual bool ThrowsOverWalls() const { return false; }
    virtual void StopFire();  // what goes on between two shots
    void TakeNumbers(const WalkingBossAttackModFSMData& data);
    void Flash(SceneObject& muzzle) const;
    Vec3 SpreadDirection() const;
    const WalkingBossAttackModFSMData& Numbers() const { return data_; }

private:
    void Walk();
    float ChooseWay(float distance);  // metres towards his target, or back; 0: he stands
    void ActivateMoving(bool active);

    WalkingBossAttackModFSMData data_;
    Ref<NavigationAgent> agent_;
    float rememberTargetTime_ = 0;  // seconds
    float staysNear_ = 0;           // seconds, after he has come round a corner
};

// Those whose projectiles are bullets.
class BulletBossAttackModFSM : public WalkingBossAttackModFSM {
public:
    const Template* bulletPrefab = nullptr;

protected:
    void LaunchProjectile(Vec3 start, Vec3 direction) override;
};

}  // namespace game
