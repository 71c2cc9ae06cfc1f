#pragma once
#include "engine/core/ref.h"
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace game {

class Mech;
class MechShootingMovement;
class MechTarget;
struct MechHijackConfig;
struct MechHit;

// Keeps the mech's health.
class MechDamageService final : public Tracked {
public:
    MechDamageService(Mech& mech, const MechHijackConfig& config, MechTarget& target)
        : mech_(mech), config_(config), target_(target) {}

    void Run();
    void Stop();
    bool IsMechAlive() const { return health_ > 0; }
    float Health() const { return health_; }  // fraction of the full health, 0 to 1
    void Revive(float health);

private:
    void OnHit(const MechHit& hit);

    Mech& mech_;
    const MechHijackConfig& config_;
    MechTarget& target_;
    float health_ = 1;
};

// Shows how the mech breaks down on the course, gets up again, or blows up.
class MechShootingAnimations {
public:
    MechShootingAnimations(Mech& mech, MechShootingMovement& movement)
        : mech_(mech), shootingMovement_(movement) {}

    Routine DeathRoutine();
    Routine ReviveRoutine();
    Routine ExplodeRoutine();

private:
    Mech& mech_;
    MechShootingMovement& shootingMovement_;
};

}  // namespace game
