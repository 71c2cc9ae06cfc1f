#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/text.h"
#include "game/economy/rewards/reward.h"
#include "game/ui/window/window.h"

namespace game {

class UIAdButton;
class UIButton;

// Offers tokens for an advert, to a player who has just spent some on a hero.
class UIMoreTokensPopup final : public UIWindow {
public:
    static constexpr const char* RewardedKey = "ad_rewarded_moretokens";

    Ref<RectTransform> panelRT;
    Ref<Text> tokensAmountText;
    Ref<Image> tokenIcon;  // from here they fly
    Ref<UIAdButton> claimButton;
    Ref<UIButton> closeButton;

    void Init() override;
    void Build() override;
    bool IsPopup() const override { return true; }
    CounterStates GetCountersState() override;
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

private:
    void GiveTokens();
    void Close();
    void ShowCloseButton();
    void SetButtonsInteractable(bool interactable);
    Routine CountDownRoutine(int amount);

    RewardPtr reward_;
};

}  // namespace game
