#pragma once
#include <chrono>
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/core/types/reward.h"
#include "game/widgets/currency_animations.h"

namespace game {

class RewardWidget;
class UICurrencyAdder;
class UILock;

// The bar of the stars that quests bring. When it is full, the player gets a hero, and from then on tokens.
class UIQuestProgressBar final : public Component {
public:
    struct Data {
        bool HasHeroUnlocked = false;
        int CurrentProgress = 0;  // stars
        int MaxProgress = 1;
        RewardPtr Reward;  // for a full bar
        bool NeedToShowReward = false;
    };
    // Raised once the player has the reward; its icons fly from the given position.
    using RewardAnimationEndDelegate = Event<const RewardPtr&, Vec3, const CurrencyFlight&>;
    static inline RewardAnimationEndDelegate RewardAnimationEnded;

    // --- what a full bar brings
    Ref<SceneObject> tokenContainer, heroContainer;
    Ref<CanvasGroup> tokenCanvasGroup, heroCanvasGroup;
    Ref<Text> heroNameText;
    Ref<Image> heroImage;
    Ref<UILock> lock;  // on the hero
    Ref<RewardWidget> tokensWidget;
    Ref<Image> tokensImage;
    // --- the bar
    Ref<Text> timerText, progressText;
    Ref<Image> progressImage;
    Ref<SceneObject> progressBarContainer;  // bounces when a star arrives
    Ref<Image> flashImage;
    Ref<RectTransform> starsFlyToTarget, rewardOrigin;
    std::vector<Ref<UICurrencyAdder>> addersPool;  // the flights of stars

    void SetData(const Data& data);
    const Data& GetData() const { return data_; }
    void SetCounter(int value);
    void ShowTimeLeft(std::chrono::milliseconds left);
    Routine RewardAnimation();
    // Takes the stars of a full bar and gives its reward; false when it isn't full or was paid for already.
    bool Pay();
    // Raises RewardAnimationEnded for a reward that was given but not shown yet.
    void EndRewardAnimation();
    UICurrencyAdder& FindFreeAdder() const;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    Routine OnRewardItemVisualized(RewardItem item, Vec3 origin, CurrencyFlight path);
    void OnFlyIn(UICurrencyAdder& adder, const RewardItem& item, int amount);
    void BounceAnimation(int amount);
    Routine ShowNextReward();
    void ShowProgress();

    Data data_;
    RewardPtr paid_;  // a reward that was given but not shown yet
};

}  // namespace game
