#pragma once
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/core/sound/audio_places.h"
#include "game/modes/frozen/robots_collection.h"

namespace game {

class BoxFrozen;
class ElectricBossDoor;
class RobotBossFsm;

// For each lock of the door, hides a robot in one of the level's ice boxes, and waits for the robot's death.
class FrozenDoorController final : public Component {
public:
    Event<> Completed;                    // the last lock has opened, and the door opens
    Event<Vec3, LockColorType> BossDied;  // where the robot died, and the colour of its lock

    Ref<ElectricBossDoor> bossDoor;
    std::vector<Ref<BoxFrozen>> frozenBoxes;
    Ref<SceneObject> cameraIntroTarget;
    int locksCount = 2;
    const RobotsCollection* robots = nullptr;
    AudioPlace audioAppearLock = AudioPlace::UI_Button_Click;
    AudioPlace audioRemoveLock = AudioPlace::IceLock_Dissapear;  // for every lock but the last
    AudioPlace audioUnlocked = AudioPlace::IceDoor_Unlocked;

    void InitDoor();
    const std::vector<LockColorType>& LockColorTypes() const { return lockColorTypes_; }
    Vec3 CameraIntroPosition() const;
    void ActivateNextLock();
    void RemoveLock(LockColorType lockColorType);
    void OnBossActivated(RobotBossFsm& robot, LockColorType lockColorType);

private:
    static std::vector<LockColorType> GetRandomLockColors(int colorCount);
    std::vector<BoxFrozen*> GetRandomBoxes(int boxCount) const;
    Routine WaitRobotDeathRoutine(Ref<RobotBossFsm> robot, LockColorType lockColorType);
    void OnAllLocksUnlocked();

    std::vector<LockColorType> lockColorTypes_;
};

}  // namespace game
