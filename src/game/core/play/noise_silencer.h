#pragma once

namespace game {

// Which noises of the hero enemies do not hear. Perks, weapons and modes switch them.
struct NoiseSilencer {
    static inline bool silentWalking = true;   // when the hero or his projectiles knock things over
    static inline bool silentKilling = false;  // when the hero hits an enemy
};

}  // namespace game
