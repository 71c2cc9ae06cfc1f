#include "game/ui/hud/elevator_opened_announcer.h"

#include "engine/tweens/object_tweens.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/ui_connector.h"

namespace game {

void UIElevatorOpenedAnnouncer::OnCreated() { scaleBackup_ = scaleRoot->LocalScale(); }

Routine UIElevatorOpenedAnnouncer::ShowRoutine() {
    // What was said about the locked exit no longer holds.
    if (UIGameMenu* menu = UIConnector::GetGameMenu()) menu->DropFlyingMessage();
    Object().SetActive(true);
    tween::Kill(this);
    scaleRoot->SetLocalScale(0);
    Sequence show(this);
    show.Append(tween::Scale(*scaleRoot, scaleBackup_, tweenDuration).SetEase(showEase));
    show.AppendInterval(hideDelay);
    show.Append(tween::Scale(*scaleRoot, 0, tweenDuration).SetEase(hideEase));
    co_await show;
    if (!tween::IsRunning(this)) Object().SetActive(false);
}

}  // namespace game
