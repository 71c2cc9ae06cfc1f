#pragma once
#include "game/player/inventory/items_collection.h"

namespace game {

// Adds the perks of the survival mode. The player chooses one whenever the hero reaches a new level there.
void AddSurvivalPerks(ItemsCollection2& items);

}  // namespace game
