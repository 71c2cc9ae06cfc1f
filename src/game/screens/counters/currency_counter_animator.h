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
    Ref<Button> button;          // optional; the window on top sets what it does
    float hidePositionY = 215;   // y of the hidden panel in canvas units; the shown one is at 0
    float autoHideDelay = 5;     // seconds

    // Ends when the panel has slid in. It hides again after a while, unless the window on top wants it shown.
    Routine Show();
    void Hide();
    void UpdateCounter(const UIWindow::CounterStates& counterStates);
    static void InitButton(Button& button, const UIWindow::CounterState& state);

    static constexpr int kOrder = 10;  // after the row has placed its counters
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
    // The panel's x in the row as the player sees it. Unset when the panel begins to show, so that it doesn't
    // glide to its place from where it was before.
    std::optional<float> seenX_;
};

}  // namespace game
