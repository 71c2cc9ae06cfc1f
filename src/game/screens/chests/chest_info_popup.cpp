#include "game/screens/chests/chest_info_popup.h"

#include "engine/canvas/canvas_tweens.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/entrances.h"

namespace game {

void UIEventChestInfoPopup::Build() {
    const EventChestInfoPopupController& chest = *EventChestInfoPopupController::instance;
    const Template& prefab = bindings.GetPrefab(chest.EventType, chest.ChestIndex);
    if (!info_.Instance() || !info_.IsCreatedFromPrefab(prefab)) {
        info_.Destroy();
        info_ = UIChestInfoInstance::Instantiate(prefab, *infoParent);
        info_.Instance()->Closed.Add<&UIEventChestInfoPopup::OnClickExit>(this);
    }
    info_.Instance()->Build(chest.GetModel(), chest.EventType);
}

void UIEventChestInfoPopup::OnClickExit() { UISystem::Hide<UIEventChestInfoPopup>(); }

Routine UIEventChestInfoPopup::ShowAnimation() {
    Object().SetActive(true);
    tween::Kill(canvasGroup.Get());
    canvasGroup->alpha = 0;
    tween::Fade(*canvasGroup, 1, 0.5f);
    co_await GrowIn(info_.Instance()->Object(), 0.5f, 0.7f, Ease::OutBack);
}

Routine UIEventChestInfoPopup::HideAnimation() {
    Object().SetActive(false);
    co_return;
}

void EventChestInfoPopupController::ShowChestInfo(game::EventType eventType, int chestIndex, int gemsCost) {
    EventType = eventType;
    ChestIndex = chestIndex;
    gemsCost_ = gemsCost;
    UISystem::BuildAndShow<UIEventChestInfoPopup>();
}

UIEventChestInfoPopup::Model EventChestInfoPopupController::GetModel() const {
    // A copy, since the price is only for this popup, not for the chest.
    UIEventChestInfoPopup::Model model = ChestSettings::Of(EventType, ChestIndex).ChestVisualData;
    model.GemsOpenAmount = gemsCost_;
    return model;
}

}  // namespace game
