#include "templates/level/flow/level_frame.h"

#include "engine/render/directional_light.h"
#include "engine/scene/scene.h"
#include "game/core/look/scheme_swapper.h"
#include "game/economy/reward_adder.h"
#include "game/events/framework/live_event.h"
#include "game/level/flow/cloud_saver.h"
#include "game/level/flow/elevators.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/level_end_functions.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/level/flow/level_start_functions.h"
#include "game/level/flow/money_placers.h"
#include "game/level/flow/zub_ad_functions.h"
#include "game/level/layout/location_manager.h"
#include "game/modes/sniper/game_mode_sniper.h"
#include "game/road/progression/core_loop_flow.h"
#include "game/road/progression/level_manager.h"
#include "game/road/progression/mission_flow.h"
#include "templates/character/follow_camera.h"
#include "templates/character/gameplay_feel.h"
#include "templates/character/hero.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/events/missions/missions.h"
#include "templates/level/flow/game_modes.h"
#include "templates/level/flow/managers.h"
#include "templates/level_shop/level_shop.h"
#include "templates/modes/frozen/frozen_mode.h"
#include "templates/modes/mech/mech_mode.h"
#include "templates/modes/sniper/sniper.h"
#include "templates/modes/zombie_modes.h"
#include "templates/tools/analytics/analytics.h"
#include "templates/ui/hud/hud.h"

namespace game {
namespace {

void AddFlow(Scene& scene) {
    SceneObject& flow = scene.Create("Level flow");
    flow.AddComponent<CoreLoopFlow>();
    flow.AddComponent<MissionFlow>();
    for (const auto& event : LiveEvent::All()) event->AddFlow(flow);
    flow.AddComponent<LevelManager>();
    flow.AddComponent<GameModeController>([&](GameModeController& controller) {
        AddGameModes(scene, controller);
        controller.gameModes.push_back(std::make_unique<GameModeSniper>(GameModeType::Sniper));
        SetUpMissionModes(controller);
    });
    flow.AddComponent<LevelFlowController>();
    flow.AddComponent<LevelStartFunctions>();
    flow.AddComponent<LevelEndFunctions>();
    flow.AddComponent<RewardAdder>();
    flow.AddComponent<MoneyManager>();
    flow.AddComponent<ReviveController>();
    flow.AddComponent<ZubAdFunctions>();
    flow.AddComponent<CloudSaver>();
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
    AddManagers(scene);
    AddFlow(scene);
    LowerDifficultyAtFailure(scene);
    AddGameplayFeel(scene);
    AddLook(scene);
    AddHero(scene);
    BuildFollowCamera(scene.Create("Camera"));
    BuildHud(scene);
    AddSniperScreen(scene);
    AddLevelShop(scene);
    AddMechMode(scene);
    AddFrozenMode(scene);
    AddZombieModes(scene);
    AddAnalytics(scene);
}

}  // namespace game
