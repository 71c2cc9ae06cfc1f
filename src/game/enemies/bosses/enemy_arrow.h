#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class EnemyFSM;

// Marks one enemy among others until he dies or is stunned. Then another arrow may appear.
class EnemyArrow final : public Component {
public:
    Ref<EnemyFSM> deactivateOnDeath;  // the marked enemy
    Ref<EnemyArrow> activateOnDeath;  // the arrow that appears next, or null
    Ref<SceneObject> enemyCircle;     // a circle that turns on the floor
    Ref<SceneObject> enemyArrow;      // follows the marked enemy
    Ref<SceneObject> enemyArrowMesh;  // child of enemyArrow that bobs over the enemy's head
    float enemyCircleFreq = 60;       // degrees a second
    float arrowFreq = 4;              // radians a second
    float arrowAmpl = 0.15f;          // metres

    void OnStarted() override;
    void OnFrame() override;

private:
    Vec3 meshPlace_{0};
};

}  // namespace game
