#include "game/modes/frozen/frozen_door_controller.h"

#include "engine/scene/scene_object.h"
#include "game/base/random_ext.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/modes/frozen/boss_door.h"
#include "game/modes/frozen/box_frozen.h"

namespace game {
namespace {
constexpr int kColors = 5;
}

void FrozenDoorController::InitDoor() {
    const int count = std::clamp(locksCount, 1, kColors);
    lockColorTypes_ = GetRandomLockColors(count);
    const std::vector<BoxFrozen*> boxes = GetRandomBoxes(count);
    for (size_t i = 0; i < boxes.size(); ++i) {
        const LockColorType color = lockColorTypes_[i];
        boxes[i]->AddRobot(*robots->GetRobotPrefab(color));
        boxes[i]->BossAppeared.Add(this, [=, this](RobotBossFsm& robot) { OnBossActivated(robot, color); });
    }
    bossDoor->SetLocks(lockColorTypes_);
    bossDoor->AllLocksUnlocked.Add<&FrozenDoorController::OnAllLocksUnlocked>(this);
}

std::vector<LockColorType> FrozenDoorController::GetRandomLockColors(int colorCount) {
    std::vector<LockColorType> colors;
    while (std::ssize(colors) < colorCount) {
        const LockColorType color = ElectricBossDoor::GetRandomLockColor();
        if (std::ranges::find(colors, color) == colors.end()) colors.push_back(color);
    }
    return colors;
}

std::vector<BoxFrozen*> FrozenDoorController::GetRandomBoxes(int boxCount) const {
    std::vector<BoxFrozen*> left;
    for (const Ref<BoxFrozen>& box : frozenBoxes)
        if (std::ranges::find(left, box.Get()) == left.end()) left.push_back(box.Get());
    if (std::ssize(left) < boxCount) throw Error("PLEASE ADD MORE BOXES ON LEVEL!");
    std::vector<BoxFrozen*> drawn;
    while (std::ssize(drawn) < boxCount) {
        drawn.push_back(ReturnRandom(left));
        std::erase(left, drawn.back());
    }
    return drawn;
}

Vec3 FrozenDoorController::CameraIntroPosition() const { return cameraIntroTarget->Position(); }

void FrozenDoorController::ActivateNextLock() {
    AudioManager::PlayAtPosition(audioAppearLock, Object().Position());
    bossDoor->ActivateNextLock();
}

void FrozenDoorController::RemoveLock(LockColorType lockColorType) {
    AudioManager::PlayAtPosition(bossDoor->IsLastLock() ? audioUnlocked : audioRemoveLock,
                                 Object().Position());
    bossDoor->UpdateLocks(lockColorType);
}

void FrozenDoorController::OnAllLocksUnlocked() {
    bossDoor->OpenDoor();
    Completed();
}

void FrozenDoorController::OnBossActivated(RobotBossFsm& robot, LockColorType lockColorType) {
    StartRoutine(WaitRobotDeathRoutine(&robot, lockColorType));
}

Routine FrozenDoorController::WaitRobotDeathRoutine(Ref<RobotBossFsm> robot, LockColorType lockColorType) {
    Vec3 place = robot->Position();
    co_await Until([&] {
        if (robot) place = robot->Position();
        return !robot || robot->Died();
    });
    BossDied(place, lockColorType);
}

}  // namespace game
