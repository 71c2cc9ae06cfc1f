#include "game/screens/results/death_screen.h"

#include "game/core/save/states_flow.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/results/contract_failed.h"
#include "game/screens/results/death_screen_reward.h"
#include "game/screens/results/last_chance_popup.h"
#include "game/widgets/entrances.h"

namespace game {

void UIDeathScreen::Init() {
    UILastChancePopup::EventReviveButton.Add<&UIDeathScreen::OnRevive>(this);
    UILastChancePopup::EventLoseProgressButton.Add<&UIDeathScreen::OnLoseProgressPopup>(this);
    restartBtn->Clicked.Add<&UIDeathScreen::RestartPressed>(this);
    deathScreenReward->EventEnded.Add<&UIDeathScreen::ConfirmRestartContract>(this);
    shadeAlpha_ = shade->Alpha();
    content->SetActive(false);
}

void UIDeathScreen::Destroy() {
    UILastChancePopup::EventReviveButton.Remove<&UIDeathScreen::OnRevive>(this);
    UILastChancePopup::EventLoseProgressButton.Remove<&UIDeathScreen::OnLoseProgressPopup>(this);
    restartBtn->Clicked.Remove<&UIDeathScreen::RestartPressed>(this);
}

void UIDeathScreen::Build() {
    const DeathReward death = RewardGeneratorChooser::GenerateDeathReward();
    reward_ = death.reward;
    isPhaseTwo_ = death.isPhaseTwo;
    if (reward_) RewardManager::ApplyReward(reward_);
    isDecided_ = false;

    const bool mission = CurrentFlow() == LevelFlowType::Missions;
    for (const Ref<SceneObject>& object : enableIfMission) object->SetActive(mission);
    for (const Ref<SceneObject>& object : disableIfMission) object->SetActive(!mission);
    restartBtn->SetInteractable(true);
}

Routine UIDeathScreen::ShowAnimation() {
    Object().SetActive(true);
    for (SceneObject* hidden :
         {&contractText->Object(), &failedText->Object(), &failedImage->Object(), &restartBtn->Object(),
          &lastChanceObject->Object(), &deathScreenReward->Object()})
        hidden->SetActive(false);
    content->SetActive(true);

    co_await ShowContractFailed(*shade, shadeAlpha_, *contractText, *failedText, *failedImage);

    if (LevelManager::instance->CurrentLevelIndex() != 0) {
        lastChanceObject->Appear();
    } else {
        PopIn(restartBtn->Object(), kFailedSmall, kFailedPopTime);
    }
}

Routine UIDeathScreen::HideAnimation() {
    co_await NextTick();
    content->SetActive(false);
}

// --- the choice

bool UIDeathScreen::Decide() { return IsOpened() && !std::exchange(isDecided_, true); }

void UIDeathScreen::OnRevive() {
    if (Decide()) EventContractContinued();
}

void UIDeathScreen::RestartPressed() {
    restartBtn->SetInteractable(false);
    if (Decide()) EventContractRestarted();
}

void UIDeathScreen::OnLoseProgressPopup() {
    if (!Decide()) return;
    if (!reward_) return ConfirmRestartContract();
    lastChanceObject->Disappear([this] { StartRoutine(ShowReward()); });
}

Routine UIDeathScreen::ShowReward() {
    for (SceneObject* gone : {&contractText->Object(), &failedText->Object(), &failedImage->Object()})
        ShrinkAway(*gone, kFailedSmall, kFailedPopTime, Ease::InCirc);
    deathScreenReward->Build(*reward_, isPhaseTwo_);
    co_await Seconds(kFailedPopTime);  // the skull vanishes first, since the reward's words take its place
    deathScreenReward->Appear();
}

void UIDeathScreen::ConfirmRestartContract() { EventContractRestarted(); }

}  // namespace game
