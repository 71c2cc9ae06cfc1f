#include "templates/level/level_frame.h"

#include "engine/render/directional_light.h"
#include "engine/scene/scene.h"
#include "framework/core/boot/game_objects.h"
#include "framework/core/look/scheme_swapper.h"
#include "framework/economy/heroes/hero_manager.h"
#include "framework/economy/heroes/hero_reward_giver.h"
#include "framework/economy/heroes/mission_hero_unlocker.h"
#include "framework/economy/rewards/currency_manager.h"
#include "framework/enemies/brain/enemy_collection.h"
#include "framework/level/flow/elevators.h"
#include "framework/level/flow/level_end_functions.h"
#include "framework/level/flow/level_flow_controller.h"
#include "framework/level/flow/level_start_functions.h"
#include "framework/level/flow/reward_adder.h"
#include "framework/level/modes/default_modes.h"
#include "framework/level/modes/game_mode_controller.h"
#include "framework/level/modes/location_manager.h"
#include "framework/level/progression/core_loop_flow.h"
#include "framework/level/progression/level_manager.h"
#include "framework/player/character/gameplay_flow.h"
#include "framework/player/character/player_controls.h"
#include "framework/player/inventory/player_inventory.h"
#include "framework/weapons/attack/units_manager.h"
#include "templates/heroes/follow_camera.h"
#include "templates/heroes/hero.h"
#include "templates/hud/hud.h"

namespace game {
namespace {

void AddFlow(Scene& scene) {
    SceneObject& flow = scene.Create("Level flow");
    flow.AddComponent<CoreLoopFlow>();
    flow.AddComponent<LevelManager>();
    flow.AddComponent<GameModeController>([](GameModeController& controller) {
        controller.gameModes.push_back(std::make_unique<GameModeDefault>(GameModeType::Default));
    });
    flow.AddComponent<LevelFlowController>();
    flow.AddComponent<LevelStartFunctions>();
    flow.AddComponent<LevelEndFunctions>();
    flow.AddComponent<RewardAdder>();
    flow.AddComponent<ReviveController>();
}

void AddManagers(Scene& scene) {
    SceneObject& managers = scene.Create("Managers");
    managers.AddComponent<CurrencyManager>();
    managers.AddComponent<HeroManager>();
    managers.AddComponent<HeroRewardGiver>();
    managers.AddComponent<MissionHeroUnlocker>();
    managers.AddComponent<PlayerInventory>();
    managers.AddComponent<PlayerControls2>();
    managers.AddComponent<EnemyCollection>();
    managers.AddComponent<UnitsManager>();
}

void AddFeel(Scene& scene) {
    using Shake = CameraShakeParamsSO;
    using SlowMo = SlowMoAnimSO;
    SceneObject& feel = scene.Create("Gameplay flow");
    CameraShake& shake = feel.AddComponent<CameraShake>([](CameraShake& s) {
        s.shakeParams = {
            {.type = Shake::Type::Kill,
             .rotationTime = 0.3f,
             .rotationStrength = 0.8f,
             .rotationReturnTime = 0.15f},
            {.type = Shake::Type::KillWeak,
             .rotationTime = 0.2f,
             .rotationStrength = 0.4f,
             .rotationReturnTime = 0.1f},
            {.type = Shake::Type::Death,
             .rotationTime = 0.35f,
             .rotationStrength = 1.2f,
             .rotationReturnTime = 0.2f},
            {.type = Shake::Type::Boss,
             .rotationTime = 0.8f,
             .rotationStrength = 2,
             .isNeedPositionShake = true,
             .positionTime = 0.6f,
             .positionStrength = 0.25f},
            {.type = Shake::Type::MechShooting, .rotationTime = 0.15f, .rotationStrength = 0.3f},
        };
    });
    SlowMoEffect& slowMotion = feel.AddComponent<SlowMoEffect>([](SlowMoEffect& effect) {
        effect.slowMoAnims = {
            {.type = SlowMo::Type::Regular,
             .targetSlowMo = 0.45f,
             .timeToScaleDown = 0.08f,
             .timeInSlowMo = 0.45f,
             .timeToScaleUp = 0.3f,
             .cameraZoom = 0.8f,
             .cameraSpeed = 0.1f},
            {.type = SlowMo::Type::MultiKill,
             .targetSlowMo = 0.5f,
             .timeToScaleDown = 0.05f,
             .timeInSlowMo = 0.25f,
             .timeToScaleUp = 0.25f,
             .shouldControlCamera = false},
            {.type = SlowMo::Type::Boss,
             .targetSlowMo = 0.3f,
             .timeToScaleDown = 0.1f,
             .timeInSlowMo = 1,
             .timeToScaleUp = 0.5f,
             .cameraZoom = 0.7f,
             .cameraSpeed = 0.1f},
            {.type = SlowMo::Type::MechShootingStartPropBreak,
             .targetSlowMo = 0.6f,
             .timeInSlowMo = 0.3f,
             .timeToScaleUp = 0.3f,
             .shouldControlCamera = false},
        };
    });
    feel.AddComponent<GameplayFlow>([&](GameplayFlow& flow) {
        flow.cameraShake = &shake;
        flow.slowMoEffect = &slowMotion;
        flow.comboKillColors = {Color::Hex(0xffd23f), Color::Hex(0xff8c42), Color::Hex(0xff4d6d)};
    });
}

void AddLook(Scene& scene) {
    SceneObject& sun = scene.Create("Sun");
    DirectionalLight& light = sun.AddComponent<DirectionalLight>();
    sun.AddComponent<SchemeSwapper>([&](SchemeSwapper& swapper) { swapper.light = &light; });
    sun.AddComponent<LocationManager>();
}

void AddHero(Scene& scene) {
    SceneObject& hero = scene.Create("Hero");
    const std::vector<ElevatorStart*> entrances = scene.FindAll<ElevatorStart>();
    if (!entrances.empty()) hero.SetPose(entrances.front()->Object().WorldPose());
    BuildHero(hero);
}

}  // namespace

void BuildLevelFrame(Scene& scene) {
    AddSceneServices(scene);
    AddFlow(scene);
    AddManagers(scene);
    AddFeel(scene);
    AddLook(scene);
    AddHero(scene);
    BuildFollowCamera(scene.Create("Camera"));
    BuildHud(scene);
}

}  // namespace game
