#include "game/screens/results/gem_rush_screen.h"

#include "engine/canvas/canvas_tweens.h"
#include "game/core/config/remote_config.h"
#include "game/core/sound/audio_places.h"
#include "game/core/text/localized_constants.h"
#include "game/economy/assets_manager.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/entrances.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
// The button names the amount, so that the player doesn't think he gives up what he collected.
const LocalizedString kTake{"loc_gem_rush_take", "TAKE {0}"};

constexpr float kComeFrom = 0.6f;  // scale from which things grow in
// Seconds.
constexpr float kPlainClaimDelay = 2.25f;  // the advert is offered first
constexpr float kCountTime = 0.4f, kFade = 0.5f;
}  // namespace

int UIGemRushScreen::ClaimMultiplier() { return RemoteConfigInitter::GemRushRewardMultiplier; }

void UIGemRushScreen::Init() {
    claimMultiplyBtnText->text = ClaimMultiplier() == 2 ? LocalizedConstants::GemRushMultiplyButtonX2
                                                        : LocalizedConstants::GemRushMultiplyButtonX3;
    shadeAlpha_ = shade->Alpha();
    captionAlpha_ = nothanksText->Alpha();
    content->SetActive(false);
}

void UIGemRushScreen::SetRewardImage(Image& image, RewardType rewardType) {
    image.sprite = AssetsManager::GetIcon(rewardType);
}

void UIGemRushScreen::Build() {
    for (SceneObject* hidden :
         {&shade->Object(), &collectedRT->Object(), &claimBtn->Object(), &claimMultiplyBtn->Object()})
        hidden->SetActive(false);
    rewards_ = RewardGeneratorChooser::GenerateGemRushReward();
    isClaimed_ = false;

    const auto first = [](const RewardPtr& reward) {
        return reward && !reward->items.empty() ? reward->items.front() : RewardItem{RewardType::Money, 0};
    };
    const RewardItem collected = first(RewardExtensions::GetFirstFree(rewards_));
    collectedAmount_ = collected.amount;
    SetRewardImage(*rewardImage, collected.type);
    rewardCollectedText->text = std::to_string(collected.amount);
    nothanksText->text = kTake.Format(collected.amount);
    const RewardItem offered = first(RewardExtensions::GetFirstNonFree(rewards_));
    SetRewardImage(*buttonImage, offered.type);
    rewardButtonText->text = std::to_string(offered.amount);

    tween::Kill(myCanvas.Get());
    myCanvas->alpha = 1;
    rewardImage->SetAlpha(1);
    rewardCollectedText->SetAlpha(1);
}

Routine UIGemRushScreen::ShowAnimation() {
    Object().SetActive(true);
    content->SetActive(true);
    FadeIn(*shade, shadeAlpha_, 0.45f);
    co_await Seconds(0.15f);
    GrowIn(collectedRT->Object(), kComeFrom, 0.4f, Ease::OutQuad);
    co_await Seconds(0.25f);
    AppearClaimButton(*claimMultiplyBtn);
    StartRoutine(AppearPlainClaim());
}

Routine UIGemRushScreen::AppearPlainClaim() {
    co_await Seconds(kPlainClaimDelay);
    if (isClaimed_) co_return;
    claimBtn->Object().SetLocalScale(1);
    claimBtn->Object().SetActive(true);
    claimBtn->SetInteractable(true);
    FadeIn(*nothanksText, captionAlpha_, 0.6f).SetEase(Ease::OutCirc);
}

Routine UIGemRushScreen::HideAnimation() {
    co_await NextTick();
    content->SetActive(false);
}

void UIGemRushScreen::AppearClaimButton(UIButton& button) {
    button.SetInteractable(true);
    PopIn(button.Object(), kComeFrom, 0.5f);
}

void UIGemRushScreen::HideButton(UIButton& button) {
    button.SetInteractable(false);
    ShrinkAway(button.Object(), kComeFrom, 0.33f, Ease::InCirc);
}

void UIGemRushScreen::HideButtons() {
    HideButton(*claimBtn);
    HideButton(*claimMultiplyBtn);
}

// --- the choice

bool UIGemRushScreen::Claim() {
    if (!IsOpened() || std::exchange(isClaimed_, true)) return false;
    PlayUiSound(AudioPlace::UI_Button_Click);
    HideButtons();
    return true;
}

void UIGemRushScreen::OnClaim() {
    if (Claim()) StartRoutine(ShowHandOver({RewardType::Money, collectedAmount_}));
}

void UIGemRushScreen::OnClaimx3() {
    if (!Claim()) return;
    // Granted at once, since a player who leaves now has already watched the advert.
    RewardManager::ApplyRewards(rewards_);
    StartRoutine(Multiply());
}

Routine UIGemRushScreen::Multiply() {
    const int multiplied = collectedAmount_ * ClaimMultiplier();
    rewardCollectedText->text = std::to_string(multiplied);
    GrowIn(rewardCollectedText->Object(), 1.3f, 0.6f, Ease::OutCirc).SetDelay(0.3f);
    co_await Seconds(0.9f);
    co_await ShowHandOver({RewardType::Money, multiplied});
}

Routine UIGemRushScreen::ShowHandOver(RewardItem item) {
    if (item.amount > 0)
        StartRoutine(RewardManager::ShowRewardItemRoutine(item, rewardImage->Object().Position(),
                                                          CurrencyAnimations::Circle));
    co_await HandOver(rewardCollectedText, rewardImage, item.amount, kCountTime);
    co_await Seconds(0.5f);
    co_await tween::Fade(*myCanvas, 0, kFade);
    UISystem::Hide<UIGemRushScreen>();
}

}  // namespace game
