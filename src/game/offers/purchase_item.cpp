#include "game/offers/purchase_item.h"

#include "engine/core/time.h"
#include "game/core/sound/audio_places.h"
#include "game/widgets/button.h"
#include "game/widgets/pop_up_notificator.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kBetweenPurchases = 0.5f;  // seconds: a double tap is one purchase
}

void UIPurchaseItem::SetData(const Model& model, UIPopUpNotificator& notificator) {
    model_ = model;
    notificator_ = &notificator;
    SetCost(model.Data.CostItemData);
    amountText->text = std::to_string(model.Data.RewardItemData.amount);
    button->Clicked.AddOnce<&UIPurchaseItem::OnClick>(this);
}

void UIPurchaseItem::OnClick() {
    const auto now = static_cast<float>(Time::UnscaledNow());
    if (lastClick_ >= 0 && now - lastClick_ < kBetweenPurchases) return;
    lastClick_ = now;
    PlayUiSound(AudioPlace::Button_Click);
    EventOnClick(model_.Data, Object().Position(), *notificator_);
}

}  // namespace game
