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

// Shows gains of one currency. This base class only slides its counter into view.
class UICurrencyCounterBase : public Component {
public:
    RewardType type = RewardType::Money;
    Ref<UICurrencyCounterAnimator> animator;  // optional

    // Part of the presentation of every reward item; ends at once for other currencies.
    virtual Routine OnRewardItemVisualise(RewardItem item, Vec3 origin, CurrencyFlight path);

    void OnCreated() override;
};

// A counter whose number grows as icons land in it. What the player spends is subtracted at once.
class UICurrencyCounter final : public UICurrencyCounterBase {
public:
    std::vector<Ref<UICurrencyAdder>> addersPool;  // one for each flight that can run at the same time
    Ref<RectTransform> currencyFlyInPosition;      // where icons land
    Ref<Image> iconImage;                          // bounces when an icon lands
    Ref<Text> counterText;
    EventType eventType = EventType::None;  // for shards: the event whose hero they belong to

    // Returns how much of a currency the player owns already, but hasn't been shown yet.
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

    int currentAmount_ = 0;  // the amount that is shown
};

}  // namespace game
