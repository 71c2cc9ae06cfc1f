#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class EnemyFSM;

// Points at one enemy among others, until he falls. Then it may hand over to the next.
class EnemyArrow final : public Component {
public:
    Ref<EnemyFSM> deactivateOnDeath;  // whom it marks
    Ref<EnemyArrow> activateOnDeath;  // may be none
    Ref<SceneObject> enemyCircle;     // turns on the floor
    Ref<SceneObject> enemyArrow;      // follows him
    Ref<SceneObject> enemyArrowMesh;  // bobs over his head, in the arrow
    float enemyCircleFreq = 60;       // degrees a second
    float arrowFreq = 4;              // radians a second
    float arrowAmpl = 0.15f;          // metres

    void OnStarted() override;
    void OnFrame() override;

private:
    Vec3 meshPlace_{0};
};

}  // namespace game
