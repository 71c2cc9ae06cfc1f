#pragma once
#include <string>

namespace game {

// What others ask about the weapon in the hero's hand. Whoever gives him one fills it.
struct HeldWeapon {
    static inline std::string id;  // of the item; empty without a weapon
    static inline bool canSlice = false;
    static inline bool disableZombieSlicing = false;  // zombies are sliced by every other weapon
};

}  // namespace game
