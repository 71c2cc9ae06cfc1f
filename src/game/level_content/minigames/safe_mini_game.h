#pragma once
#include <vector>

#include "game/level_content/minigames/mini_game.h"
#include "game/level_content/minigames/mini_game_overlay.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// The dial of a safe. The player turns it by dragging; a nose on the door touches the divisions that pass.
class UISafeMiniGame final : public MiniGameOverlay {
public:
    enum class ControlsStyle { Horizontal = 0, Vertical = 1, Joystick = 2 };
    static constexpr const char* MINIGAME_SAFE_FIRST_LAUNCH = "mg_safe_first";

    static inline Ref<UISafeMiniGame> instance;
    Event<> EventDivisionHitted;  // the nose touched the division that ListenToDivision chose

    std::vector<Ref<Collider>> allDivisions;  // around the dial
    Ref<Collider> lockerNose;
    Ref<SceneObject> lockerWheel;  // turns about its Z
    Ref<SceneObject> joystickCenter;
    Ref<SceneObject> door;
    Ref<SpriteRenderer> shiny;  // shows roughly where the next division is
    ControlsStyle controlsStyle = ControlsStyle::Horizontal;
    float sensitivity = 1;  // degrees for each pixel; with Joystick, a factor on the finger's angle
    // With Joystick, a finger nearer to the centre turns nothing. A phone's screen is about 1000 wide.
    float minimalDistance = 60;
    AudioPlace sectionHitSound = AudioPlace::None, unlockSound = AudioPlace::None;
    int soundAngleStep = 5;  // degrees between two clicks

    void Appear();
    void ListenToDivision(int divisionIndex);
    void AnimateWin();
    void AnimateDivisionHit() { StartRoutine(DivisionHit()); }
    void RotateWheelTo(float angle);
    float WheelAngle() const;
    float GetAngleFromControls(ControlsStyle style) const;

    void OnEnabled() override { instance = this; }

protected:
    void Play() override;

private:
    void TurnWheelTo(float angle);  // without a sound
    float GetAngleFromJoystick() const;
    Vec3 GetTouchPosition() const;
    bool IsDivisionHitted() const;
    int GetRandomIndexNear(int index) const;
    void RotateShinyTo(const SceneObject& division);
    Routine Teach();
    Routine DivisionHit();
    Routine Win();
    Routine Glow();

    int lastAngle_ = 0;
};

// The player must bring three divisions to the nose, one after the other.
class SafeMiniGame final : public MiniGame {
public:
    std::vector<int> winDivisionIndexes;  // three indexes into allDivisions

    void Appear() override;

protected:
    void StopHearing() override;

private:
    void OnDivisionHittedEvent();

    Ref<UISafeMiniGame> ui_;
    int divisionsHitCount_ = 0;
};

}  // namespace game
