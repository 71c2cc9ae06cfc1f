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
    float spawnTime = 0.5f, despawnTime = 0.5f;  // seconds in which it appears and fades
    float existTime = 8;                         // seconds until it fades
    float shootDistance = 7;                     // units
    float shootPeriod = 0.6f;                    // seconds
    float searchTime = 0.3f;                     // seconds between two looks for a target
    float hitImpulse = 6;                        // of the push, units a second
    std::shared_ptr<Material> turretMaterial;    // of the shader "dissolve"; its own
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
    float timer_ = 0;          // seconds in the mode, since the last shot or the last look
    float existTimer_ = 0;     // seconds
    float rotationTimer_ = 0;  // seconds that it sways
    float centralAngle_ = 0;   // degrees, about which it sways
    Ref<EnemyFSM> currentTarget_;
};

}  // namespace game
