#include "game/enemies/bosses/enemy_arrow.h"

#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/enemies/brain/enemy_fsm.h"

namespace game {

void EnemyArrow::OnStarted() {
    if (enemyArrowMesh) meshPlace_ = enemyArrowMesh->LocalPosition();
}

void EnemyArrow::OnFrame() {
    if (!deactivateOnDeath || !deactivateOnDeath->Enabled()) {
        Object().SetActive(false);
        if (activateOnDeath) activateOnDeath->Object().SetActive(true);
        return;
    }
    if (enemyCircle)
        enemyCircle->SetLocalRotation(Yaw(enemyCircleFreq * Time::Delta()) * enemyCircle->LocalRotation());
    if (enemyArrow) enemyArrow->SetPosition(deactivateOnDeath->Position());
    const float wave = std::cos(static_cast<float>(Time::SinceLevelLoad()) * arrowFreq);
    if (enemyArrowMesh) enemyArrowMesh->SetLocalPosition(meshPlace_ + kUp * wave * arrowAmpl);
}

}  // namespace game
