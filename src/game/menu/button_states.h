#pragma once
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "game/widgets/button.h"

namespace game {

// How a button of the menu shows that its screen is locked, or has news.
class UIButtonStates final : public Component {
public:
    enum class State { Active = 0, Locked = 1, Notified = 2 };
    static constexpr float NormalAlpha = 1;
    static constexpr float LockedAlpha = 0.3f;

    bool bounceIfNotified = true;
    Ref<UIButton> button;
    Ref<Image> buttonBG;
    Ref<Image> lockImage;
    Ref<SceneObject> notification;  // the badge
    struct Ground {
        Color color;
        RectStyle style;
    };
    Ground lockedButton, unlockedButton;  // looks of the button's background
    Ref<CanvasGroup> content;
    State initialState = State::Active;

    State MyState() const { return myState_; }
    void SetMyState(State state);

    void OnCreated() override { SetMyState(initialState); }

private:
    State myState_ = State::Active;
};

}  // namespace game
