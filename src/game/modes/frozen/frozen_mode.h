#pragma once
#include <memory>
#include <optional>

#include "engine/routines/routine.h"
#include "game/character/hero_shelter.h"
#include "game/level/flow/default_modes.h"
#include "game/modes/frozen/robots_collection.h"

namespace game {

class BoxFrozen;
class CameraMover;
class FrozenDoorController;
class FrozenLevelIntro;
class FrozenPerk;
class IceBaseSnowStorm;
class RobotBossFsm;
class UICountDown;
class UIMarker;
class UIRollingSlotsWindow;
class UITemperatureBar;

// The door to the exit has several locks. To open them, the hero must beat the robots that sit in blocks of
// ice, while it gets colder.
class GameModeFrozen final : public GameModeWithElevatorsIntro {
public:
    GameModeFrozen();
    ~GameModeFrozen() override;

    Ref<FrozenLevelIntro> frozenLevelIntro;
    const RobotsCollection* robots = nullptr;
    const Template* frozenPerkObj = nullptr;  // has a FrozenPerk

    // --- the cold. Temperatures go from 0, which is frozen, to 1.
    float temperatureStep = 0.01f;
    float temperatureUpdateDelaySec = 1;
    float addHeat = 0.2f;       // temperature gained by a coffee or a robot's death
    float addHealth = 0.2f;     // health gained by a coffee
    float playerHitDamage = 1;  // damage to the hero at temperature 0, every temperatureUpdateDelaySec

    // --- a robot awakes
    int bossActivationTime = 3;              // numbers that are counted down
    float activationTimeMultiplayer = 0.5f;  // seconds for each number
    float bossActivationDelay = 0.5f;        // seconds after the last number

    // --- the camera: factor on its distance, the fraction of the remaining zoom made in each tick, and the
    // seconds for each thing that it shows
    float cameraOffset = 1.2f, cameraSpeed = 0.005f;
    float timeAfterRobotsRoll = 2, timeFadeRoll = 1;
    float timeMoveToBox = 1, timeStayOnBox = 1, timeReturnToPlayer = 1;
    float timeMoveToBoss = 0.5f, timeStayOnBoss = 1;
    float timeMoveToGate = 1, timeUnlockAnimation = 1.5f, timeMoveToPlayer = 1;

    float Temperature() const { return temperature_; }

    void Init() override;
    void DeInit() override;
    void StartIntro() override;
    void OnStartLevel() override;
    void WinLevel() override;

protected:
    void OnElevatorPlayerRiseEnded() override;

private:
    void FindPieces();
    void PrepareBoxes();
    void PrepareReels();

    // --- the intro
    void ShowReels();
    void OnSlotSpun();
    void OnAllSlotsSpun();
    Routine ReturnFromReels();
    void OnIntroEnd();
    void CloseProposalScreen();

    // --- the cold
    void OnStartGameplay();
    void StartFreezing();
    void StopFreezing();
    Routine Freeze();
    void ShowTemperature();
    void Heat();
    void OnHeroRevive();

    // --- boxes and robots
    void SetControls(bool enabled);
    void PausePlay();
    void GoOn();
    void OnBoxAppeared(BoxFrozen& box);
    void OnCoffeePicked();
    void OnBossAppeared(RobotBossFsm&);
    void OnBossDied(Vec3 place, LockColorType lockColor);
    void ShowLockGo(LockColorType lockColor);
    void OnAllLocksOpened();
    Routine ShowTheWay();
    void MarkNextBox();
    void OnStormEntered();
    void OnStormLeft();

    bool isOpen_ = false;  // the door to the exit has no lock left
    float temperature_ = 1;
    float currentTemperatureStep_ = 0;
    std::unique_ptr<CameraMover> cameraMover_;
    std::optional<HeroShelter> shelter_;  // protects the hero while the camera shows something else
    Ref<FrozenDoorController> frozenDoorController_;
    Ref<FrozenPerk> frozenPerk_;
    Ref<IceBaseSnowStorm> snowStorm_;
    Ref<UIRollingSlotsWindow> uiRollingSlotsWindow_;
    Ref<UITemperatureBar> uiTemperatureBar_;
    Ref<UICountDown> uiCountDown_;
    std::vector<Ref<BoxFrozen>> boxes_;
    Ref<BoxFrozen> markedBox_;
    Ref<UIMarker> marker_;
};

}  // namespace game
