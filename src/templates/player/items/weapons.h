#pragma once
#include "game/player/inventory/items_collection.h"

namespace game {

// Every weapon kind as an item, with its upgrades.
void AddWeapons(ItemsCollection2& items);

PlayerWeapon* DefaultWeaponItemOf(HeroType hero);

}  // namespace game
