#pragma once
#include <functional>

#include "engine/canvas/text.h"
#include "game/base/singletons.h"
#include "game/ui/window/popup.h"

namespace game {

class UIButton;
class UITimerWidget;

// A screen of the tower event that appears without an animation.
class TowerScreen : public UIWindow {
public:
    bool IsPopup() const override { return false; }
    Parameters GetParameters() override { return WithoutLevel(); }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;
};

// The screen from which the player enters the tower event. It shows how long the event still runs.
class UITeslaEventLaunchScreen final : public TowerScreen {
public:
    static inline Event<> LaunchButtonClicked, BackButtonClicked;

    Ref<UIButton> launchButton, backButton;
    Ref<UITimerWidget> widget;
    Ref<Text> eventName;

    void Init() override;
    void Build() override;
    CounterStates GetCountersState() override { return {}; }

private:
    void OnLaunchClicked();
};

class TeslaEventLaunchScreenController final : public SingletonMono<TeslaEventLaunchScreenController> {
public:
    void GoToTower();

    void OnCreated() override;

private:
    void UiLaunchScreen_OnBackButtonClicked();
};

// Tells the player that the event is over.
class UIFinishScreen final : public TowerScreen {
public:
    static inline Event<> AcceptButtonClicked;

    Ref<UIButton> acceptButton;

    void Init() override;
    void Build() override {}
    Routine ShowAnimation() override;
};

class FinishScreenController final : public SingletonMono<FinishScreenController> {
public:
    void OnCreated() override;

private:
    void OnAcceptButtonClicked();
};

// Congratulates the player on a finished tower; nothing opens it yet. Both of its buttons confirm.
class UITowerCompletePopup final : public UISwiftPopup {
public:
    struct Model {};
    static inline Event<> Confirmed;

    Ref<UIButton> confirmButton;

    void Init() override;
    void Build() override;
    void Close() override { Confirmed(); }

private:
    Model model_;
};

class TowerCompletePopupController final : public SingletonMono<TowerCompletePopupController> {
public:
    void Show(UITowerCompletePopup::Model model, std::function<void()> confirmed);
    UITowerCompletePopup::Model GetModel() const { return model_; }

    void OnCreated() override;

private:
    void OnConfirmed();

    UITowerCompletePopup::Model model_;
    std::function<void()> confirmed_;
};

}  // namespace game
