#include "game/screens/rewards/best_prize_reward_screen.h"

#include "engine/core/random.h"
#include "engine/scene/scene_object.h"
#include "game/screens/rewards/chest_visual.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/ad_button.h"
#include "game/widgets/animation_speed.h"

namespace game {

void UIBestPrizeRewardScreen::Init() {
    generalUI.collectButton->Clicked.Add<&UIRewardScreenBase::OnCollectClick>(this);
    if (auto* advert = dynamic_cast<UIAdButton*>(generalUI.rewardedButton.Get()))
        advert->rewardedClick.Add<&UIRewardScreenBase::OnRewardedClick>(this);
    if (generalUI.noThanksButton)
        generalUI.noThanksButton->Clicked.Add<&UIRewardScreenBase::OnNoThanksClick>(this);
}

void UIBestPrizeRewardScreen::Build() {
    UIRewardScreenBase::Build();
    if (!IsOpened()) generalUI.ActivateRewardButton();
}

void UIBestPrizeRewardScreen::CloseScreen() { UISystem::Hide(typeid(*this)); }

void UIBestPrizeRewardScreen::GenerateRewards() {
    betterThan->Init(betterThanMin, betterThanMax, Random::Value());
    UIRewardScreenBase::GenerateRewards();
}

void UIBestPrizeRewardScreen::SetToDefault() {
    UIRewardScreenBase::SetToDefault();
    buttonsHiding_.Stop();
    generalUI.Reset();
}

void UIBestPrizeRewardScreen::PreparePageWithReward(const Reward& reward) {
    using Layout = UIBossRewardGeneralParts::ButtonLayout;
    generalUI.MyButtonLayout = reward.isFree ? Layout::CollectButton : Layout::RewardedNoThanksButtons;
}

Routine UIBestPrizeRewardScreen::ShowAnimation() {
    Object().SetActive(true);
    generalUI.Close();
    rootObject->SetActive(true);
    GenerateRewards();
    co_await AppearRoutine();
}

Routine UIBestPrizeRewardScreen::AppearRoutine() {
    co_await generalUI.AppearLogoRoutine();
    co_await betterThan->AppearRoutine();
    co_await Seconds(AnimationSpeedParameters::BetterThanK());
    co_await betterThan->DisappearRoutine();
    generalUI.HideLogo();
    co_await AppearCurrentPageRoutine();
}

Routine UIBestPrizeRewardScreen::AppearPageRoutine(int pageIndex) {
    co_await UIRewardScreenBase::AppearPageRoutine(pageIndex);
    co_await generalUI.AppearButtonsRoutine();
}

void UIBestPrizeRewardScreen::StopPageAppear() {
    UIRewardScreenBase::StopPageAppear();
    buttonsHiding_ = StartRoutine(generalUI.HideButtonsRoutine());
}

Routine UIBestPrizeRewardScreen::HideAnimation() {
    StopPage();
    EventClosed();
    StartRoutine(HideBestPrizePreview());  // disappears together with its chest
    if (CurrentChestVisual) co_await CurrentChestVisual->DisappearRoutine();
    co_await generalUI.DisappearLogoRoutine();
    generalUI.HideShade();
    rootObject->SetActive(false);
}

}  // namespace game
