#pragma once
#include <vector>

#include "game/enemies/modules/zombie_attack.h"

namespace game {

class ZombieFSM;

// Bites the hero, but takes hostages to his side.
class ZombieAttackInfectionModFSM final : public ZombieAttackModFSM {
public:
    Event<ZombieFSM&> ReadyToInfect;                         // stands before a hostage
    static inline Event<ITarget&, ZombieFSM&> EventInRange;  // comes near somebody for the first time

    float minWarningMarkerDistance = 10;  // metres

    void Act(float delta) override;
    void RunHitAnimation();

protected:
    Routine AttackRoutine() override;

private:
    std::vector<InterfaceRef<ITarget>> hostageTargets_;
};

}  // namespace game
