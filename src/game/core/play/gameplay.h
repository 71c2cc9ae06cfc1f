#pragma once
#include "engine/core/event.h"
#include "engine/core/ref.h"
#include "game/base/game.h"
#include "game/core/types/game_mode_type.h"

namespace engine {
class SceneObject;
}

namespace game {

// Whether play goes on in this level, and the moments at which it changes: what hero, enemies, weapons and
// devices act by. The level's flow sets and raises it.
struct Gameplay {
    static inline bool going = false;                         // play has begun and is not stopped
    static inline bool begun = false;                         // and has not ended, stopped or not
    static inline GameModeType mode = GameModeType::Default;  // how this level is played
    static inline bool startsContract = false;                // this level is the first of one
    static inline bool introStarted = false;                  // the level shows itself
    static inline bool atGuns = false;                        // he shoots with a rifle or mech of the level
    static inline Ref<SceneObject> hero;                      // whom the player steers

    static inline float enemyDamage = 1;  // factor of the contract on what traps and turrets do to the hero
    static inline float harm = 1;         // factor of the contract on whatever hurts him

    static void Stop() {
        going = false;
        EventStopped();
    }
    static void Resume() {
        going = true;
        EventResumed();
    }

    static inline Event<> EventStarted;
    static inline Event<> EventContractStarted;  // right after it, on the first level of a contract
    static inline Event<> EventStopped;          // for a while: a mode shows something
    static inline Event<> EventResumed;
    static inline Event<> EventFinished;       // first of all when play ends: everybody stops
    static inline Event<> EventEnded;          // the level's end begins
    static inline Event<> EventLost;           // the level is, also while the hero lives
    static inline Event<> EventContractEnded;  // its last level was played, or one was lost
};

}  // namespace game
