#pragma once
#include "engine/physics/layers.h"
#include "engine/scene/scene_object.h"
#include "game/enemies/turret/turret.h"

namespace engine {
class LineRenderer;
class ParticleSystem;
}  // namespace engine

namespace game {

class ITarget;

// Turns the gun from side to side. After an interruption it goes on where it was.
class TurrelPatrolModule final : public Component, public ITurrelModule {
public:
    float rotationTime = 3;        // seconds from one side to the other
    float maxAngleRotation = 120;  // degrees of the whole sweep

    void Setup(SceneObject& rotationRoot);
    void OnUpdate(float deltaTime) override;

private:
    Ref<SceneObject> root_;
    float timer_ = 0;
    float startAngle_ = 0;
};

// Points the gun at the target.
class TurrelAimModule final : public Component, public ITurrelModule {
public:
    void Setup(SceneObject& rotationRoot) { root_ = &rotationRoot; }
    void OnUpdate(float deltaTime) override;

private:
    Ref<SceneObject> root_;
};

// Fires with one barrel and then the other. Glass does not stop it.
class TurrelShootingModule final : public Component, public ITurrelModule {
public:
    struct Barrel {
        Ref<SceneObject> object;  // the barrel itself, which kicks back
        Ref<ParticleSystem> shootEffect;
        Ref<LineRenderer> trace;
    };
    Barrel left, right;
    float damage = 1;
    float killImpulse = 5;                                     // metres a second
    float timeBetweenShots = 0.35f;                            // seconds
    float animationPullTime = 0.2f, animationPushTime = 0.4f;  // seconds, of the kick
    LayerMask glassMask = masks::kWallsAndGlass;

    void OnUpdate(float deltaTime) override;

private:
    void Shoot(ITarget& target);
    void ShowShot(const Barrel& barrel, Vec3 goal);
    static void ShowTrace(LineRenderer& trace, Vec3 goal);

    float shootTimer_ = 0;
    bool leftShoots_ = false;
};

}  // namespace game
