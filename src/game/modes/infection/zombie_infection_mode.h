#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "game/level/flow/default_modes.h"
#include "game/modes/infection/infection_progress_bar.h"
#include "game/modes/infection/zombies_group_spawner.h"

namespace game {

class CureOnCharacter;
class CurePickup;
class HostageGroup;
class HostageGroupsController;
class ZombieFSM;
class ZombieModeInfectionIntro;

// Groups of hostages are turning into zombies. The hero brings them cures, one at a time; hostages whom he
// doesn't reach in time become zombies and hunt him. The exit opens when nobody is left to save or to kill.
class GameModeZombieInfection final : public GameModeWithElevatorsIntro {
public:
    const Template* zombieAuraFx = nullptr;  // around the zombies who are in the level from the start
    ZombiesGroupSpawner zombiesGroupSpawner;
    // Called when a level in this mode begins.
    std::function<UIZombieInfectionProgressBar*()> makeProgressBar;
    float enemySpeed = 1;  // metres a second, for the zombies who are there from the start
    float cameraDistanceMultiplier = 1.2f;
    // Zombies within this radius of a revived hero are pushed this far away, or up to a wall. In metres.
    float pushOutRadius = 3, pushOutDistance = 2;

    GameModeZombieInfection();
    ~GameModeZombieInfection();

    game::HostageGroupsController& HostageGroupsController() const { return *hostageGroupsController_; }

    void Init() override;
    void DeInit() override;
    void StartIntro() override;
    void OnStartLevel() override;
    void WinLevel() override { EventCompleteLevel(); }

protected:
    void OnElevatorPlayerRiseEnded() override;

private:
    void SetUpHostages();
    void SetUpZombies();
    void CountPeople();
    void ShowScore(InfectionSide side);
    void OnIntroEnd();
    void StartFight();

    void UpdateArrows(bool hasCure);
    void ShowMessage(const std::string& message);
    void OnPlayerIsNear(HostageGroup& group);
    void OnCantPickupCure();

    void AddZombie(ZombieFSM& zombie);
    void OnTimesUp(const std::vector<Vec3>& positions, const std::vector<HostageAI::Sex>& sexes);
    void OnZombieDeath(Component*, IHittable* zombie, float, Vec3);
    void UpdateAlert();
    void CheckRestriction();
    void HideCures();
    void OpenExit();

    void OnHeroDeath();
    void OnHeroRevive();
    void PushOut(EnemyFSM& enemy) const;

    std::unique_ptr<game::HostageGroupsController> hostageGroupsController_;
    Ref<ZombieModeInfectionIntro> intro_;
    Ref<CureOnCharacter> cureOnCharacter_;
    std::vector<Ref<CurePickup>> cures_;
    std::vector<Ref<ZombieFSM>> zombies_;  // the living zombies
    bool isOpen_ = false;
    Ref<UIZombieInfectionProgressBar> progressBar_;
    int people_ = 0, saved_ = 0, turned_ = 0;
};

}  // namespace game
