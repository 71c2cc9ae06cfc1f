#include "game/player/inventory/player_perk.h"

#include <cmath>

#include "engine/scene/world.h"
#include "game/player/inventory/player_inventory.h"

namespace game {

SceneObject* PlayerPerk::GetParent() const { return &PlayerInventory::instance->GetPerksHolder().Object(); }

std::string PlayerPerk::PercentText(float fraction) {
    return std::to_string(static_cast<int>(std::nearbyint(fraction * 100)));
}

}  // namespace game
