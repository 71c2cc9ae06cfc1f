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
#include "framework/player/character/player_controls.h"
#include "framework/player/inventory/player_inventory.h"
#include "framework/weapons/attack/units_manager.h"
#include "templates/heroes/follow_camera.h"
#include "templates/heroes/gameplay_feel.h"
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
    AddGameplayFeel(scene);
    AddLook(scene);
    AddHero(scene);
    BuildFollowCamera(scene.Create("Camera"));
    BuildHud(scene);
}

}  // namespace game
