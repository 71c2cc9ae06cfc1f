#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/core/types/flow_types.h"
#include "game/events/tower/tower_builder.h"

namespace engine {
class ParticleSystem;
}

namespace game::tower {

class CameraController;
class ElevatorController;

// The hub of the tower event. The player climbs the tower floor by floor: he enters the open one, and when he
// has won it the hub hands him its reward and takes him up to the next. From the top of a finished tower he
// goes over to a new one.
class TowerController final : public SingletonMono<TowerController> {
public:
    static constexpr int kOrder = 0;  // after the managers of the level
    static constexpr game::EventType EventType = game::EventType::Tesla;

    using UnlockLevel = Event<int>;
    // Never raised, since no floor has to be unlocked for keys. It would carry their number.
    static inline UnlockLevel EventLevelUnlocked;
    Event<> EventEnteredLevel;

    Ref<SceneObject> firstTowerTransform;  // the foot of the tower that is climbed
    Ref<SceneObject> levelOffset;          // one floor above that foot
    std::vector<Builder::GameModePrefabData> prefabsData;
    Ref<ElevatorController> elevator;
    Ref<CameraController> camera;
    Ref<ParticleSystem> fireWorks;  // over a finished tower
    const Template* lockedLevelWidgetPrefab = nullptr;
    Ref<SceneObject> secondTower;  // where a finished tower stands
    Ref<SceneObject> secondTowerTransform;
    Ref<ElevatorController> secondElevator;
    Vec3 cameraOffset{0, -7.44f, -32};  // from the foot of a tower
    Vec3 fireworksShift{0};

    static float GetLevelHeight();
    static float TowerHeight();  // of the current tower
    static Vec3 FirstFloor();

    // Shows a new tower from its top down.
    void StartIntro(std::function<void()> callback, float delay);
    void OnButtonClicked();  // the player enters the open floor
    void OnNoCardClicked();
    void ResumeFireworks();
    void StopFireworks();

    void OnStarted() override;
    void OnFrame() override;

private:
    std::unique_ptr<Builder> BuildTower(const TowerPack& pack, SceneObject& towerTransform,
                                        ElevatorController& elevator);
    static std::vector<Vec3> GetLevelPoints(const TowerPack& pack, const SceneObject& levelsStartTransform);

    // --- when the hub opens
    Routine InitAfterLevelManager();
    Routine ResetRun();
    void InitTower(Builder& builder, ElevatorController& elevator, int currentLevel, int unlockedLevel);
    void InitLockedLevel(Builder& builder, ElevatorController& elevator, int currentLevel, int unlockedLevel);
    void EnableFloor(Builder& builder, ElevatorController& elevator, int level);
    void SetCameraStartPosition();
    void OnShowMainMenu();
    void OnChestScreenShow();
    void OnChestScreenHide();

    // --- after a floor that was won
    void ShowReward();
    void MoveToUnlockedLevel();
    void OnMainMenuPreOutro();
    void StartOutro();
    void PlayFireWorks(Vec3 targetPosition);
    void OpenFloor(Builder& builder, int level);

    // The player came to this hub from a finished tower, which stands beside the next one. Stays true until
    // the hub is left.
    bool NeedSecondTower() const { return builderOldTower_ != nullptr; }

    bool isFlying_ = false;  // the camera flies over a tower, and taps are blocked
    std::unique_ptr<Builder> builderMain_, builderOldTower_;  // the old one: null without a finished tower
};

}  // namespace game::tower
