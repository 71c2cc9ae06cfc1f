#pragma once
#include <vector>

#include "engine/core/event.h"
#include "game/core/types/reward.h"
#include "game/screens/rewards/reward_item_builder.h"
#include "game/screens/rewards/reward_screen_base.h"

namespace game {

class UIBetterThanText;

// Presents the consolation of a contract that is given up. It is the player's already.
class UIDeathScreenReward final : public Component {
public:
    struct Range {
        int min, max;
    };
    // The player is told that he did better than so many percent of all players, drawn from one of these
    // ranges. Phase two is close to the contract's end.
    Range betterPhaseOne{55, 80}, betterPhaseTwo{80, 95};
    Ref<RectTransform> cardsHolder;
    Ref<UIBetterThanText> betterThan;
    UIRewardItemBuilder rewardItemBuilder;

    Event<> EventEnded;

    void Build(const Reward& reward, bool isPhaseTwo);
    void Appear();

private:
    Routine AppearRoutine();

    UIRewardScreenBase::Cards cards_;
};

}  // namespace game
