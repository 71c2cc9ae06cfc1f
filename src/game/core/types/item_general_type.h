#pragma once

namespace game {

// The kinds of items from which the shops in the levels choose.
enum class ItemGeneralType {
    Weapon = 0,
    Perk = 1,
    Health = 2,
    Armor = 3,
    Money = 4,
    WeaponUpgrade = 5,
    Tokens = 6,
    SurvivalPerk = 7,
};

}  // namespace game
