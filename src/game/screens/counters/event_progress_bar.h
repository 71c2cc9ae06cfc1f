#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/core/types/flow_types.h"
#include "game/core/types/reward.h"
#include "game/widgets/currency_animations.h"

namespace game {

class UICurrencyAdder;
class UILock;

// Shows how many shards of an event's hero the player has. The bar catches the shards of a reward and, when
// they are enough, presents the hero.
class UIEventProgressBar final : public Component {
public:
    struct Model {
        game::HeroType HeroType = kNoHero;
        game::EventType EventType = game::EventType::None;
        bool HasHeroUnlocked = false;  // before this reward
        int CurrentProgress = 0;       // shards that the bar has shown so far
        int MaxProgress = 1;           // shards that unlock the hero
        RewardPtr Reward;              // the hero, for a full bar; null once he was presented
    };
    // Returns what the bar shows for these rewards, or nothing when the bar isn't needed. The live events set
    // it.
    static inline std::function<std::optional<Model>(EventType, const std::vector<RewardPtr>&)> modelFor;
    static std::optional<Model> ModelFor(EventType eventType, const std::vector<RewardPtr>& rewards) {
        return modelFor ? modelFor(eventType, rewards) : std::nullopt;
    }
    static inline Event<EventType, int> FlewIn;  // the event, and how many more shards are shown

    Ref<SceneObject> lockedParent, unlockedParent;  // the bar's looks before and after the hero is unlocked
    Ref<Text> progressText, unlockedText, heroNameText;
    Ref<Image> heroIconImage, progressImage;
    std::vector<Ref<Image>> shardProgressImages;
    Ref<SceneObject> scaleRoot;
    std::vector<Ref<UICurrencyAdder>> addersPool;
    Ref<RectTransform> unlockedShardsTarget, lockedShardsTarget;  // where the shards land
    Ref<UILock> lock;
    Ref<Image> fade;  // null: no template has one yet
    Ref<SceneObject> scalePartUnlocked;
    std::vector<Ref<SceneObject>> scalePartsLocked;

    void Init(const Model& model);
    void SetCounter(int newValue, bool animated);
    void BounceAnimation(int amount);
    UICurrencyAdder& FindFreeAdder() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Routine OnRewardItemVisualise(game::RewardItem item, Vec3 origin, CurrencyFlight path);
    void OnFlyIn(UICurrencyAdder& adder, const game::RewardItem& item, int share);

    Model model_;
    int coming_ = 0;  // shards that the bar has still to show
    float fadeAlpha_ = 1;
};

}  // namespace game
