#pragma once
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "game/core/types/reward.h"
#include "game/ui/window/window.h"
#include "game/widgets/button.h"

namespace game {

class UIDeathScreen;
class UIDeathScreenReward;
class UILastChancePopup;

// The contract has failed. The player goes on with it, or begins it anew, then with a consolation for the way
// he came. The screen only tells which; the level's flow acts.
class UIDeathScreen final : public UIWindow {
public:
    static inline Event<> EventContractContinued;
    static inline Event<> EventContractRestarted;

    Ref<SceneObject> content;  // all that is seen
    Ref<Image> shade;
    Ref<Text> contractText, failedText;
    Ref<Image> failedImage;
    Ref<UILastChancePopup> lastChanceObject;
    Ref<UIDeathScreenReward> deathScreenReward;
    Ref<UIButton> restartBtn;  // on a contract's first level, where there is nothing to go on with
    std::vector<Ref<SceneObject>> enableIfMission, disableIfMission;

    void RestartPressed();

    void Init() override;
    void Destroy() override;
    void Build() override;
    bool IsPopup() const override { return false; }
    bool IsRemembered() const override { return false; }  // the choice is made once
    Parameters GetParameters() override { return WithoutLevel(); }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

private:
    void OnRevive();
    void OnLoseProgressPopup();
    Routine ShowReward();
    void ConfirmRestartContract();
    bool Decide();  // false when the player has chosen already

    RewardPtr reward_;  // null: he has not come far enough for one
    bool isPhaseTwo_ = false;
    bool isDecided_ = false;
    float shadeAlpha_ = 0;  // its own
};

}  // namespace game
