#include "templates/character/gameplay_feel.h"

#include "engine/scene/scene.h"
#include "game/feel/gameplay_flow.h"

namespace game {
namespace {
std::vector<CameraShakeParamsSO> Shakes() {
    using Type = CameraShakeParamsSO::Type;
    return {
        {.type = Type::Kill, .rotationTime = 0.3f, .rotationStrength = 0.8f, .rotationReturnTime = 0.15f},
        {.type = Type::KillWeak, .rotationTime = 0.2f, .rotationStrength = 0.4f, .rotationReturnTime = 0.1f},
        {.type = Type::Death, .rotationTime = 0.35f, .rotationStrength = 1.2f, .rotationReturnTime = 0.2f},
        {.type = Type::Boss,
         .rotationTime = 0.8f,
         .rotationStrength = 2,
         .isNeedPositionShake = true,
         .positionTime = 0.6f,
         .positionStrength = 0.25f},
        {.type = Type::MechShooting, .rotationTime = 0.15f, .rotationStrength = 0.3f},
    };
}

std::vector<SlowMoAnimSO> SlowMotions() {
    using Type = SlowMoAnimSO::Type;
    return {
        {.type = Type::Regular,
         .targetSlowMo = 0.45f,
         .timeToScaleDown = 0.08f,
         .timeInSlowMo = 0.45f,
         .timeToScaleUp = 0.3f,
         .cameraZoom = 0.8f,
         .cameraSpeed = 0.1f},
        {.type = Type::MultiKill,
         .targetSlowMo = 0.5f,
         .timeToScaleDown = 0.05f,
         .timeInSlowMo = 0.25f,
         .timeToScaleUp = 0.25f,
         .shouldControlCamera = false},
        {.type = Type::Boss,
         .targetSlowMo = 0.3f,
         .timeToScaleDown = 0.1f,
         .timeInSlowMo = 1,
         .timeToScaleUp = 0.5f,
         .cameraZoom = 0.7f,
         .cameraSpeed = 0.1f},
        {.type = Type::MechShootingStartPropBreak,
         .targetSlowMo = 0.6f,
         .timeInSlowMo = 0.3f,
         .timeToScaleUp = 0.3f,
         .shouldControlCamera = false},
    };
}
}  // namespace

void AddGameplayFeel(Scene& scene) {
    SceneObject& feel = scene.Create("Gameplay flow");
    CameraShake& shake =
        feel.AddComponent<CameraShake>([](CameraShake& made) { made.shakeParams = Shakes(); });
    SlowMoEffect& slowMotion =
        feel.AddComponent<SlowMoEffect>([](SlowMoEffect& made) { made.slowMoAnims = SlowMotions(); });
    feel.AddComponent<GameplayFlow>([&](GameplayFlow& flow) {
        flow.cameraShake = &shake;
        flow.slowMoEffect = &slowMotion;
        flow.comboKillColors = {Color::Hex(0xffd23f), Color::Hex(0xff8c42), Color::Hex(0xff4d6d)};
    });
}

}  // namespace game
