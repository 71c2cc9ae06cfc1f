#include "game/screens/counters/event_progress_bar.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/look/icons_data_pack.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/screens/counters/currency_adder.h"
#include "game/widgets/entrances.h"
#include "game/widgets/lock.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kFadeIn = 0.6f, kBarIn = 0.65f, kFillTime = 0.4f, kExit = 0.35f;  // seconds
constexpr float kIconJump = 1.15f, kIconJumpTime = 0.25f;

void Jump(SceneObject& part) {
    tween::Kill(&part);
    part.SetLocalScale(kIconJump);
    tween::Scale(part, 1, kIconJumpTime).SetEase(Ease::OutCirc);
}
}  // namespace

void UIEventProgressBar::OnCreated() {
    if (fade) fadeAlpha_ = fade->Alpha();
}

void UIEventProgressBar::OnEnabled() {
    RewardManager::EventRewardItemVisualised.Add<&UIEventProgressBar::OnRewardItemVisualise>(this);
    Listen<&UIEventProgressBar::OnFlyIn>(UICurrencyAdder::FlyIn);
}
void UIEventProgressBar::OnDisabled() {
    RewardManager::EventRewardItemVisualised.Remove<&UIEventProgressBar::OnRewardItemVisualise>(this);
    // When the player leaves while shards are flying, they count as shown, so that the next bar is right.
    if (const int left = std::exchange(coming_, 0); left > 0) FlewIn(model_.EventType, left);
}

void UIEventProgressBar::Init(const Model& model) {
    model_ = model;
    heroNameText->text = HeroManager::GetDefinition(model.HeroType).HeroName();
    heroIconImage->sprite = IconsDataPack::GetHeroEventProgressBarIcon(model.HeroType);
    const auto shard = IconsDataPack::GetHeroEventProgressBarShardIcon(model.HeroType);
    for (const Ref<Image>& image : shardProgressImages) image->sprite = shard;
    for (const Ref<UICurrencyAdder>& adder : addersPool)
        adder->SetIcon(IconsDataPack::GetHeroEventProgressBarShardAdderIcon(model.HeroType));
    SetCounter(model.CurrentProgress, false);
    lock->Close();
    lock->Object().SetActive(!model.HasHeroUnlocked);
    if (fade) fade->Object().SetActive(false);
    scaleRoot->SetActive(false);
}

void UIEventProgressBar::SetCounter(int newValue, bool animated) {
    model_.CurrentProgress = newValue;
    const int shown = model_.HasHeroUnlocked ? newValue : std::min(newValue, model_.MaxProgress);
    const float part = static_cast<float>(shown) / static_cast<float>(model_.MaxProgress);
    tween::Kill(progressImage.Get());
    if (animated) {
        tween::FillTo(*progressImage, part, kFillTime);
    } else {
        progressImage->fillAmount = part;
    }
    progressText->text = std::to_string(shown) + "/" + std::to_string(model_.MaxProgress);
    unlockedText->text = std::to_string(shown);
}

// Shards also land at other counters, which don't count here.
void UIEventProgressBar::OnFlyIn(UICurrencyAdder& adder, const game::RewardItem& item, int share) {
    const bool isOwn = std::ranges::find(addersPool, &adder) != addersPool.end();
    if (isOwn && item.type == RewardType::Shards) BounceAnimation(share);
}

void UIEventProgressBar::BounceAnimation(int amount) {
    PlayUiSound(AudioPlace::Money_Pickup);
    SetCounter(model_.CurrentProgress + amount, true);
    if (model_.HasHeroUnlocked) {
        Jump(*scalePartUnlocked);
    } else {
        for (const Ref<SceneObject>& part : scalePartsLocked) Jump(*part);
    }
    coming_ -= amount;
    FlewIn(model_.EventType, amount);
}

UICurrencyAdder& UIEventProgressBar::FindFreeAdder() const { return UICurrencyAdder::Choose(addersPool); }

Routine UIEventProgressBar::OnRewardItemVisualise(game::RewardItem item, Vec3 origin, CurrencyFlight path) {
    if (item.type != RewardType::Shards) co_return;
    coming_ += item.amount;
    if (fade) FadeIn(*fade, fadeAlpha_, kFadeIn);
    lockedParent->SetActive(!model_.HasHeroUnlocked);
    unlockedParent->SetActive(model_.HasHeroUnlocked);
    PopIn(*scaleRoot, 0.3f, kBarIn);
    co_await Seconds(0.3f);
    if (!Object().ActiveInHierarchy()) co_return;  // the player has left
    UICurrencyAdder& adder = FindFreeAdder();
    adder.targetTransform = model_.HasHeroUnlocked ? unlockedShardsTarget : lockedShardsTarget;
    co_await adder.Visualise(item, origin, path);
    co_await Seconds(1);
    if (model_.Reward && model_.CurrentProgress >= model_.MaxProgress) {
        const RewardPtr hero = std::exchange(model_.Reward, nullptr);
        co_await lock->UnlockAnimation();
        co_await RewardManager::ShowRewardItemRoutine(hero->items.front(), origin, path);
    }
    if (fade)
        tween::Fade(*fade, 0, kExit).OnComplete(fade.Get(), [this] { fade->Object().SetActive(false); });
    co_await ShrinkAway(*scaleRoot, 0.4f, kExit, Ease::InBack);
}

}  // namespace game
