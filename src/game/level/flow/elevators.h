#pragma once
#include <vector>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/level/flow/level_end_node.h"

namespace game {

// The cabin that brings the hero, and hostages who came along, up into the level.
class ElevatorStart final : public SingletonMono<ElevatorStart> {
public:
    Event<> EventArrived;

    float startDepth = 4;               // metres below the floor at which the ride begins
    float arrivalTime = 1.3f;           // seconds that the ride takes
    float doorsOpenDelay = 1.4f;        // seconds; the sound of the doors follows a moment later
    float doorsOpenTime = 0.25f;        // seconds
    float controlsAllowedDelay = 1.4f;  // seconds from the start of the ride to EventArrived
    float doorsShiftRange = 0.9f;       // metres each door slides
    Ref<SceneObject> cabine, doorL, doorR;
    std::vector<Ref<SceneObject>> spawnTransform;  // places in the cabin, the first for the hero

    Routine StartAnimation();
    // Lets somebody rise with the cabin.
    void RaiseTransform(SceneObject& rider);
    Pose GetSpawnPlacement(int index) const;  // the last place when there are too few
};

// The cabin that takes the hero away from the level.
class ElevatorEnd final : public LevelEndNode {
public:
    float doorsOpenTime = 0.35f;      // seconds
    float doorsShiftRange = 0.9f;     // metres
    float doorsOpenDelay = 0;         // seconds
    float elevatorStartDelay = 0.3f;  // seconds between the last turn inside and the rise
    float elevatorMoveHeight = 7;     // metres
    float elevatorMoveTime = 1.4f;    // seconds
    Ref<SceneObject> doorL, doorR, cabine;

    void RiseManually() override;
    void TakeUnitInside(IEnterEndNode& unit, float speedUpK, float delay) override;
    void OnStarted() override;

protected:
    void SetupAfterEnterEvent() override;

private:
    void MoveDoors(float shift);
    void CloseDoors();
    void MoveCabinUp();

    float doorLDefaultX_ = 0, doorRDefaultX_ = 0;
};

}  // namespace game
