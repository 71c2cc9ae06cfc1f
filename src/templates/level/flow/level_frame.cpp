#include "templates/level/flow/level_frame.h"

#include "engine/render/directional_light.h"
#include "engine/scene/scene.h"
#include "game/core/boot/game_objects.h"
#include "game/core/look/scheme_swapper.h"
#include "game/core/units/units_manager.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/heroes/hero_reward_giver.h"
#include "game/economy/heroes/mission_hero_unlocker.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level/flow/elevators.h"
#include "game/level/flow/level_end_functions.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/level/flow/level_start_functions.h"
#include "game/level/flow/reward_adder.h"
#include "game/level/locations/location_manager.h"
#include "game/level/modes/default_modes.h"
#include "game/level/modes/game_mode_controller.h"
#include "game/level/progression/core_loop_flow.h"
#include "game/level/progression/level_manager.h"
#include "game/player/character/player_controls.h"
#include "game/player/inventory/player_inventory.h"
#include "templates/player/character/follow_camera.h"
#include "templates/player/character/gameplay_feel.h"
#include "templates/player/character/hero.h"
#include "templates/ui/hud/hud.h"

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
