#pragma once
#include "engine/canvas/button.h"
#include "engine/canvas/rect_transform.h"
#include "engine/tweens/tween.h"
#include "game/ui/window/window.h"

namespace game {

// Slides one counter of the top bar in and out, as the window on top wants it. Its currency is that of the
// UICurrencyCounterBase on the same object.
class UICurrencyCounterAnimator final : public Component {
public:
    Ref<RectTransform> counter;  // the panel that slides
    Ref<Button> button;          // optional; does what the window says
    float hidePositionY = 215;   // of the hidden panel, units; shown it is at 0
    float autoHideDelay = 5;     // seconds

    // Ends when the panel has slid in. A counter that the window does not want leaves again after a while.
    Routine Show();
    void Hide();
    void UpdateCounter(const UIWindow::CounterStates& counterStates);
    static void InitButton(Button& button, const UIWindow::CounterState& state);

    static constexpr int kOrder = 10;  // the row of counters has its places by then
    void OnCreated() override;
    void OnWidgetFrame() override;

private:
    Tween TweenShowingStateSwitch(bool isShowing);
    Routine ScheduleAutoHide();
    bool IsToStay() const { return shouldBeActive_ && !isAutoHideEnabled_; }

    RewardType rewardType_ = RewardType::Money;
    bool shouldBeActive_ = false;
    bool isAutoHideEnabled_ = false;
    bool isShowing_ = false;
    float timeBeforeAutoHide_ = 0;  // seconds
    RoutineHandle autoHide_;
    std::optional<float> seenX_;  // where the panel is seen, along the row; none while it is out of sight
};

}  // namespace game
