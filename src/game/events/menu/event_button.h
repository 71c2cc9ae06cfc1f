#pragma once
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/menu/menu_event_button.h"

namespace game {

class LocalTimer;
class UIButton;
class UILock;
class UIPopUpNotificator;
class UITimerWidget;

// The button of a live event in the main menu. It opens the event, and shows how long the event still runs or
// when it begins. In the tower's hub it leads back to the core loop.
class UIEventButton final : public MenuEventButton {
public:
    enum class State { Started = 0, Finished = 1, Disabled = 2, Exit = 3 };
    struct Model {
        UIEventButton::State State = UIEventButton::State::Disabled;
        Ref<LocalTimer> Timer;          // of the running event, or of its pause
        int ContractIndexToEnable = 0;  // the event opens after this contract
        float Delay = 0;                // extra seconds before it slides in
        bool ShowAnimated = false;      // slides in
    };

    static inline Event<EventType> Click;      // the player wants to enter the event
    static inline Event<EventType> BackClick;  // the player wants to leave it

    float onboardingWaitTime = 0.6f;                       // seconds before the lock breaks
    Ref<SceneObject> enabledRoot, disabledRoot, exitRoot;  // one for each look
    Ref<UIButton> enabledButton, disabledButton, exitButton;
    std::vector<Ref<UITimerWidget>> widgets;
    Ref<Text> title, titleDisabled, titleExit;
    Ref<UIPopUpNotificator> notificator;
    Ref<SceneObject> particles;
    Ref<UILock> lock;
    Ref<RectTransform> pivot;  // the button's place in the tower's hub
    Ref<CanvasGroup> disabledRootCanvas, enabledRootCanvas;
    Ref<SceneObject> glowTransform, messageTransform;
    Vec2 showMoveDirection{-1, 0};  // side from which the button slides in

    Vec3 GlowPosition() const;     // pixels of the screen
    Vec3 MessagePosition() const;  // pixels of the screen

    void Setup(const Model& model);

    bool ShouldBeShown() const override;
    void Build(const MainMenuParameters& parameters) override;
    void Show(bool playButtonShowStarted) override;
    bool MustUnlock() const override;
    Routine UnlockAnimation() override;

    void OnCreated() override;

private:
    void UpdateVisual();
    void ShowStarted();
    void ShowTimers();
    void OnEnter();
    void OnLocked();
    void ExitTower();
    std::string OpensAtText() const;

    Model model_;
};

}  // namespace game
