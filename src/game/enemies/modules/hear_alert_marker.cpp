#include "game/enemies/modules/hear_alert_marker.h"

#include "engine/navigation/navigation_agent.h"
#include "engine/scene/scene_object.h"

namespace game {

void HearAlertMarkerModFSM::OnCreated() { agent_ = GetComponent<NavigationAgent>(); }

void HearAlertMarkerModFSM::Interrupt() {
    if (mark) mark->SetAlertMarkActive(false);
}
void HearAlertMarkerModFSM::Disable() { HearAlertMarkerModFSM::Interrupt(); }

void HearAlertMarkerModFSM::SetMarkAvailable(bool available) {
    isMarkAvailable_ = available;
    if (!available) HideQuestionMark();
}
void HearAlertMarkerModFSM::ShowMarkIfPossible(EnemyAlertMarkType type) {
    if (isMarkAvailable_ && mark) mark->ShowAlert(type);
}
void HearAlertMarkerModFSM::HideQuestionMark() {
    if (mark) mark->HideAlert();
}

}  // namespace game
