#pragma once
#include <vector>

#include "engine/core/event.h"
#include "game/enemies/bosses/walking_boss_attack.h"

namespace engine {
class Animator;
}

namespace game {

class AudioEmitter;
class IHittable;

// The barrels of a minigun: they take a while to turn fast, and to stop.
class MiniBossBarraels final : public Component {
public:
    float maxSpeed = 900;    // degrees a second
    float speedStep = 1800;  // degrees a second, each second

    void SpeedUp() { acceleration_ = speedStep; }
    void SlowDown() { acceleration_ = -speedStep; }
    // Lets `aimTransform` tremble, the more the faster the barrels turn. To be called each tick.
    void ShakeOffset();

    Ref<SceneObject> aimTransform;                           // may be null
    float barrelShakeOffset = 0.05f, barrelShakeSpeed = 12;  // metres, and half-waves a second

    void OnCreated() override;

    void OnFrame() override;

private:
    float speed_ = 0;
    float acceleration_ = 0;
    float aimHeight_ = 0;  // of aimTransform at rest
};

struct MiniBossFireAttackModFSMData final : WalkingBossAttackModFSMData {
    MiniBossFireAttackModFSMData() { weapon = "MiniBossFire"; }
};

class MiniBossFireAttackModFSM final : public BulletBossAttackModFSM {
public:
    Ref<MiniBossBarraels> barrelRotator;

    std::shared_ptr<DataProvider> MakeRecord() const override {
        return std::make_shared<MiniBossFireAttackModFSMData>();
    }
    void Interrupt() override;
    void OnDisabled() override;

protected:
    void Attack() override;
    void StopFire() override;

private:
    Ref<AudioEmitter> audioEmitter_;  // the sound of the fire, as long as it lasts
};

// The case that the mini boss carries. When he dies it slides to a free spot on the floor and opens.
class MiniBossRewrard final : public Component {
public:
    static inline Event<Vec3> EventCaseDropped;  // the case has opened at this place

    // Set by templates; all are somewhere below this object.
    Ref<SceneObject> movingObj;   // the case itself, which slides to its place
    Ref<SceneObject> lid;         // the case's lid
    Ref<SceneObject> glow;        // on the floor
    Ref<SceneObject> secondGlow;  // sparks over it
    float xOffset = 2;            // metres between the dead boss and the case, along x, z or both
    float flyTime = 2;            // seconds

    void OnStarted() override;

private:
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    Routine Drop(Vec3 from);
    void Open(Vec3 place);
    void MakePhysical();  // from then on physics moves the case
    Vec3 FallPosition(Vec3 from) const;
};

}  // namespace game
