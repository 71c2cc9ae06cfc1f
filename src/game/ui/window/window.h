#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/types/reward_type.h"

namespace game {

// Base of every screen and popup. A window knows its contents and how it comes and goes; UISystem opens and
// closes it, and sets up the rest of the screen as its parameters say while it is on top.
class UIWindow : public Component {
public:
    // One currency counter of the top bar.
    struct CounterState {
        RewardType rewardType = RewardType::Money;
        bool IsActive = true;  // it is shown when this and the next are set
        bool IsShowed = true;
        bool IsAutoHide = false;        // hides itself again after a while
        std::function<void()> OnClick;  // none hides the counter's button
    };
    using CounterStates = std::vector<CounterState>;

    struct Parameters {
        std::optional<CounterStates> counterStates;  // these four: unset leaves things as they are
        std::optional<bool> JoystickEnabled;
        std::optional<bool> UILightEnabled;  // in place of the level's light
        std::optional<bool> LevelProgressNodeEnabled;
        bool ClearWindowStackOnShow = false;  // there is no way back from here
    };

    Event<> Showing, Shown, Hiding, Hidden;

    bool IsOpened() const { return isOpened_; }  // from the start of its showing to that of its hiding
    bool IsAnimating() const { return isAnimating_; }

    virtual void Init() = 0;                            // once, while the window manager gets to know it
    virtual void Build() = 0;                           // fills it from what the game knows now
    virtual bool IsPopup() const = 0;                   // opens over the others instead of closing them
    virtual bool IsRemembered() const { return true; }  // there is a way back to it from what closes it
    virtual Parameters GetParameters();
    virtual void Destroy() {}
    virtual Routine ShowAnimation() = 0;  // starts by activating the object
    virtual Routine HideAnimation() = 0;
    virtual CounterStates GetCountersState();

protected:
    // The parameters of a window that hides the level: neither the stick nor the way of the contract is seen.
    Parameters WithoutLevel();

private:
    friend class UISystem;
    void Show(Component& runner);
    // What it no longer covers can be touched at once, or only when it is gone.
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
