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
    float MinShootRange = 3;       // metres; the boss steps back from a nearer target
    float StayAttackRange = 0.6f;  // fraction of the distance that the boss sees; he follows a farther target
    float SpreadingArc = 20;       // degrees, from edge to edge
    float ForwardSpeed = 3;        // metres a second
    float BackSpeed = 5;           // metres a second
    float ForgetTargetTime = 1;    // seconds that the boss goes on without seeing his target
    // The names of the weapon's columns begin with this word. When it is empty, the values stay as they are.
    std::string weapon;
    void Read(const TuningRow& row) override;
};

// Base of attacks of bosses who keep their distance while they shoot. The subclasses define the projectile.
class WalkingBossAttackModFSM : public TimedConeAttackModFsm {
public:
    AudioPlace audioPlace = AudioPlace::Shoot_Enemy;
    Ref<ParticleSystem> shootVfx;  // at the muzzle
    Ref<SceneObject> aimPoint;     // where the shots come from
    bool keepsDistance = true;     // false: only the boss's master moves him
    std::string weapon;            // the weapon's name in the tuning tables, if its numbers stand there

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
    virtual void StopFire();  // ends effects that go on between two shots
    void TakeNumbers(const WalkingBossAttackModFSMData& data);
    void Flash(SceneObject& muzzle) const;
    Vec3 SpreadDirection() const;
    const WalkingBossAttackModFSMData& Numbers() const { return data_; }

private:
    void Walk();
    float ChooseWay(float distance);  // metres towards the target, or away when negative; 0: the boss stands
    void ActivateMoving(bool active);

    WalkingBossAttackModFSMData data_;
    Ref<NavigationAgent> agent_;
    float rememberTargetTime_ = 0;  // seconds until the boss forgets a target he no longer sees
    float staysNear_ = 0;           // seconds that the boss still stays near after he came round a corner
};

// A WalkingBossAttackModFSM whose projectiles are bullets.
class BulletBossAttackModFSM : public WalkingBossAttackModFSM {
public:
    const Template* bulletPrefab = nullptr;

protected:
    void LaunchProjectile(Vec3 start, Vec3 direction) override;
};

}  // namespace game
