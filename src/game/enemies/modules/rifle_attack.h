#pragma once
#include "engine/physics/layers.h"
#include "game/enemies/modules/timed_cone_attack.h"
#include "game/enemies/tuning/tuned.h"

namespace engine {
class LineRenderer;
class ParticleSystem;
}  // namespace engine

namespace game {

struct RifleAttackModData : TimedConeAttackModData {
    float damage = 1;
    float killImpulse = 5;  // the push, in metres a second
    void Read(const TuningRow& row) override;
};

// A shot that hits at once and leaves a trace of light.
class RifleAttackModFSM : public Tuned<TimedConeAttackModFsm, RifleAttackModData> {
public:
    Ref<ParticleSystem> shootEffect;  // at the muzzle
    Ref<LineRenderer> trace;          // the trace, from the muzzle on, in world space
    LayerMask traceMask = masks::kWallsAndGlass;
    LayerMask glassMask = masks::kWallsAndGlass;

    void Disable() override;

protected:
    void Attack() override;

private:
    void ShowTrace(Vec3 direction);
    void BreakGlass(Vec3 direction) const;
};

struct RifleShieldAttackModData : RifleAttackModData {};

// The enemy shoots past a shield that he holds before him, and turns slowly with it.
class RifleShieldAttackModFSM final : public RifleAttackModFSM {
public:
    Ref<SceneObject> shield;
    Vec3 shieldPosShoot{0}, shieldRotShoot{0};  // the shield's local pose while the enemy shoots

    std::shared_ptr<DataProvider> MakeRecord() const override {
        return std::make_shared<RifleShieldAttackModData>();
    }
    void Interrupt() override;
    void OnStarted() override;

protected:
    void Init() override;
    void SpecificLookAt() override;

private:
    void MoveShield(Vec3 position, Vec3 euler);

    Vec3 shieldPosIdle_{0}, shieldRotIdle_{0};
};

}  // namespace game
