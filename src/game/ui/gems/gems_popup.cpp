#include "game/ui/gems/gems_popup.h"

#include "engine/scene/scene_object.h"
#include "game/widgets/button.h"

namespace game {

void UIGemsPopup::Init() {
    UIPopup::Init();
    shopButton->Clicked.Add<&UIGemsPopup::GoToShop>(this);
}

void UIGemsPopup::Build() { shopButton->Object().SetActive(static_cast<bool>(visitShop)); }

void UIGemsPopup::GoToShop() {
    toShop_ = true;
    Close();
}

Routine UIGemsPopup::ShowAnimation() {
    toShop_ = false;
    return UIPopup::ShowAnimation();
}

Routine UIGemsPopup::HideAnimation() {
    co_await UIPopup::HideAnimation();
    if (!toShop_) co_return;
    panel->SetLocalScale(0);  // it shall not lie about below the shop
    co_await visitShop();
}

}  // namespace game
