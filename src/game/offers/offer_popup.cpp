#include "game/offers/offer_popup.h"

#include "engine/scene/scene_object.h"
#include "game/widgets/button.h"
#include "game/widgets/timer_widget.h"

namespace game {

void UIOfferPopup::Init() {
    UIPopup::Init();
    offerButton->Clicked.Add<&UIOfferPopup::Take>(this);
}

void UIOfferPopup::ShowTimer(LocalTimer* timer) {
    timerContainer->SetActive(timer);
    if (timer) timerWidget->SetTimer(*timer);
}

}  // namespace game
