#include "game/screens/roulette/reward_roulette.h"

#include <algorithm>
#include <numeric>

#include "engine/canvas/canvas_tweens.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/screens/counters/event_progress_bar.h"
#include "game/screens/rewards/reward_item.h"
#include "game/screens/roulette/roulette_reward_item.h"
#include "game/ui/gems/gems_popup.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/ad_button.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
// Seconds.
constexpr float kShowTime = 1, kHideTime = 0.6f, kAfterPrize = 0.5f, kButtonsTime = 0.6f;
constexpr float kSmall = 0.3f;  // scale from which the popup grows, and to which it shrinks

int Spins() { return CurrencyManager::instance->GetCurrency(RewardType::Roulette); }
}  // namespace

void UIRewardRoulette::Init() {
    rollBtn->Clicked.Add<&UIRewardRoulette::Roll>(this);
    closeBtn->Clicked.Add<&UIRewardRoulette::Close>(this);
    rerollForGemsBtn->Clicked.Add<&UIRewardRoulette::RerollForGems>(this);
    rerollForAdsBtn->rewardedClick.Add<&UIRewardRoulette::Reroll>(this);
}

// --- contents

void UIRewardRoulette::Build() {
    if (IsOpened()) return;  // building the wheel again would grant another prize
    rolling_ = false;
    skip_ = -1;
    // The spin is used up in the same moment in which its prize is booked.
    if (Spins() > 0) CurrencyManager::instance->Spend(RewardType::Roulette, 1, "event_roulette_spin");
    const auto spin = RewardGeneratorChooser::GenerateEventRouletteSpinReward(EventType);
    reward_ = spin.reward;
    rerollCost_ = spin.rerollCost;

    // The last prize, which may be the hero, keeps its place.
    order_.resize(reward_->items.size());
    std::iota(order_.begin(), order_.end(), 0);
    for (int i = static_cast<int>(order_.size()) - 2; i > 0; --i)
        std::swap(order_[static_cast<size_t>(i)], order_[static_cast<size_t>(Random::Range(0, i + 1))]);
    chosenIndex_ = static_cast<int>(std::ranges::find(order_, spin.chosenIndex) - order_.begin());
    BuildCells();

    const auto bar = UIEventProgressBar::ModelFor(EventType, {reward_});
    eventProgressBar->Object().SetActive(bar.has_value());
    if (bar) eventProgressBar->Init(*bar);
    rollBtn->Object().SetActive(true);
    secondButtonsGroup->Object().SetActive(false);
    rerollCostText->text = std::to_string(rerollCost_);
}

void UIRewardRoulette::BuildCells() {
    for (const Ref<UIRewardItemBase>& item : std::exchange(rewardItems_, {}))
        if (item) engine::Destroy(item->Object());
    rewardItemFrames_.clear();
    for (size_t i = 0; i < order_.size(); ++i) {
        const RewardItem& item = reward_->items[static_cast<size_t>(order_[i])];
        UIRewardItemBase& cell = rewardItemBuilder.Build(*places[i], item, true);
        rewardItems_.push_back(&cell);
        rewardItemFrames_.push_back(cell.Object().GetComponent<UIRouletteItemFrame>());
    }
}

void UIRewardRoulette::SetFrames(int litIndex, float maxTime) {
    for (int i = 0; i < static_cast<int>(rewardItemFrames_.size()); ++i)
        rewardItemFrames_[static_cast<size_t>(i)]->SetFrameActivity(i == litIndex, maxTime);
}

void UIRewardRoulette::SetSecondButtons(bool interactable) {
    closeBtn->SetInteractable(interactable);
    rerollForGemsBtn->SetInteractable(interactable);
    rerollForAdsBtn->SetInteractable(interactable);
}

void UIRewardRoulette::OnFrame() {
    if (rolling_ || rewardItems_.empty()) return;
    currentIndexF_ =
        std::fmod(currentIndexF_ + Time::Delta() * passiveRollSpeed, static_cast<float>(rewardItems_.size()));
    SetFrames(static_cast<int>(currentIndexF_), 1 / passiveRollSpeed);
}

// --- in and out

Routine UIRewardRoulette::ShowAnimation() {
    Object().SetActive(true);
    rollBtn->SetInteractable(false);
    SetSecondButtons(false);
    PlayUiSound(AudioPlace::UI_Hero_Unlocked);
    tween::Kill(popup.Get());
    tween::Kill(back.Get(), true);
    const float alpha = back->color.a;
    back->SetAlpha(0);
    tween::Fade(*back, alpha, kShowTime);
    popup->SetLocalScale(kSmall);
    co_await tween::Scale(*popup, 1, kShowTime).SetEase(Ease::OutElastic, 1, 1);
    rollBtn->SetInteractable(true);
    closeBtn->SetInteractable(true);
}

