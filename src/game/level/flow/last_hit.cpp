#include "game/level/flow/last_hit.h"

#include "game/character/camera_controller.h"
#include "game/feel/gameplay_flow.h"

namespace game {

void ShowLastHit(SlowMoAnimSO::Type slowMo) {
    constexpr float kDistance = 0.8f, kSpeed = 0.25f;
    if (CameraController2::instance) CameraController2::instance->ChangeCamDistance(kDistance, kSpeed);
    if (GameplayFlow::instance) GameplayFlow::instance->GoSlowMo(slowMo);
}

}  // namespace game
