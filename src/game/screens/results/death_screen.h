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

// Shown when the contract has failed. The player continues it, or begins it anew. If he won enough levels, he
// has got a consolation either way, which is shown when he gives up. The screen only raises an event for his
// choice; the level's flow acts on it.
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
    Ref<UIButton> restartBtn;  // shown in a contract's first level, where there is no progress to keep
    std::vector<Ref<SceneObject>> enableIfMission, disableIfMission;

    void RestartPressed();

    void Init() override;
    void Destroy() override;
    void Build() override;
    bool IsPopup() const override { return false; }
    bool IsRemembered() const override { return false; }  // coming back would offer the choice again
    Parameters GetParameters() override { return WithoutLevel(); }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

private:
    void OnRevive();
    void OnLoseProgressPopup();
    Routine ShowReward();
    void ConfirmRestartContract();
    bool Decide();  // false when the player has chosen already

    RewardPtr reward_;  // null when the player has not won enough levels for one
    bool isPhaseTwo_ = false;
    bool isDecided_ = false;
    float shadeAlpha_ = 0;  // the shade's alpha at rest
};

}  // namespace game
