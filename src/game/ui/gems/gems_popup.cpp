#include "game/ui/gems/gems_popup.h"

#include "engine/scene/scene_object.h"
#include "game/widgets/button.h"

namespace game {

void UIGemsPopup::Init() {
    UIPopup::Init();
    shopButton->Clicked.Add<&UIGemsPopup::GoToShop>(this);
}

void UIGemsPopup::Build() {
    isInShop_ = false;
    closeButton->SetInteractable(true);
    shopButton->Object().SetActive(static_cast<bool>(visitShop));
}

void UIGemsPopup::GoToShop() {
    if (std::exchange(isInShop_, true)) return;
    closeButton->SetInteractable(false);  // the popup closes when the player leaves the shop
    StartRoutine(VisitShop());
    // The popup is hidden at once, so that it doesn't flash up when the shop closes.
    tween::Kill(panel.Get());  // the panel may still be growing in
    panel->SetLocalScale(0);
    Clear(0);
}

Routine UIGemsPopup::VisitShop() {
    co_await visitShop();
    Close();
}

Routine UIGemsPopup::HideAnimation() {
    if (!isInShop_) co_await UIPopup::HideAnimation();
}

}  // namespace game
