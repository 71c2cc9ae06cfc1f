#pragma once
#include <memory>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/sound/audio_places.h"
#include "game/core/units/unit_role.h"

namespace engine {
class Animator;
class Collider;
class Material;
class Renderer;
}  // namespace engine

namespace game {

class HealthBar;
struct MechHijackConfig;

// What an enemy of the course needs to know for a tick.
struct MechEnemyUpdateContext {
    Vec3 PlayerPosition{0};
    Vec3 PlayerForwardMoveDirection{0};
    const MechHijackConfig& Config;
    float DeltaTime = 0;
};

struct MechEnemyShotRequest {
    Component* Source = nullptr;
    UnitRole TargetsRoleMask = UnitRole::None;
};

// --- the behaviours of which an enemy of the course is made

class MechEnemyShotBehaviour : public Component {
public:
    virtual void Init() = 0;
    virtual void PrepareUpdate() = 0;               // called when the enemy wakes
    virtual void PrepareShot(float shotDelay) = 0;  // seconds until the enemy's next shot
    virtual void Shot(const MechEnemyShotRequest& request) = 0;
};

class MechEnemyMovement : public Component {
public:
    virtual void PrepareUpdate(Vec3 playerPosition) = 0;
    virtual void OnUpdate(const MechEnemyUpdateContext& context) = 0;
};

class MechEnemyBreakBehaviour : public Component {
public:
    virtual void Init() {}
    virtual void Run() = 0;
};

// Intervals are in seconds.
struct MechEnemyShootingConfig {
    float ShotInterval = 0;  // between the shots of a batch
    int ShotsInBatch = 1;
    float BatchInterval = 0;  // before and after each batch
};

// A drone or turret on the mech's course.
class MechEnemy final : public Component {
public:
    Ref<Animator> animator;  // may be null
    Ref<MechEnemyMovement> movement;
    MechEnemyShootingConfig ShootingConfig;
    float InitialHp = 1;
    Ref<SceneObject> HitBone;
    Ref<game::HealthBar> HealthBar;
    AudioPlace ShotAudioPlace = AudioPlace::None;
    std::vector<Ref<MechEnemyBreakBehaviour>> breakBehaviours;
    std::vector<Ref<Collider>> colliders;
    std::vector<Ref<Renderer>> blinkRenderers;
    std::vector<Ref<MechEnemyShotBehaviour>> shotBehaviours;

    Event<MechEnemy&> PlayerTriggerEntered;  // the mech walks into the enemy

    void Init();
    void PrepareUpdate(Vec3 playerPosition);
    void OnUpdate(const MechEnemyUpdateContext& context) { movement->OnUpdate(context); }
    void PrepareShot(float shotDelay);
    void Shoot(UnitRole targetRoleMask);
    void Break();
    void Blink();
    // Tests the ray against the enemy's own colliders only.
    bool Raycast(Vec3 origin, Vec3 direction, float maxDistance, Vec3& hitPoint) const;

    void OnCreated() override;
    void OnTriggerEnter(Collider& other) override;
    // A mech that was wrecked when it came here breaks the enemy as soon as it has been revived.
    void OnTriggerStay(Collider& other) override { OnTriggerEnter(other); }

private:
    std::vector<std::shared_ptr<Material>> blinkMaterials_;
};

}  // namespace game
