#pragma once
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/text.h"
#include "engine/scene/scene_object.h"
#include "game/widgets/ad_button.h"

namespace game {

// The buttons below the wheel. Before the first spin that is Roll; then the two that pay for another roll,
// and after a while Exit.
class UIWheelRouletteButtons final : public Component {
public:
    enum class Kind { Roll = 0, RerollGems = 1, Exit = 2 };
    Event<Kind> Click;
    // Events of the button whose advert pays for another roll; that button raises no Click.
    Event<>& RerollAdShowPrepare() { return rerollAdButton->PrepareRewardedShow; }
    Event<bool>& RerollAdShowResultAcquired() { return rerollAdButton->RewardedShowResultAcquired; }

    Ref<CanvasGroup> mainCanvasGroup, exitCanvasGroup;
    Ref<UIButton> rollButton, rerollGemsButton, exitButton;
    Ref<UIAdButton> rerollAdButton;
    Ref<Text> rerollPriceText;

    void Init();
    void SetRolling();
    void SetRerolling(int price);
    void ShowExitButtonAnimated();
    void HideAllAnimated();
    void Hide();
    Routine ShowRoutine();

private:
    using Group = std::vector<Ref<UIButton>>;
    void ActivateButtonGroup(const Group& group, bool animated);
    void StopExitButton();

    Group rollGroup_, rerollGroup_;
};

}  // namespace game
