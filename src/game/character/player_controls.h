#pragma once
#include "game/base/shared_values.h"
#include "game/base/singletons.h"
#include "game/character/steering.h"

namespace game {

// Has the hero run where the finger that steers has gone since it touched. The joystick on the screen only
// shows it.
class PlayerControls2 final : public SingletonMono<PlayerControls2> {
public:
    // Way of the finger in widths of an upright screen: nothing happens up to the first, full speed from the
    // second.
    float minRad = Steering::kStill;
    float maxRad = Steering::kFullSpeed;
    float lerpPower = 15;  // how fast the stick follows the finger, per second
    Vector2Reference stick = SharedValues::stickDirection;
    Vector2Reference magnetic = SharedValues::magneticPull;
    FloatReference slowF = SharedValues::stickSpeed;

    // That finger in such widths from the lower left corner; zero without one.
    static Vec2 GetTouch();

    void OnCreated() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    void ClickUpdate();
    Vec2 GetStick();

    bool cameOut_ = false;  // the finger has left the dead zone since it touched
    Vec2 start_{0};
    Vec2 target_{0};
};

}  // namespace game
