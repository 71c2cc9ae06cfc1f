#include "game/level_shop/proposal_screen.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/widgets/animation_speed.h"
#include "game/widgets/pop_up_notificator.h"

namespace game {
namespace {
constexpr float kMoneyDelay = 0.5f, kPulseDelay = 1.8f;  // seconds after the last reel has stopped
constexpr float kHideTime = 0.35f;
// Seconds that the cards wait until the main menu has nearly gone, as it would shine through them.
constexpr float kMenuLeaves = 0.25f;
constexpr std::array kPulseOffsets{0.66f, 0.0f, 1.32f};  // seconds; the middle card begins
}  // namespace

void UIProposalScreen::OnCreated() {
    baseObject->SetActive(false);
    continueButton->button->Clicked.Add<&UIProposalScreen::OnContinueClick>(this);
    moneyButton->button->rewardedClick.Add<&UIProposalScreen::OnMoreMoneyClick>(this);
    ProposalSlot::Clicked.Add<&UIProposalScreen::OnSlotClick>(this);
    ProposalSlot::RollingEnded.Add<&UIProposalScreen::OnRollEnd>(this);
}

void UIProposalScreen::Build(const std::vector<ProposalSlotData>& slotsData, bool withContinue,
                             std::vector<int> moneyAmount, bool isAnimated) {
    slotsData_ = slotsData;
    withContinue_ = withContinue;
    moneyAmount_ = std::move(moneyAmount);
    // In the towers the cards appear where PLAY was, so they ignore a finger that keeps tapping. When the
    // player has to take a card, they react at once.
    for (const Ref<ProposalSlot>& slot : slots)
        for (UIButton* key : {slot->adaptiveButton->cardButton.Get(), slot->adaptiveButton->costButton.Get()})
            key->waitsForCalm = withContinue;
    baseObject->SetActive(true);
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i]->Object().SetActive(i < slotsData_.size());
        if (i < slotsData_.size()) slots[i]->Build(slotsData_[i], *flyInTarget, isAnimated);
    }
    // Centres the row when some slots are missing.
    const auto placeOf = [this](size_t slot) {
        return slots[slot]->Object().Rectangle()->AnchoredPosition();
    };
    const auto missing = static_cast<float>(slots.size() - slotsData_.size());
    row->SetAnchoredPosition((placeOf(1) - placeOf(0)) * missing / 2.0f);
}

void UIProposalScreen::Show() {
    activated_ = true;
    generalCanvasGroup->alpha = 1;
    rollingPanel->SetActive(true);
    rollingCanvasGroup->alpha = 0;
    tween::Fade(*rollingCanvasGroup, 1, 0.5f).SetDelay(kMenuLeaves);
    rollingPanel->SetLocalScale(0.7f);
    tween::Scale(*rollingPanel, 1, 0.4f).SetDelay(kMenuLeaves).SetEase(Ease::OutBack);

    moneyButton->Object().SetActive(false);
    continueButton->Object().SetActive(false);
    if (withContinue_) {
        const bool adverts = std::ranges::find(slotsData_, PurchaseModel::WatchAd,
                                               &ProposalSlotData::model) != slotsData_.end();
        continueButton->Prepare(
            (adverts ? continueButton->delayTimeWithRewarded : continueButton->delayTimeWithoutRewarded) *
            AnimationSpeedParameters::ProposalScreenK());
    }
    if (AnimationSpeedParameters::NeedAnimationsSpeedUp())
        delayBetweenRolls = AnimationSpeedParameters::DelayBetweenRolls;
    for (size_t i = 0; i < slotsData_.size(); ++i) {
        slots[i]->Show();
        slots[i]->StartRoll(delayBetweenRolls * static_cast<float>(i));
    }
}

void UIProposalScreen::OnFrame() {
    if (!activated_) return;
    for (size_t i = 0; i < slotsData_.size(); ++i) slots[i]->Refresh();
}

void UIProposalScreen::OnRollEnd(ProposalSlot&) {
    for (size_t i = 0; i < slotsData_.size(); ++i)
        if (slots[i]->IsRolling()) return;
    EnableInteractivity();
    pending_ = {SingletonTimer::AddTimer<&UIProposalScreen::OfferMoney>(kMoneyDelay, this),
                SingletonTimer::AddTimer<&UIProposalScreen::LetCardsPulse>(kPulseDelay, this)};
}

void UIProposalScreen::LetCardsPulse() {
    for (size_t i = 0; i < slots.size(); ++i) slots[i]->SetupCardAutoscale(kPulseOffsets[i]);
}

void UIProposalScreen::Hide(std::function<void()> onEnd) {
    for (const TimerHandle& timer : pending_) timer->Stop();
    DisableInteractivity();
    tween::Kill(rollingCanvasGroup.Get());
    tween::Fade(*rollingCanvasGroup, 0, 0.2f);
    tween::Fade(*generalCanvasGroup, 0, 0.3f);
    rollingPanel->SetLocalScale(1);
    tween::Scale(*rollingPanel, 0.85f, 0.3f).SetEase(Ease::OutBack);
    moneyButton->Disappear(0.5f, 0.15f, Ease::InCirc);
    SingletonTimer::AddTimer(kHideTime, this, [this, onEnd = std::move(onEnd)] {
        activated_ = false;
        baseObject->SetActive(false);
        onEnd();
    });
}

// --- slots

void UIProposalScreen::OnSlotClick(ProposalSlot& slot) {
    const auto found = std::ranges::find(slots, &slot);
    if (found != slots.end()) SlotPressed(static_cast<int>(found - slots.begin()));
}

void UIProposalScreen::FlyInCard(int index, std::function<void()> onLanded) {
    constexpr float kFlight = 0.375f;  // seconds
    continueButton->SetInteractable(false);
    slots[static_cast<size_t>(index)]->Take();
    SingletonTimer::AddTimer(kFlight, this, [this, onLanded = std::move(onLanded)] {
        continueButton->SetInteractable(true);
        onLanded();
    });
}

void UIProposalScreen::ShowError(int index, const std::string& error) {
    errors->ShowMessage(slots[static_cast<size_t>(index)]->CentralPosition(), error);
}

void UIProposalScreen::ShowContinue() { continueButton->Appear(); }

void UIProposalScreen::DisableInteractivity() {
    continueButton->SetInteractable(false);
    moneyButton->SetInteractable(false);
    for (const Ref<ProposalSlot>& slot : slots) slot->DisableControls();
}

void UIProposalScreen::EnableInteractivity() {
    for (const Ref<ProposalSlot>& slot : slots) slot->EnableControls();
}

// --- money for adverts

int UIProposalScreen::NextMoney() const {
    return currentAdMoney_ < moneyAmount_.size() ? moneyAmount_[currentAdMoney_] : 0;
}

void UIProposalScreen::OfferMoney() {
    if (NextMoney() > 0) moneyButton->Appear(NextMoney());
}

void UIProposalScreen::OnMoreMoneyClick() {
    ++currentAdMoney_;
    MoreMoneyPressed();
}

void UIProposalScreen::ReappearMoneyButton() {
    if (NextMoney() > 0) moneyButton->Reappear(NextMoney());
}
void UIProposalScreen::HideMoneyButton() { moneyButton->Disappear(0.3f, 0.5f, Ease::OutQuad); }

}  // namespace game
