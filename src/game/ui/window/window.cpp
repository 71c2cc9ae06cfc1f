#include "game/ui/window/window.h"

#include "engine/canvas/canvas_group.h"
#include "engine/scene/scene_object.h"
#include "game/ui/window/ui_system.h"

namespace game {

UIWindow::CounterStates UIWindow::GetCountersState() {
    CounterStates states;
    for (const RewardType type : UISystem::CounterRewardTypesOrder) states.push_back({.rewardType = type});
    return states;
}

UIWindow::Parameters UIWindow::GetParameters() { return {.counterStates = GetCountersState()}; }
UIWindow::Parameters UIWindow::WithoutLevel() {
    return {.counterStates = GetCountersState(), .JoystickEnabled = false, .LevelProgressNodeEnabled = false};
}

void UIWindow::AcceptTouches(bool accept, bool letThrough) {
    CanvasGroup& group = Object().GetOrAddComponent<CanvasGroup>();
    group.interactable = accept;
    group.blocksTouches = !letThrough;
}

void UIWindow::Show(Component& runner) {
    isOpened_ = true;
    AcceptTouches(true, false);
    running_.Stop();
    const int turn = ++turn_;
    Run(runner, ShowRoutine(turn), turn);
}

void UIWindow::Hide(Component& runner, bool letTouchesThrough) {
    isOpened_ = false;
    AcceptTouches(false, letTouchesThrough);
    running_.Stop();
    const int turn = ++turn_;
    Run(runner, HideRoutine(turn), turn);
}

void UIWindow::Run(Component& runner, Routine routine, int turn) {
    RoutineHandle started = runner.StartRoutine(std::move(routine));
    if (turn == turn_) {
        running_ = started;
        return;
    }
    // A listener in the routine's first step has shown or hidden the window again, perhaps to the end.
    started.Stop();
    if (!isOpened_ && !isAnimating_) Object().SetActive(false);
}

Routine UIWindow::ShowRoutine(int turn) {
    Showing();
    if (turn != turn_) co_return;
    isAnimating_ = true;
    co_await ShowAnimation();
    if (turn != turn_) co_return;
    isAnimating_ = false;
    Shown();
}

Routine UIWindow::HideRoutine(int turn) {
    Hiding();
    if (turn != turn_) co_return;
    isAnimating_ = true;
    co_await HideAnimation();
    if (turn != turn_) co_return;
    Object().SetActive(false);
    isAnimating_ = false;
    Hidden();
}

Routine UIWindowExtensions::WaitForShowRoutine(Ref<UIWindow> window) {
    co_await Until([=] { return !window || (window->IsOpened() && !window->IsAnimating()); });
}

Routine UIWindowExtensions::WaitForHideRoutine(Ref<UIWindow> window) {
    co_await Until([=] { return !window || (!window->IsOpened() && !window->IsAnimating()); });
}

}  // namespace game
