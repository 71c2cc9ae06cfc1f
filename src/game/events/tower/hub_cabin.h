#pragma once
#include <functional>
#include <vector>

#include "engine/routines/routine.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class DirectionalLight;
}

namespace game {
class DigitsSetter;
}

namespace game::tower {

// The glass cabin that carries the hero up the side of the tower.
class ElevatorController final : public Component {
public:
    Ref<DigitsSetter> digitsSetter;        // the floor it is on
    Ref<SceneObject> leftDoor, rightDoor;  // closed at an X scale of 1, open at 0
    Ref<SceneObject> character;            // who stands in it from the start; may be none
    Ref<SceneObject> characterParent;      // what carries whoever rides
    float characterPosY = 0;               // height at which he stands there

    void SetLevelPoints(std::vector<Vec3> levelPoints) { levelPoints_ = std::move(levelPoints); }
    void SetParent(SceneObject& rider);  // he gets in
    void SetPosition(int levelIndex);    // at once
    // Rides there; half-way `onMoveEnd` is called, so that the floor wakes while the cabin arrives.
    void Move(int levelIndex, std::function<void()> onMoveEnd);

    void OnCreated() override;

private:
    Routine MoveCoroutine(int levelIndex);
    Routine TurnCharacter();
    Vec3 LevelPoint(int levelIndex) const;
    void MoveDoors(float scale);

    std::vector<Vec3> levelPoints_;
    std::function<void()> moveEndAction_;
};

// The evening in which the towers stand, over the light of their location.
class LightController final : public Component {
public:
    Ref<DirectionalLight> light;
    Color fogColor = Color::Hex(0x8a6fc8);

    void OnCreated() override;

private:
    Routine LightUp();
};

}  // namespace game::tower
