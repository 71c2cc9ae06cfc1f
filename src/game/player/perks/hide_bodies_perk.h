#pragma once
#include "game/player/inventory/player_perk.h"

namespace game {

class EnemyFSM;

// Enemies don't notice the bodies of other enemies.
class HideBodiesPerk final : public PlayerPerk {
public:
    const Template* hideBodiesEffect = nullptr;  // lies flat on the floor; may be null

    void OnStarted() override;

private:
    bool FindsWork() const override;
    bool NeedsWeapon() const override { return true; }
    static bool CanBeHidden(const EnemyFSM& enemy);
    void OnEnemyKill(EnemyFSM& enemy);
    void Hide(EnemyFSM& enemy) const;
};

}  // namespace game
