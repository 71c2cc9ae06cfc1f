#pragma once
#include "game/player/inventory/items_collection.h"

namespace game {

// Health, armour and tokens, small and large.
void AddSupplies(ItemsCollection2& items);

}  // namespace game
