#pragma once
#include <string>

#include "game/core/units/hit.h"

namespace game {

// What other code needs to know of the weapon in the hero's hand. The code that gives him a weapon fills it
// in.
struct HeldWeapon {
    static inline std::string id;  // of the item; empty without a weapon
    static inline HitType hitType = HitType::Melee;
    static inline bool attacking = false;  // the hero draws back for a blow or shot
    static inline bool canSlice = false;
    static inline bool disableZombieSlicing = false;  // true: not even zombies are cut in two
};

}  // namespace game
