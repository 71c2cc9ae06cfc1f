#pragma once
#include "engine/scene/world.h"
#include "game/base/timer_service.h"
#include "game/core/look/figure.h"
#include "game/level/layout/level_builder.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/ui/hud/boss_hp_bar.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/goal_counter.h"
#include "game/ui/hud/ui_connector.h"
#include "game/widgets/world/bubble_factory.h"
#include "game/widgets/world/health_bar_ui.h"
#include "game/widgets/world/level_timer.h"
#include "game/widgets/world/marker_factory.h"
#include "game/widgets/world/overhead_text.h"
#include "templates/boot/things.h"
#include "templates/character/follow_camera.h"
#include "templates/player/heroes/hero_looks.h"
#include "templates/ui/hud/hud.h"
#include "templates/widgets/look.h"
#include "templates/widgets/overhead.h"

// For benchmarks: a level under every part of the HUD that can be shown at once.
namespace sample {
using namespace game;

inline constexpr const char* kRoom = R"({
    "legend": { "c": "crate" },
    "plan": [ "################",
              "#..............#",
              "#..cc......##..#",
              "#..c.......##..#",
              "#..............#",
              "#.....%%%%.....#",
              "#..............#",
              "#..............#",
              "#..==.......c..#",
              "#..==..........#",
              "#..............#",
              "################" ],
    "things": [ { "thing": "sun", "at": [0, 0] } ] })";

// Returns the hero, who stands in the middle.
inline SceneObject& BuildLevelWithHud(Scene& scene) {
    scene.Create("Services").AddComponent<SingletonTimer>();
    ThingCatalogue things;
    AddAllThings(things);
    BuildLevel(scene, LevelLayout::Parse(kRoom, "sample"), things);
    SceneObject& camera = scene.Create("Camera");
    camera.SetPosition({8, 0, 6});
    BuildFollowCamera(camera);
    SceneObject& hero = scene.Create("Hero");
    hero.SetPosition({8, 0, 6});
    BuildFigure(hero, *LookOf(kFirstHero));
    AddHealthBar(hero);
    AddOverheadText(hero);
    BuildHud(scene);
    return hero;
}

// Shows all that the HUD has in a fight with a boss.
inline void ShowAll(SceneObject& hero) {
    UIConnector& hud = *UIConnector::instance;
    hud.uiGameMenu->Appear();
    hud.uiBossHPBar->Show();
    hud.uiBossHPBar->AnimateHealth(62, 100);
    UIGoalCounter& goal = *UIGoalCounter::ForMode(GameModeType::Default);
    goal.SetCounterText("7");
    goal.Appear();

    hero.GetComponentInChildren<HealthBarUI>()->UpdateHealth(0.7f, 0.5f, 0);
    hero.GetComponentInChildren<OverheadText>()->SetText(1, "+25", kSunny, 1000);
    for (const auto& [icon, place] : {std::pair{UIMarkerIcon::Elevator, Vec3(30, 0, 25)},
                                      std::pair{UIMarkerIcon::Generator, Vec3(-20, 0, 2)},
                                      std::pair{UIMarkerIcon::Hostage, Vec3(10, 0, -30)}}) {
        SceneObject& target = hero.Scene()->Create("Target");
        target.SetPosition(place);
        if (icon == UIMarkerIcon::Hostage) {
            UIMarkerFactory::Create<UIMarkerHostageGroup>(target, icon).SetProgress(0.6f);
        } else {
            UIMarkerFactory::Create<UIMarker>(target, icon);
        }
    }
    UITimerManager::AddTimer<UITimer>({4, 0.5f, 3}, SingletonTimer::AddTimer(1000, nullptr, false, 350))
        .SetupVisual(false, true, false, kOrangeKey.top);
    SceneObject& heap = hero.Scene()->Create("Heap");
    heap.SetPosition({12, 0, 3});
    UIBubbleFactory::Create<UIBubble>(heap, RewardType::Shards, 15, 20).Show();
}

}  // namespace sample
