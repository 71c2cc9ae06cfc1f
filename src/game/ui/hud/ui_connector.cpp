#include "game/ui/hud/ui_connector.h"

#include "game/ui/hud/boss_fight_label.h"
#include "game/ui/hud/elevator_opened_announcer.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/transition/transition.h"

namespace game {
namespace {
template <typename T>
T* Part(Ref<T> UIConnector::* part) {
    const UIConnector* connector = UIConnector::instance.Get();
    return connector ? (connector->*part).Get() : nullptr;
}
}  // namespace

UIGameMenu* UIConnector::GetGameMenu() { return Part(&UIConnector::uiGameMenu); }
UITransition* UIConnector::GetTransition() { return Part(&UIConnector::uiTransition); }
UIBossFightLabel* UIConnector::GetBossFightLabel() { return Part(&UIConnector::bossFightLabel); }
UIElevatorOpenedAnnouncer* UIConnector::GetElevatorOpenedAnnouncer() {
    return Part(&UIConnector::elevatorOpenedAnnouncer);
}

}  // namespace game
