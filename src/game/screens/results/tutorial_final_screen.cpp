#include "game/screens/results/tutorial_final_screen.h"

#include "engine/canvas/canvas_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/assets_manager.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/widgets/entrances.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kSmall = 0.6f;  // scale from which things pop up
// Seconds.
constexpr float kHandOverTime = 0.4f, kCloseDelay = 0.5f, kFadeTime = 0.5f;
// Until all money has reached the counter, which is destroyed with the level.
constexpr float kLandingTime = 0.25f;
}  // namespace

void UITutorialFinalScreen::OnStarted() {
    shadeAlpha_ = shade->Alpha();
    playButton->Clicked.Add<&UITutorialFinalScreen::Continue>(this);
    Object().SetActive(false);
}

void UITutorialFinalScreen::AppearTutor() {
    tutorScreen_ = true;
    Appear();
}

void UITutorialFinalScreen::Build() {
    reward_ = RewardGeneratorChooser::GenerateTutorialReward();
    isBuilt_ = true;
}

void UITutorialFinalScreen::Appear() {
    if (!isBuilt_) Build();
    isBuilt_ = false;
    Object().SetActive(true);
    Object().SetAsLastSibling();
    ninjaImage->sprite = AssetsManager::GetSkinIcon(HeroManager::GetSelected());
    hasReward_ = !reward_->items.empty();
    moneyCollectedText->text = hasReward_ ? std::to_string(reward_->items.front().amount) : "";
    tween::Kill(myCanvas.Get());
    myCanvas->alpha = 1;
    for (Graphic* part : {static_cast<Graphic*>(moneyCollectedText.Get()),
                          static_cast<Graphic*>(rewardTitle.Get()), static_cast<Graphic*>(moneyImage.Get())})
        part->SetAlpha(1);
    StartRoutine(AppearRoutine());
}

Routine UITutorialFinalScreen::AppearRoutine() {
    for (SceneObject* hidden : {&tutorText->Object(), &tutorCompletedText->Object(), &playButton->Object(),
                                &ninjaImage->Object(), rewardTransform.Get()})
        if (hidden) hidden->SetActive(false);
    PlayUiSound(AudioPlace::UI_Popup_Apear);
    if (tutorScreen_) {
        FadeIn(*shade, shadeAlpha_, 0.39f);
        co_await Seconds(0.13f);
    }
    PopIn(ninjaImage->Object(), 1.1f, 0.65f);
    FadeIn(*ninjaImage, 1, 0.455f);
    co_await Seconds(0.065f);
    PopIn(tutorText->Object(), kSmall, 0.39f);
    PopIn(tutorCompletedText->Object(), kSmall, 0.39f);
    co_await Seconds(0.65f);
    if (rewardTransform && hasReward_) {
        PopIn(*rewardTransform, kSmall, 0.65f);
        co_await Seconds(0.65f);
    }
    playButton->SetInteractable(true);
    PopIn(playButton->Object(), kSmall, 0.39f);
}

void UITutorialFinalScreen::Continue() {
    playButton->SetInteractable(false);
    PlayUiSound(AudioPlace::UI_Button_Click);
    if (hasReward_) ShowHandOver();
    StartRoutine(CloseRoutine());
}

void UITutorialFinalScreen::ShowHandOver() {
    const RewardItem& money = reward_->items.front();
    StartRoutine(HandOver(moneyCollectedText, moneyImage, money.amount, kHandOverTime));
    StartRoutine(RewardManager::ShowRewardItemRoutine(money, moneyImage->Object().Position(),
                                                      CurrencyAnimations::Circle));
    tween::Fade(*rewardTitle, 0, 0.25f).SetDelay(kHandOverTime - 0.25f);
}

Routine UITutorialFinalScreen::CloseRoutine() {
    co_await Seconds(kCloseDelay);
    co_await tween::Fade(*myCanvas, 0, kFadeTime);
    co_await Seconds(kLandingTime);
    Object().SetActive(false);
    EventClose();
}

}  // namespace game
