#include "game/level_shop/proposal_slot.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/core/text/localized_constants.h"
#include "game/level_shop/proposal_manager.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/inventory/player_item.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kPulsePeriod = 3.5f;                      // seconds
constexpr float kAppearTime = 0.25f, kVanishTime = 0.5f;  // seconds
}  // namespace

// --- the button

void AdaptiveButton::Build(const ProposalSlotData& slotData) {
    slotData_ = slotData;
    hidden_ = false;
    const PlayerItemStarsInfo* stars = slotData.item->GetStarsInfo();
    const bool forAdvert = stars && stars->IsRewardedVideoUpgradeMarker();
    freeButtonVisuals->SetActive(slotData.model == PurchaseModel::Free);
    moneyButtonVisuals->SetActive(slotData.model == PurchaseModel::Money);
    claimButtonVisuals->SetActive(slotData.model == PurchaseModel::WatchAd);
    chooseButtonVisuals->SetActive(slotData.model == PurchaseModel::SurvivalMode && !forAdvert);
    adButtonVisuals->SetActive(slotData.model == PurchaseModel::SurvivalMode && forAdvert);
    Refresh();
}

void AdaptiveButton::Refresh() {
    if (hidden_ || !slotData_.item) return;
    const bool isAvailable = ProposalManager::IsAvailable(slotData_), isOfUse = slotData_.item->IsOfUse();
    moneyText->text = isOfUse ? std::to_string(slotData_.price) : LocalizedConstants::Full.Value();
    moneyIcon->SetActive(isOfUse);
    const MoneyLook& look = isAvailable ? available : locked;
    moneyButtonBG->color = look.key.top;
    moneyButtonBG->style.below = look.key.below;
    moneyButtonBG->style.lipColor = look.key.lip;
    moneyText->color = look.text;
    moneySaleIcon->SetActive(isAvailable && PlayerInventory::instance->CostCoefficient < 0.99f);
    adAvailableImage->SetActive(isAvailable);
    adLockedImage->SetActive(!isAvailable);
}

void AdaptiveButton::SetInteractable(bool interactable) {
    cardButton->SetInteractable(interactable);
    costButton->SetInteractable(interactable);
}

void AdaptiveButton::ShowButton(float seconds) {
    costButton->Object().SetActive(true);
    costButton->Object().SetLocalScale(1);
    costButtonCanvas->alpha = 0;
    if (seconds > 0) tween::Fade(*costButtonCanvas, 1, seconds);
}

void AdaptiveButton::HideButton() {
    hidden_ = true;
    cardButton->autoScale = false;
    cardButton->UpdateButton();
    SetInteractable(false);
    SceneObject& button = costButton->Object();
    const Tween vanishing = slotData_.model == PurchaseModel::Free
                                ? tween::Fade(*costButtonCanvas, 0, kVanishTime)
                                : tween::Scale(button, 0, kVanishTime).SetEase(Ease::InCubic);
    Tween(vanishing).OnComplete(this, [&button] { button.SetActive(false); });
}

void AdaptiveButton::PulseCard(float offset) {
    if (hidden_) return;
    cardButton->autoScale = true;
    cardButton->autoScaleTime = kPulsePeriod;
    cardButton->autoScaleOffset = offset;
    cardButton->UpdateButton();
}

// --- the slot

void ProposalSlot::OnCreated() {
    rollingCards->Rolled.Add<&ProposalSlot::OnRolled>(this);
    adaptiveButton->cardButton->Clicked.Add<&ProposalSlot::OnClick>(this);
    adaptiveButton->costButton->Clicked.Add<&ProposalSlot::OnClick>(this);
}

void ProposalSlot::Build(const ProposalSlotData& slotData, SceneObject& flyInTarget, bool isAnimated) {
    flyInTarget_ = &flyInTarget;
    isAnimated_ = isAnimated;
    taken_ = false;
    cardFlare->SetActive(false);
    if (takenSign) takenSign->SetActive(false);
    rollingCards->Build(slotData);
    adaptiveButton->Build(slotData);
}

void ProposalSlot::Show() {
    adaptiveButton->ShowButton(0);
    DisableControls();
}

void ProposalSlot::StartRoll(float additionalTime) {
    if (isAnimated_) {
        rollingCards->StartRolling(additionalTime);
    } else {
        rollingCards->ShowRealCard();
    }
}

void ProposalSlot::OnRolled() {
    PlayUiSound(AudioPlace::UI_Equip_Appear);
    UIProposalCardShop& card = *rollingCards->CentralCard();
    card.PlayStarsAnimation();
    cardFlare->SetActive(card.Item()->heroSpecific != kNoHero);
    adaptiveButton->ShowButton(kAppearTime);
    RollingEnded(*this);
}

void ProposalSlot::EnableControls() {
    if (!taken_) adaptiveButton->SetInteractable(true);
}

void ProposalSlot::Take() {
    taken_ = true;
    if (takenSign) takenSign->SetActive(true);
    adaptiveButton->HideButton();
    cardFlare->SetActive(false);
    PlayUiSound(AudioPlace::UI_Equip_Select);
    rollingCards->CentralCard()->Item()->Click(CentralPosition(), flyInTarget_->Position());
    StartRoutine(rollingCards->FlyIn(flyInTarget_));
}

}  // namespace game
