#pragma once
#include <memory>
#include <vector>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace engine {
class Material;
}

namespace game {

class EnemyFSM;

// A small turret that shoots enemies for a while, and fades away.
class HackerTurretAI final : public Component {
public:
    float spawnTime = 0.5f, despawnTime = 0.5f;  // seconds in which the turret appears and fades
    float existTime = 8;                         // seconds until the turret fades
    float shootDistance = 7;                     // metres; the turret reaches 1.2 times as far
    float shootPeriod = 0.6f;                    // seconds
    float searchTime = 0.3f;                     // seconds between two looks for a target
    float hitImpulse = 6;                        // of the push, metres a second
    std::shared_ptr<Material> turretMaterial;    // uses the shader "dissolve"; not shared with other turrets
    Ref<SceneObject> shootTransform;
    const Template* projectilePrefab = nullptr;  // with a PlayerProjectile

    void OnCreated() override;
    void OnFrame() override;

private:
    enum class Mode { Appear, Disappear, Idle, Attacking };

    void SwitchTo(Mode mode);
    void Idle();
    void Attack();
    void Shoot();
    std::vector<EnemyFSM*> EnemiesInReach() const;

    Mode mode_ = Mode::Appear;
    float timer_ = 0;          // seconds since the mode began, the last shot or the last search
    float existTimer_ = 0;     // seconds
    float rotationTimer_ = 0;  // seconds that the idle turret has been turning to and fro
    float centralAngle_ = 0;   // degrees; where the idle turret looks in the middle of its turns
    Ref<EnemyFSM> currentTarget_;
};

}  // namespace game
