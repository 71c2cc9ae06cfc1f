#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/types/reward_type.h"

namespace game {

// Base of most screens and popups. A window knows its contents and how it comes and goes; UISystem opens and
// closes it, and sets up the rest of the screen as its parameters say while it is on top.
class UIWindow : public Component {
public:
    // One currency counter of the top bar.
    struct CounterState {
        RewardType rewardType = RewardType::Money;
        bool IsActive = true;  // the counter is shown when this and IsShowed are set
        bool IsShowed = true;
        bool IsAutoHide = false;        // hides itself again after a while
        std::function<void()> OnClick;  // without it, the counter's button is hidden
    };
    using CounterStates = std::vector<CounterState>;

    struct Parameters {
        // These four leave the screen as it is when they are unset.
        std::optional<CounterStates> counterStates;
        std::optional<bool> JoystickEnabled;
        std::optional<bool> UILightEnabled;  // replaces the level's light
        std::optional<bool> LevelProgressNodeEnabled;
        bool ClearWindowStackOnShow = false;  // there is no way back from here
    };

    Event<> Showing, Shown, Hiding, Hidden;

    bool IsOpened() const { return isOpened_; }  // from when it begins to show until it begins to hide
    bool IsAnimating() const { return isAnimating_; }

    virtual void Init() = 0;           // called once, when UISystem finds the window
    virtual void Build() = 0;          // fills the window with the current values
    virtual bool IsPopup() const = 0;  // a popup opens over other windows instead of closing them
    // Whether the player can go back to it from the window that closed it.
    virtual bool IsRemembered() const { return true; }
    virtual Parameters GetParameters();
    virtual void Destroy() {}
    virtual Routine ShowAnimation() = 0;  // must activate the object
    virtual Routine HideAnimation() = 0;
    virtual CounterStates GetCountersState();

protected:
    // The parameters of a window that hides the level, and with it the joystick and the strip of levels.
    Parameters WithoutLevel();

private:
    friend class UISystem;
    void Show(Component& runner);
    // With `letTouchesThrough`, what lies below can be touched at once, otherwise only when the window is
    // gone.
    void Hide(Component& runner, bool letTouchesThrough);
    Routine ShowRoutine(int turn);
    Routine HideRoutine(int turn);
    void Run(Component& runner, Routine routine, int turn);
    void AcceptTouches(bool accept, bool letThrough);

    bool isOpened_ = false;
    bool isAnimating_ = false;
    int turn_ = 0;  // grows with every show and hide; a routine of an earlier turn ends itself
    RoutineHandle running_;
};

struct UIWindowExtensions {
    // End as soon as the window is open, or closed, and stands still; at once if it does already.
    static Routine WaitForShowRoutine(Ref<UIWindow> window);
    static Routine WaitForHideRoutine(Ref<UIWindow> window);
};

}  // namespace game
