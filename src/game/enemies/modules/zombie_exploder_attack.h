#pragma once
#include "game/enemies/modules/zombie_attack.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class RadiusDrawer;

// Runs at his victim, stops, swells and blows himself up. What the blast does, his death says.
class ZombieExploderAttackModFsm final : public ZombieAttackModFSM {
public:
    float preparationTime = 1.5f;             // seconds between stopping and the blast
    Ref<RadiusDrawer> weaponRadius;           // how far the blast reaches
    Ref<SpriteRenderer> attackVisualization;  // a disc that grows to it, on an object of its own
    float visualRadius = 2.5f;                // metres

    void Act(float delta) override;
    bool IsFinished() const override;
    void Enable() override;
    void Disable() override;
    void OnStarted() override;

protected:
    Routine AttackRoutine() override;

private:
    Routine PingRoutine();
    void ShowArea(bool show);

    bool primed_ = false;
    float timer_ = 0;  // seconds left
};

}  // namespace game
