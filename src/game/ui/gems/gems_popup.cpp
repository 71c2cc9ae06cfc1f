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
    closeButton->SetInteractable(false);  // the way back is the shop's
    StartRoutine(VisitShop());
}

Routine UIGemsPopup::VisitShop() {
    co_await visitShop();
    Close();
}

Routine UIGemsPopup::HideAnimation() {
    if (!isInShop_) return UIPopup::HideAnimation();
    return [](Ref<SceneObject> panel) -> Routine {  // he has seen enough of it
        panel->SetLocalScale(0);
        co_await NextTick();
    }(panel);
}

}  // namespace game
