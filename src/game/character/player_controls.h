#pragma once
#include "game/base/shared_values.h"
#include "game/base/singletons.h"
#include "game/character/steering.h"

namespace game {

// Makes the hero run in the direction in which the steering finger has moved since it came down. The joystick
// on the screen only shows the finger.
class PlayerControls2 final : public SingletonMono<PlayerControls2> {
public:
    // How far the finger has moved, in widths of an upright screen: until it has moved `minRad` the hero
    // stands, from `maxRad` on he runs at full speed.
    float minRad = Steering::kStill;
    float maxRad = Steering::kFullSpeed;
    float lerpPower = 15;  // how fast the stick follows the finger, per second
    Vector2Reference stick = SharedValues::stickDirection;
    Vector2Reference magnetic = SharedValues::magneticPull;
    FloatReference slowF = SharedValues::stickSpeed;

    // Where the steering finger is, in widths of an upright screen from the lower left corner; zero without
    // one.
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