Routine UIRewardRoulette::HideAnimation() {
    tween::Kill(popup.Get());
    co_await tween::Scale(*popup, kSmall, kHideTime).SetEase(Ease::InBack);
}

void UIRewardRoulette::Close() {
    SetSecondButtons(false);
    EventLeft();
    UISystem::Hide<UIRewardRoulette>();
}

// --- spinning

void UIRewardRoulette::Roll() {
    if (rolling_ || !IsOpened()) return;
    rollBtn->SetInteractable(false);
    SetSecondButtons(false);
    StartRoutine(RollRoutine());
}

Routine UIRewardRoulette::RollRoutine() {
    rolling_ = true;
    simulator.StartRoll(chosenIndex_, skip_, static_cast<int>(rewardItems_.size()));
    co_await NextTick();
    while (!simulator.Proceed(Time::Delta())) {
        if (simulator.IsIndexChanged()) {
            SetFrames(simulator.CurrentPosition, 1 / simulator.Speed);
            PlayUiSound(AudioPlace::UI_Roll);
        }
        co_await NextTick();
    }
    co_await ShowPrize();
    co_await Seconds(kAfterPrize);
    if (skip_ >= 0) {
        UISystem::Hide<UIRewardRoulette>();
        co_return;
    }
    rolling_ = false;
    SetSecondButtons(true);
    rollBtn->Object().SetActive(false);
    secondButtonsGroup->Object().SetActive(true);
    secondButtonsGroup->alpha = 0;
    tween::Fade(*secondButtonsGroup, 1, kButtonsTime).SetEase(Ease::OutCirc);
}

Routine UIRewardRoulette::ShowPrize() {
    const auto at = static_cast<size_t>(chosenIndex_);
    const Ref<UIRewardItemBase> cell = rewardItems_[at];
    rewardItemFrames_[at]->GiveShake();
    if (cell->RewardItem().type == RewardType::Hero) {
        co_await RewardManager::ShowRewardItemRoutine(cell->RewardItem(), cell->Object().Position(),
                                                      CurrencyAnimations::Circle);
    } else {
        co_await cell->GiveRewardAnimation();
    }
    rewardItemFrames_[at]->SetTaken();
}

// --- once more

bool UIRewardRoulette::CanReroll() const { return IsOpened() && !rolling_ && skip_ < 0; }

void UIRewardRoulette::RerollForGems() {
    if (!CanReroll()) return;
    if (!CurrencyManager::instance->TrySpend(RewardType::Gems, rerollCost_, "event_reroll"))
        return UISystem::BuildAndShow<UIGemsPopup>();
    Reroll();
}

void UIRewardRoulette::Reroll() {
    if (!CanReroll()) return;
    SetSecondButtons(false);
    skip_ = chosenIndex_;
    const int before = order_[static_cast<size_t>(chosenIndex_)];
    const int won = RewardGeneratorChooser::GenerateEventRouletteReroll(EventType, *reward_, before);
    chosenIndex_ = static_cast<int>(std::ranges::find(order_, won) - order_.begin());
    StartRoutine(RollRoutine());
}

// --- a spin that was won

void RewardRouletteController::OnEnabled() {
    SingletonMono::OnEnabled();
    RewardManager::EventRewardItemVisualised.Add<&RewardRouletteController::OnSpinVisualisation>(this);
}
void RewardRouletteController::OnDisabled() {
    RewardManager::EventRewardItemVisualised.Remove<&RewardRouletteController::OnSpinVisualisation>(this);
}

void RewardRouletteController::OnStarted() { missed_ = Spins(); }

bool RewardRouletteController::RouletteClosed() { return !UISystem::IsOpened<UIRewardRoulette>(); }

Routine RewardRouletteController::OnSpinVisualisation(RewardItem item, Vec3, CurrencyFlight) {
    if (item.type != RewardType::Roulette) co_return;
    // Spins out of other chests wait until those are opened.
    for (int spins = item.amount + std::exchange(missed_, 0); spins > 0 && Spins() > 0; --spins)
        co_await UISystem::SingleShowRoutine<UIRewardRoulette>();
}

}  // namespace game
