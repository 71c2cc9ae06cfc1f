#include "game/events/quests/quest_progress_bar.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/look/icons_data_pack.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/quests/quest_manager.h"
#include "game/events/quests/stars_bar.h"
#include "game/screens/counters/currency_adder.h"
#include "game/screens/rewards/reward_widget.h"
#include "game/widgets/lock.h"
#include "game/widgets/time_format.h"
#include "game/widgets/ui_sound.h"

namespace game {

void UIQuestProgressBar::OnEnabled() {
    Listen<&UIQuestProgressBar::ShowTimeLeft>(QuestManager::TimerTick);
    RewardManager::EventRewardItemVisualised.Add<&UIQuestProgressBar::OnRewardItemVisualized>(this);
    Listen<&UIQuestProgressBar::OnFlyIn>(UICurrencyAdder::FlyIn);
}
void UIQuestProgressBar::OnDisabled() {
    RewardManager::EventRewardItemVisualised.Remove<&UIQuestProgressBar::OnRewardItemVisualized>(this);
}

void UIQuestProgressBar::SetData(const Data& data) {
    data_ = data;
    tokenContainer->SetActive(data.HasHeroUnlocked);
    heroContainer->SetActive(!data.HasHeroUnlocked);
    tween::Kill(tokenCanvasGroup.Get());
    tween::Kill(heroCanvasGroup.Get());
    tokenCanvasGroup->alpha = data.HasHeroUnlocked ? 1 : 0;
    heroCanvasGroup->alpha = 1 - tokenCanvasGroup->alpha;
    if (data.Reward) {
        const RewardItem& item = data.Reward->items.front();
        if (data.HasHeroUnlocked) {
            tokensWidget->SetDataAndIcon(item);
        } else {
            heroNameText->text = HeroManager::GetDefinition(item.hero).HeroName();
            heroImage->sprite = IconsDataPack::GetSkinIcon(item.hero, false);
            lock->Close();
            lock->Object().SetActive(true);
        }
    }
    flashImage->Object().SetActive(false);
    tween::Kill(progressImage.Get());
    tween::Kill(progressBarContainer.Get());
    progressBarContainer->SetLocalScale(1);
    progressImage->fillAmount =
        static_cast<float>(data.CurrentProgress) / static_cast<float>(data.MaxProgress);
    ShowProgress();
    for (const Ref<UICurrencyAdder>& adder : addersPool) adder->targetTransform = starsFlyToTarget;
}

void UIQuestProgressBar::ShowProgress() {
    progressText->text = std::to_string(data_.CurrentProgress) + "/" + std::to_string(data_.MaxProgress);
}

void UIQuestProgressBar::SetCounter(int value) {
    data_.CurrentProgress = value;
    tween::Kill(progressImage.Get());
    tween::FillTo(*progressImage, static_cast<float>(value) / static_cast<float>(data_.MaxProgress), 0.4f);
    ShowProgress();
}

void UIQuestProgressBar::ShowTimeLeft(std::chrono::milliseconds left) { timerText->text = ClockText(left); }

// --- stars that fly in

UICurrencyAdder& UIQuestProgressBar::FindFreeAdder() const { return UICurrencyAdder::Choose(addersPool); }

Routine UIQuestProgressBar::OnRewardItemVisualized(RewardItem item, Vec3 origin, CurrencyFlight path) {
    if (item.type != RewardType::Stars || !path) co_return;
    co_await Seconds(0.5f);
    co_await FindFreeAdder().Visualise(item, origin, path);
}

void UIQuestProgressBar::OnFlyIn(UICurrencyAdder& adder, const RewardItem&, int amount) {
    if (std::ranges::find(addersPool, &adder, &Ref<UICurrencyAdder>::Get) == addersPool.end()) return;
    BounceAnimation(amount);
    PlayUiSound(AudioPlace::UI_Quest_Star_Finish);
}

void UIQuestProgressBar::BounceAnimation(int amount) {
    SceneObject& container = *progressBarContainer;
    tween::Kill(&container);
    container.SetLocalScale(0.85f);
    Sequence bounce(&container);
    bounce.Append(tween::Scale(container, 1.3f, 0.12f).SetEase(Ease::OutCirc));
    bounce.Append(tween::Scale(container, 1, 0.2f).SetEase(Ease::OutSine));
    SetCounter(data_.CurrentProgress + amount);
}

// --- a full bar

Routine UIQuestProgressBar::RewardAnimation() {
    if (!data_.Reward) co_return;
    co_await Seconds(0.6f);
    Image& flash = *flashImage;
    flash.Object().SetActive(true);
    flash.color = kWhite.WithAlpha(0.5f);
    tween::Fade(flash, 1, 0.04f);
    tween::Scale(*progressBarContainer, Vec3(1.1f, 1.1f, 1), 0.3f);
    co_await Seconds(0.3f);

    if (!Pay()) co_return;
    tween::Scale(*progressBarContainer, 1, 0.3f).SetEase(Ease::OutElastic);
    tween::Fade(flash, 0, 0.28f).SetEase(Ease::InCirc);
    co_await Seconds(0.3f);
    flash.Object().SetActive(false);
    co_await ShowNextReward();
    EndRewardAnimation();
}

bool UIQuestProgressBar::Pay() {
    if (!std::exchange(data_.NeedToShowReward, false) || !data_.Reward ||
        !CurrencyManager::instance->TrySpend(RewardType::Stars, data_.MaxProgress,
                                             "quest_progress_bar_reward"))
        return false;
    RewardManager::ApplyReward(data_.Reward);
    paid_ = data_.Reward;
    return true;
}

Routine UIQuestProgressBar::ShowNextReward() {
    if (!data_.HasHeroUnlocked) {
        co_await lock->UnlockAnimation();
        co_await tween::Fade(*heroCanvasGroup, 0, 0.3f);
        SetData(StarsBar::GetData());    // the stars are spent; a full bar brings tokens from now on
        data_.NeedToShowReward = false;  // another full bar waits until the window opens next
        tokenCanvasGroup->alpha = 0;
        co_await tween::Fade(*tokenCanvasGroup, 1, 0.3f);
        co_return;
    }
    tween::Fade(*tokensImage, 0.2f, 2).OnComplete(this, [this] {
        tokensWidget->SetDataAndIcon(data_.Reward->items.front());
        tween::Fade(*tokensImage, 1, 0.5f);
    });
    data_.CurrentProgress -= data_.MaxProgress;
    ShowProgress();
    co_await tween::FillTo(*progressImage,
                           static_cast<float>(data_.CurrentProgress) / static_cast<float>(data_.MaxProgress),
                           0.3f);
}

void UIQuestProgressBar::EndRewardAnimation() {
    if (!paid_) return;
    const RewardPtr paid = std::exchange(paid_, nullptr);
    RewardAnimationEnded(paid, rewardOrigin->Object().Position(), CurrencyAnimations::Circle);
}

}  // namespace game
