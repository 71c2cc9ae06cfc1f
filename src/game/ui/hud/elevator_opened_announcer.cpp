#include "game/ui/hud/elevator_opened_announcer.h"

#include "engine/tweens/object_tweens.h"
#include "game/core/play/gameplay.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/ui_connector.h"

namespace game {

void UIElevatorOpenedAnnouncer::OnCreated() { scaleBackup_ = scaleRoot->LocalScale(); }
void UIElevatorOpenedAnnouncer::OnEnabled() {
    Listen<&UIElevatorOpenedAnnouncer::Leave>(Gameplay::EventEnded);
}

Routine UIElevatorOpenedAnnouncer::ShowRoutine() {
    // A message about the locked exit no longer holds.
    if (UIGameMenu* menu = UIConnector::GetGameMenu()) menu->DropFlyingMessage();
    Object().SetActive(true);
    tween::Kill(this);
    scaleRoot->SetLocalScale(0);
    Sequence show(this);
    show.Append(tween::Scale(*scaleRoot, scaleBackup_, tweenDuration).SetEase(showEase));
    show.AppendInterval(hideDelay);
    AppendLeaving(show);
    co_await show;
}

void UIElevatorOpenedAnnouncer::Leave() {
    tween::Kill(this);
    Sequence leave(this);
    AppendLeaving(leave);
}

void UIElevatorOpenedAnnouncer::AppendLeaving(Sequence& sequence) {
    sequence.Append(tween::Scale(*scaleRoot, 0, tweenDuration).SetEase(hideEase));
    sequence.AppendCallback([this] { Object().SetActive(false); });
}

}  // namespace game
