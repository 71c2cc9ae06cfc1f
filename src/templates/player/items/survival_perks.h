#pragma once
#include "game/player/inventory/items_collection.h"

namespace game {

// What a hero who survives the waves chooses from at each new level.
void AddSurvivalPerks(ItemsCollection2& items);

}  // namespace game
