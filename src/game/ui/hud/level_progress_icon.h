#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"
#include "game/core/types/game_mode_type.h"

namespace engine {
class Image;
}

namespace game {

// The icon of a level, in the strip that shows the levels of the contract.
class UILevelProgessLevelIcon final : public Component {
public:
    enum class State {
        Clear = 0,  // still to come
        Red = 1,    // finished
        YellowBlinking = 2,
        TransitionToRed = 3,  // blinks, then turns red with a click
        RedBlinking = 4,
        KOSTYL_STATE = 5  // the progress is lost: its colour flies off and leaves the icon white
    };

    Ref<Image> defaultIcon, shopIcon, gemIcon, miniBossIcon;  // only one of these is shown
    Color defaultColor, passedColor, blinkingColor;
    float blinkSpeed = 6;  // radians a second

    void SetLevelType(GameModeType type);
    void SetState(State state, float startTimerValue);  // `startTimerValue`: seconds since the state began
    State GetState() const { return iconState_; }

    void OnFrame() override;

private:
    void Click();
    void LoseColor();

    Ref<Image> activeImage_;
    State iconState_ = State::Clear;
    float timer_ = 0;
};

}  // namespace game
