#pragma once
#include <vector>

#include "game/enemies/modules/zombie_attack.h"

namespace game {

class ZombieFSM;

// The attack of a zombie who bites the hero, but only stands before hostages. They turn into zombies when the
// time of their HostageGroup is up.
class ZombieAttackInfectionModFSM final : public ZombieAttackModFSM {
public:
    Event<ZombieFSM&> ReadyToInfect;  // the zombie stands before a hostage
    // The zombie comes near a target for the first time.
    static inline Event<ITarget&, ZombieFSM&> EventInRange;

    float minWarningMarkerDistance = 10;  // metres from the target at which EventInRange is raised

    void Act(float delta) override;
    void RunHitAnimation();

protected:
    Routine AttackRoutine() override;

private:
    std::vector<InterfaceRef<ITarget>> hostageTargets_;
};

}  // namespace game
