#include "game/player/inventory/player_perk.h"

#include <cmath>

#include "game/core/save/states_flow.h"
#include "game/economy/rewards/level_progress.h"
#include "game/player/inventory/player_inventory.h"

namespace game {

// A perk that does nothing here may help in the run's next level. In live events the hero begins that level
// without perks.
bool PlayerPerk::IsOfUse() const {
    if (NeedsWeapon() && !PlayerInventory::instance->CurrentWeapon()) return false;
    const LevelProgress& run = LevelProgress::Get();
    const bool isKept =
        run.CurrentLevelIndex() + 1 < run.GetLevelsCount() && CurrentEvent() == EventType::None;
    return isKept || FindsWork();
}

SceneObject* PlayerPerk::GetParent() const { return &PlayerInventory::instance->GetPerksHolder().Object(); }

std::string PlayerPerk::PercentText(float fraction) {
    return std::to_string(static_cast<int>(std::nearbyint(fraction * 100)));
}

}  // namespace game
