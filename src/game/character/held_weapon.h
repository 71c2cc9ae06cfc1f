#pragma once
#include <string>

#include "game/core/units/hit.h"

namespace game {

// What others ask about the weapon in the hero's hand. Whoever gives him one fills it.
struct HeldWeapon {
    static inline std::string id;  // of the item; empty without a weapon
    static inline HitType hitType = HitType::Melee;
    static inline bool attacking = false;  // he draws back for a blow or shot
    static inline bool canSlice = false;
    static inline bool disableZombieSlicing = false;  // zombies are sliced by every other weapon
};

}  // namespace game
