#include "game/screens/rewards/stealth_reward_screen.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/screens/rewards/chest_visual.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/currency_animations.h"

namespace game {
namespace {
constexpr float kFlight = 0.9f, kOpening = 0.5f, kMoneyTime = 2, kBeforeClosing = 1;  // seconds
}

void UIStealthRewardScreen::Build() {
    if (IsOpened()) return;
    reward_ = RewardGeneratorChooser::GenerateStealthReward();
    case_->ResetState();
    fxMoney->SetActive(false);
}

Routine UIStealthRewardScreen::ShowAnimation() {
    Object().SetActive(true);
    shadeImage->Object().SetActive(true);
    co_await FlyIn();
    StartRoutine(case_->OpenRoutine());
    co_await Seconds(kOpening);
    fxMoney->SetActive(true);
    StartRoutine(RewardManager::ShowRewardItemRoutine(reward_->items.front(), case_->PlaceOnScreen(),
                                                      CurrencyAnimations::Circle));
    co_await Seconds(kMoneyTime);
    fxMoney->SetActive(false);
    co_await case_->DisappearRoutine();
    co_await Seconds(kBeforeClosing);
    CloseScreen();
}

Routine UIStealthRewardScreen::FlyIn() {
    SceneObject& holder = casesHolder->Object();
    tween::Kill(&holder);
    tween::Kill(casesHolder.Get());
    casesHolder->SetAnchoredPosition(flyOutCasePosition->AnchoredPosition());
    holder.SetLocalScale(0.3f);
    StartRoutine(case_->AppearRoutine());
    tween::Scale(holder, 1, kFlight * 0.5f).SetEase(Ease::OutSine);
    tween::MoveAnchored(*casesHolder, 0, 0, kFlight * 0.6f);
    tween::MoveAnchored(*casesHolder, 1, 0, kFlight * 0.75f).SetEase(Ease::OutBack);
    co_await Seconds(kFlight);
}

void UIStealthRewardScreen::OnCaseStartClose() { case_->Hide(); }

void UIStealthRewardScreen::CloseScreen() {
    EventCaseClosed();
    UISystem::Hide<UIStealthRewardScreen>();
}

Routine UIStealthRewardScreen::HideAnimation() {
    shadeImage->Object().SetActive(false);
    co_await NextTick();
}

}  // namespace game
