#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/level/flow/default_modes.h"

namespace game {

class HostageAI;
class IHittable;
class ITarget;
class UIGoalCounter;

// The hero leads the hostages out, level by level. Except in the last level, the exit is locked while no
// hostage follows him. When all hostages are dead, the level is lost.
class GameModeHostages final : public GameModeDefaultAbstract {
public:
    using GameModeDefaultAbstract::GameModeDefaultAbstract;

    void Init() override;
    void DeInit() override;
    void WinLevel() override;

protected:
    void OnElevatorPlayerEntered() override;

private:
    void TakeAlongFromLastLevel();
    void UpdateAmount();
    void UpdateCounter();
    void SaveQueue();
    void BookRewards();
    void OnHostageTake(ITarget& hostage);
    void OnHostageDeath(Component* source, IHittable* hostage, float damage, Vec3 impulse);
    void Lose(HostageAI& last);

    std::vector<Ref<HostageAI>> hostages_;  // of this level, and those who came along from the previous one
    std::vector<Ref<HostageAI>> queue_;     // behind the hero, in order
    int amountTaken_ = 0;                   // alive and free
    int amountHostagesOnLevel_ = 0;         // alive and not yet free
    bool gameFailed_ = false;
    bool areRewardsBooked_ = false;  // the contract's rewards are granted
};

}  // namespace game
