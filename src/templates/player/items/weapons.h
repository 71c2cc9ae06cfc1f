#pragma once
#include "game/player/inventory/items_collection.h"

namespace game {

// Every weapon kind as an item, with its upgrades.
void AddWeapons(ItemsCollection2& items);

// Held by the hero when he has nothing else; what the rookie has, when he has none of his own.
PlayerWeapon* DefaultWeaponItemOf(HeroType hero);

}  // namespace game
