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
    Ref<DigitsSetter> digitsSetter;        // shows the cabin's floor
    Ref<SceneObject> leftDoor, rightDoor;  // closed at an X scale of 1, open at 0
    Ref<SceneObject> character;            // the hero, if he is in this cabin from the start; else null
    Ref<SceneObject> characterParent;      // parent of the passenger
    float characterPosY = 0;               // local height of `character`

    void SetLevelPoints(std::vector<Vec3> levelPoints) { levelPoints_ = std::move(levelPoints); }
    void SetParent(SceneObject& rider);  // the rider gets into the cabin
    void SetPosition(int levelIndex);    // at once
    // Rides to the floor. Half-way it calls `onMoveEnd`, so that the floor lights up while the cabin arrives.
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

// Gives the hub the light and fog of evening, in place of those of its location.
class LightController final : public Component {
public:
    Ref<DirectionalLight> light;
    Color fogColor = Color::Hex(0x8a6fc8);

    void OnCreated() override;

private:
    Routine LightUp();
};

}  // namespace game::tower
