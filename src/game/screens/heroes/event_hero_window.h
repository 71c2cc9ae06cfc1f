#pragma once
#include "game/core/types/flow_types.h"
#include "game/ui/window/window.h"

namespace game {

class UIButton;
class UIEventProgressBar;

// Catches the shards that the player picks up in a level, and shows the progress towards their hero. Play
// goes on meanwhile, and the window closes by itself when it has shown everything.
class UIEventHeroWindow final : public UIWindow {
public:
    Ref<UIEventProgressBar> shardsView;
    Ref<UIButton> closeButton;

    // To be called before the window is shown; the amount is above 0.
    void SetRewardAmount(EventType eventType, int shardsAmount);

    void Init() override;
    void Build() override {}
    bool IsPopup() const override { return true; }
    Parameters GetParameters() override { return {}; }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

    void OnFrame() override;

private:
    void Close();

    bool hasBegun_ = false;  // the bar has appeared since the window was shown
};

}  // namespace game
