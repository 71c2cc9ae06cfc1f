#include "templates/boot/screens.h"

#include "engine/render/directional_light.h"
#include "engine/scene/scene.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button_manager.h"
#include "game/widgets/ui_camera.h"
#include "templates/events/battlepass/battle_pass.h"
#include "templates/events/chests/event_chests.h"
#include "templates/events/icebase/icebase_screen.h"
#include "templates/events/menu/event_menu.h"
#include "templates/events/missions/missions.h"
#include "templates/events/quests/quests.h"
#include "templates/events/wheel/wheel_screen.h"
#include "templates/menu/menus.h"
#include "templates/offers/offers.h"
#include "templates/screens/heroes/hero_screens.h"
#include "templates/screens/results/result_screens.h"
#include "templates/screens/rewards/reward_screens.h"
#include "templates/screens/roulette/roulette_screen.h"
#include "templates/tools/debug/debug_menu.h"
#include "templates/ui/confirm/confirm_popup.h"
#include "templates/ui/gems/gems_popup.h"
#include "templates/ui/icons/game_icons.h"
#include "templates/widgets/overlays.h"

namespace game {
namespace {

// What each folder with windows adds to the shared scene.
constexpr void (*kFolders[])(SharedScreens&) = {
    &AddMenus,       &AddRewardScreens, &AddResultScreens, &AddHeroMenu,        &AddConfirmPopup,
    &AddEventChests, &AddIceBaseScreen, &AddWheelScreen,   &AddEventHeroWindow, &AddRewardRoulette,
    &AddBattlePass,  &AddEventMenu,     &AddGemsPopup,     &AddOffers,          &AddQuests,
    &AddMissions,    &AddDebugMenu,
};

void AddWindowManager(Scene& scene) {
    SceneObject& manager = scene.Create("Window manager");
    // Lights the figures that windows show, in place of the level's light.
    SceneObject& light = manager.AddChild("Light");
    light.SetLocalRotation(FromEuler({42, -28, 0}));
    light.AddComponent<DirectionalLight>();
    manager.AddComponent<UISystem>();
}

}  // namespace

void AddSharedScreens(Scene& scene) {
    RegisterGameIcons();
    SceneObject& services = scene.Create("Interface");
    services.AddComponent<UIButtonManager>();
    services.AddComponent<UICamera>();
    AddWarning(scene);
    SharedScreens screens{scene, AddCanvas(scene, "Windows", CanvasOrder::Windows),
                          AddCanvas(scene, "Messages", CanvasOrder::Messages), services};
    for (const auto add : kFolders) add(screens);
    AddTopCounters(scene);
    AddBlocker(scene);
    AddWindowManager(scene);
}

}  // namespace game
