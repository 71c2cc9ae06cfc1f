#pragma once

namespace game {

// Which of the hero's noises go unheard by enemies.
struct NoiseSilencer {
    static inline bool silentWalking = true;   // of things that the hero, his projectiles or corpses break
    static inline bool silentKilling = false;  // of the hero's hits on enemies
};

}  // namespace game
