#pragma once
#include <vector>

#include "game/enemies/modules/zombie_attack.h"

namespace game {

class ZombieFSM;

// The attack of a zombie who bites the hero, but turns hostages into zombies.
class ZombieAttackInfectionModFSM final : public ZombieAttackModFSM {
public:
    Event<ZombieFSM&> ReadyToInfect;  // the zombie stands before a hostage
    // The zombie comes near a target for the first time.
    static inline Event<ITarget&, ZombieFSM&> EventInRange;

    float minWarningMarkerDistance = 10;  // metres

    void Act(float delta) override;
    void RunHitAnimation();

protected:
    Routine AttackRoutine() override;

private:
    std::vector<InterfaceRef<ITarget>> hostageTargets_;
};

}  // namespace game
