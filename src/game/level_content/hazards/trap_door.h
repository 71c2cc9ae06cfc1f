#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class MeshRenderer;
}

namespace game {

// One of two hatches in the floor. A hero who steps on it falls in and is thrown out of its partner. On the
// way no enemy can aim at him.
class TrapDoor final : public Component {
public:
    static inline Event<bool> EventCharacterEntered;  // true: a hatch took the hero; false: he is out again
    static inline Event<> EventCharacterJumped;       // raised at the jump into a hatch, and out of the other

    static constexpr float kRollOut = 1.8f;  // metres that the hero rolls from the hatch that throws him out

    Ref<TrapDoor> linkedDoor;
    Ref<SceneObject> flapL, flapR;  // hinged at their outer edges
    Ref<MeshRenderer> coloredMesh;  // its second material takes the pair's colour
    Color colorScheme{1, 0, 0, 1};
    float activationDelay = 1;      // seconds before a used hatch works again
    float flyTime = 0.5f;           // seconds from one hatch to the other
    Ref<SceneObject> exitPosition;  // the hero rolls out towards it

    bool IsActive() const { return isActive_; }
    void Open() { TurnFlaps(80, 0.15f); }
    void Close() { TurnFlaps(0, 0.25f); }

    void OnStarted() override;
    void OnTriggerEnter(Collider& other) override;
    // The hero may stand on the hatch already when it works again.
    void OnTriggerStay(Collider& other) override { OnTriggerEnter(other); }
    void OnTriggerExit(Collider& other) override;

private:
    Routine Fly(Vec3 landing, Vec3 rollOut);
    void ActivateLater();
    void TurnFlaps(float angle, float seconds);  // degrees

    bool isActive_ = true;
};

}  // namespace game
