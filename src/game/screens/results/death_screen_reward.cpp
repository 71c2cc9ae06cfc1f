#include "game/screens/results/death_screen_reward.h"

#include "engine/canvas/rect_transform.h"
#include "engine/core/random.h"
#include "engine/scene/world.h"
#include "game/screens/rewards/better_than_text.h"
#include "game/screens/rewards/reward_item.h"

namespace game {
namespace {
constexpr float kCardWidth = 300;
constexpr float kLookTime = 0.4f;  // seconds for each card, before they are handed over
}  // namespace

void UIDeathScreenReward::Build(const Reward& reward, bool isPhaseTwo) {
    for (const Ref<UIRewardItemBase>& card : std::exchange(cards_, {}))
        if (card) Destroy(card->Object());
    for (const RewardItem& item : reward.items) {
        UIRewardItemBase& card = rewardItemBuilder.Build(cardsHolder->Object(), item, reward.isFree);
        card.Object().SetActive(false);  // shown when its turn comes
        cards_.push_back(&card);
    }
    const Range& range = isPhaseTwo ? betterPhaseTwo : betterPhaseOne;
    betterThan->Init(static_cast<float>(range.min), static_cast<float>(range.max), Random::Value());
}

void UIDeathScreenReward::Appear() {
    Object().SetActive(true);
    StartRoutine(AppearRoutine());
}

Routine UIDeathScreenReward::AppearRoutine() {
    co_await betterThan->AppearRoutine();
    co_await Seconds(0.9f);
    for (int i = 0; i < static_cast<int>(cards_.size()); ++i) {
        UIRewardItemBase& card = *cards_[static_cast<size_t>(i)];
        const float x = UIRewardScreenBase::CalculateUiRewardItemLocalPositionX(cards_, i, kCardWidth);
        card.Object().Rectangle()->SetAnchoredPosition({x, 0});
        card.Object().SetActive(true);
        co_await card.AppearAnimation();
        co_await Seconds(0.1f);
    }
    co_await Seconds(kLookTime * static_cast<float>(cards_.size()));
    for (const Ref<UIRewardItemBase>& card : cards_) {
        StartRoutine(card->GiveRewardAnimation());
        StartRoutine(card->DisappearAnimation());
        co_await Seconds(0.18f);
    }
    co_await Seconds(0.8f);
    co_await betterThan->DisappearRoutine();
    EventEnded();
}

}  // namespace game
