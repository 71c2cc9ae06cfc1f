#pragma once
#include <functional>
#include <vector>

#include "game/core/types/reward.h"
#include "game/offers/offer_popup.h"

namespace game {

class RewardWidget;

// Offers money, tokens and gems in the tower event, once the player has won enough towers.
class UIStartedPackPopup final : public UIOfferPopup {
public:
    struct Model {
        RewardItem Money, Tokens, Gems;
        LocalTimer* Timer = nullptr;
    };

    static inline Event<> Clicked, Closed;

    Ref<RewardWidget> moneyReward, tokensReward, gemsReward;

    // Lets the rewards fly to their counters one after the other, and calls `onShown` a moment later.
    void VisualizeReward(std::vector<RewardItem> items, std::function<void()> onShown);

    void Build() override;
    void Close() override { Closed(); }

private:
    void Take() override { Clicked(); }
    void SetButtonsInteractable(bool interactable);
    static Routine VisualizeRoutine(Ref<UIStartedPackPopup> popup, std::vector<RewardItem> items,
                                    std::function<void()> onShown);
};

}  // namespace game
