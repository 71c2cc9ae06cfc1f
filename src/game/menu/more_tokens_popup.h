#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "game/core/types/reward.h"
#include "game/ui/window/popup.h"

namespace game {

class UIAdButton;

// Offers tokens for an advert to a player who has just upgraded a hero.
class UIMoreTokensPopup final : public UIPopup {
public:
    static constexpr const char* RewardedKey = "ad_rewarded_moretokens";

    Ref<Text> tokensAmountText;
    Ref<Image> tokenIcon;  // from here the tokens fly to their counter
    Ref<UIAdButton> claimButton;

    void Init() override;
    void Build() override;
    CounterStates GetCountersState() override;
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

private:
    void GiveTokens();
    void ShowCloseButton();
    void DisableButtons();
    Routine CountDownRoutine(int amount);

    RewardPtr reward_;
};

}  // namespace game
