#pragma once
#include <functional>
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "game/core/types/flow_types.h"
#include "game/core/types/reward_type.h"
#include "game/economy/rewards/presentation_list.h"

namespace game {

class UICurrencyAdder;
class UICurrencyCounterAnimator;

// Where gains of one currency are shown. This one only comes into view when there are some.
class UICurrencyCounterBase : public Component {
public:
    RewardType type = RewardType::Money;
    Ref<UICurrencyCounterAnimator> animator;  // optional

    // Part of the presentation of every reward item; ends at once for other currencies.
    virtual Routine OnRewardItemVisualise(RewardItem item, Vec3 origin, CurrencyFlight path);

    void OnCreated() override;
};

// A number that grows as icons land in it. What is spent leaves it at once.
class UICurrencyCounter final : public UICurrencyCounterBase {
public:
    std::vector<Ref<UICurrencyAdder>> addersPool;  // one for each flight at a time
    Ref<RectTransform> currencyFlyInPosition;      // where icons land
    Ref<Image> iconImage;                          // jumps with each of them
    Ref<Text> counterText;
    EventType eventType = EventType::None;  // of shards: those of this event's hero

    // What the player has of a currency without having seen how he got it: rewards that are still to be
    // shown.
    static inline std::function<int(RewardType)> notYetShown;

    Routine OnRewardItemVisualise(RewardItem item, Vec3 origin, CurrencyFlight path) override;

    void OnCreated() override;
    void OnStarted() override;

private:
    void OnSpend(RewardType type, int delta, int newAmount, const std::string& reason);
    void OnShardsChanged(HeroType hero, int delta, int newAmount, const std::string&);
    void OnLost(const RewardItem& item);
    void OnFlyIn(UICurrencyAdder& adder, const RewardItem& item, int share);
    int AmountInWallet() const;
    void SetAmount(int amount);
    void Grow(int share);

    int currentAmount_ = 0;  // as shown
};

}  // namespace game
