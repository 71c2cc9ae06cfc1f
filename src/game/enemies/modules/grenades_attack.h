#pragma once
#include "game/enemies/modules/timed_cone_attack.h"
#include "game/enemies/tuning/tuned.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class GrenadeBase;

// Base of attacks in which the enemy throws what he holds in his hand, or fires a mortar. The animation calls
// Throw when the hand opens or the shot goes off.
class GrenadesAttackModBase : public TimedConeAttackModFsm {
public:
    const Template* grenadePrefab = nullptr;  // with a GrenadeBase
    Ref<SceneObject> spawnPoint;              // the hand, or the muzzle of a mortar
    float grenadeGroundOffset = 0.1f;         // metres below the target's feet at which the enemy aims

    void Act(float delta) override;
    void Interrupt() override;
    virtual void Throw();

    void OnStarted() override;
    void OnFrame() override;

protected:
    virtual float Damage() const = 0;
    virtual float GrenadeSpeed() const = 0;
    virtual float BetweenShootsDelay() const = 0;
    virtual GrenadeBase& SpawnGrenade(const Template& prefab, SceneObject& hand);
    void Attack() override {}  // the animation calls Throw instead
    void LaunchGrenade(GrenadeBase& grenade, Vec3 start, Vec3 target, float damage, float speed) const;
    void FillHand();  // does nothing when the hand is full, or the enemy is dead

    Ref<GrenadeBase> curGrenade_;
    Vec3 lastTargetPosition_{0};

private:
    float startAnimatorSpeed_ = 1;
    bool animationSet_ = false;
    float handEmpty_ = 0;  // seconds for which the hand has been empty
};

struct GrenadesAttackModData : TimedConeAttackModData {
    float Damage = 3;
    float GrenadeSpeed = 3;  // metres a second
    void Read(const TuningRow& row) override;
};

// Throws grenades.
class GrenadesAttackModFSM : public Tuned<GrenadesAttackModBase, GrenadesAttackModData> {
public:
    void Enable() override;
    void Disable() override;
    void OnFrame() override;

protected:
    float Damage() const override { return data_.Damage; }
    float GrenadeSpeed() const override { return data_.GrenadeSpeed; }
    float BetweenShootsDelay() const override { return data_.betweenShotsDelay; }
    GrenadeBase& SpawnGrenade(const Template& prefab, SceneObject& hand) override;

private:
    Vec3 startScale_{1};  // scale of the full-grown grenade
};

}  // namespace game
