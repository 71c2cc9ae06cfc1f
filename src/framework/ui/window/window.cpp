#include "framework/ui/window/window.h"

#include "engine/canvas/canvas_group.h"
#include "engine/scene/scene_object.h"
#include "framework/ui/window/ui_system.h"

namespace game {

UIWindow::CounterStates UIWindow::GetCountersState() {
    CounterStates states;
    for (const RewardType type : UISystem::CounterRewardTypesOrder) states.push_back({.rewardType = type});
    return states;
}

UIWindow::Parameters UIWindow::GetParameters() { return {.counterStates = GetCountersState()}; }

void UIWindow::AcceptTouches(bool accept) {
    CanvasGroup& group = Object().GetOrAddComponent<CanvasGroup>();
    group.interactable = accept;
    group.blocksTouches = accept;
}

void UIWindow::Show(Component& runner) {
    isOpened_ = true;
    running_.Stop();
    const int turn = ++turn_;
    AcceptTouches(true);
    const RoutineHandle routine = runner.StartRoutine(ShowRoutine(turn));
    if (turn == turn_) running_ = routine;  // a listener may have closed it again meanwhile
}

void UIWindow::Hide(Component& runner) {
    isOpened_ = false;
    running_.Stop();
    const int turn = ++turn_;
    AcceptTouches(false);
    const RoutineHandle routine = runner.StartRoutine(HideRoutine(turn));
    if (turn == turn_) running_ = routine;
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
