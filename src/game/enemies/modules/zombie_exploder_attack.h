#pragma once
#include "game/enemies/modules/zombie_attack.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class RadiusDrawer;

// A zombie runs at his target, stops, flashes and kills himself. Another component, BlowUpOnDeath, makes the
// explosion.
class ZombieExploderAttackModFsm final : public ZombieAttackModFSM {
public:
    float preparationTime = 1.5f;    // seconds between stopping and the blast
    Ref<RadiusDrawer> weaponRadius;  // how far the blast reaches
    // A disc that grows to the blast's radius, on an object of its own.
    Ref<SpriteRenderer> attackVisualization;
    float visualRadius = 2.5f;  // metres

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
    float timer_ = 0;  // seconds until the blast
};

}  // namespace game
