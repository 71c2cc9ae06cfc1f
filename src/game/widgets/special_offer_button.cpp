#include "game/widgets/special_offer_button.h"

#include "engine/scene/scene_object.h"

namespace game {

void UISpecialOfferButton::OnCreated() { button->Clicked.Add<&UISpecialOfferButton::OnClick>(this); }

void UISpecialOfferButton::SetModel(Model model) {
    if (model_.Timer) model_.Timer->Completed.Remove<&UISpecialOfferButton::OnTimeIsOver>(this);
    model_ = std::move(model);
    timer->SetTimer(*model_.Timer);
    if (discountText) discountText->text = model_.DiscountText;
    model_.Timer->Completed.Add<&UISpecialOfferButton::OnTimeIsOver>(this);
    button->SetInteractable(true);
}

void UISpecialOfferButton::OnClick() {
    if (model_.Click) model_.Click();
}

void UISpecialOfferButton::OnTimeIsOver() { Object().SetActive(false); }

}  // namespace game
