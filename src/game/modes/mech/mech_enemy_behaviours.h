#pragma once
#include <array>
#include <vector>

#include "engine/scene/scene_object.h"
#include "game/modes/mech/mech_enemy.h"

namespace engine {
class ParticleSystem;
class Rigidbody;
struct Template;
}  // namespace engine

namespace game {

// Shows a laser in one of three states: idle, warming up, or firing.
class MechEnemyLaserView final : public Component {
public:
    float Length = 0;                                   // metres
    std::vector<Ref<ParticleSystem>> stretchedSystems;  // their particles are as large as the laser is long
    // Their particles live until they have flown the laser's length.
    std::vector<Ref<ParticleSystem>> timedSystems;
    // One metre long along their forward axis; scaled to the laser's length.
    std::vector<Ref<SceneObject>> lengthScaleRoots;
    Ref<SceneObject> idleRoot, prewarmRoot, shotRoot;

    void SetIdle() { ActivateExclusiveRoot(*idleRoot); }
    void SetPrewarm() { ActivateExclusiveRoot(*prewarmRoot); }
    void SetShot() { ActivateExclusiveRoot(*shotRoot); }
    void SetActive(bool isActive);

    void OnCreated() override;

private:
    void FitToLength();
    void ActivateExclusiveRoot(const SceneObject& root);

    std::array<Ref<SceneObject>, 3> exclusiveRoots_;
};

// The laser warms up, burns every target on its line, and cools down.
class MechEnemyLaserShotBehaviour final : public MechEnemyShotBehaviour {
public:
    float damage = 0;
    float prewarmDuration = 0, shotDuration = 0;  // seconds
    Ref<MechEnemyLaserView> laserView;

    void Init() override;
    void PrepareUpdate() override { laserView->SetActive(true); }
    void PrepareShot(float shotDelay) override;
    void Shot(const MechEnemyShotRequest& request) override;

private:
    Routine SetIdleRoutine(float delay);

    bool isPreparingShot_ = false;
};

class MechEnemyProjectileShotBehaviour final : public MechEnemyShotBehaviour {
public:
    const Template* projectilePrefab = nullptr;  // has a BulletProjectile
    Ref<SceneObject> projectileAnchor;
    float projectileSpeed = 0;  // metres a second
    float damage = 0;
    const Template* muzzleFxPrefab = nullptr;
    Ref<SceneObject> muzzleFxAnchor;

    void Init() override {}
    void PrepareUpdate() override {}
    void PrepareShot(float) override {}
    void Shot(const MechEnemyShotRequest& request) override;

private:
    void LaunchProjectile(const MechEnemyShotRequest& request);
    void PlayMuzzleFx();
};

// The drone keeps pace with the mech, and also moves along its own forward axis.
class MechEnemyDroneMovement final : public MechEnemyMovement {
public:
    Ref<SceneObject> moveRoot;
    float moveSpeed = 0;  // metres a second along the forward axis of moveRoot
    Ref<SceneObject> rotateRoot;

    void PrepareUpdate(Vec3 playerPosition) override { LookAt(playerPosition); }
    void OnUpdate(const MechEnemyUpdateContext& context) override;

private:
    void LookAt(Vec3 position);
};

class MechEnemyTurretMovement final : public MechEnemyMovement {
public:
    Ref<SceneObject> rotateRoot;
    float rotationSpeed = 0;  // degrees a second

    void PrepareUpdate(Vec3 playerPosition) override;
    void OnUpdate(const MechEnemyUpdateContext& context) override;

private:
    Vec3 CalculateLookDirection(Vec3 position) const;
};

// Replaces the broken enemy by pieces that fly apart.
class MechEnemyBreakFracture final : public MechEnemyBreakBehaviour {
public:
    Ref<SceneObject> clearGo, brokenGo;
    float impulse = 0;                    // newton seconds
    float verticalSpreadAngleLimit = 45;  // degrees from straight up

    void Init() override;
    void Run() override;
    Vec3 CalculatePartImpulseDirection(Vec3 part) const;  // `part`: the position of the piece
};

class MechEnemyBreakVfx final : public MechEnemyBreakBehaviour {
public:
    const Template* breakFxPrefab = nullptr;

    void Run() override;
};

}  // namespace game
