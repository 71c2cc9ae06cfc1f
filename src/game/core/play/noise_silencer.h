#pragma once

namespace game {

// What of the hero's doings enemies do not hear. Upgrades and weapons switch it.
struct NoiseSilencer {
    static inline bool silentWalking = true;   // he knocks things over, or his projectiles do
    static inline bool silentKilling = false;  // he hits somebody
};

}  // namespace game
