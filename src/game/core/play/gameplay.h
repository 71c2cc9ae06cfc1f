#pragma once
#include "engine/core/event.h"
#include "engine/core/ref.h"
#include "game/base/game.h"
#include "game/core/types/game_mode_type.h"

namespace engine {
class SceneObject;
}

namespace game {

// Whether this level is being played, and the events at which that changes, for the hero, enemies, weapons
// and devices. Mostly the level's flow sets the values and raises the events.
struct Gameplay {
    static inline bool going = false;  // play has begun and is not stopped; stays true after its end
    static inline bool begun = false;  // play has begun; false again after its end, but not after a defeat
    static inline GameModeType mode = GameModeType::Default;  // how this level is played
    static inline bool startsContract = false;                // this level is the first of a contract
    static inline bool introStarted = false;                  // the level's intro has begun
    static inline bool atGuns = false;    // the hero uses the sniper rifle or the mech of the level
    static inline Ref<SceneObject> hero;  // whom the player steers

    static inline float enemyDamage = 1;  // factor of the contract on damage by laser traps and turrets
    static inline float harm = 1;         // factor of the level on all damage to the hero

    static void Stop() {
        going = false;
        EventStopped();
    }
    static void Resume() {
        going = true;
        EventResumed();
    }

    static inline Event<> EventStarted;
    static inline Event<> EventContractStarted;  // during EventStarted, in the first level of a contract
    static inline Event<> EventStopped;          // play is interrupted, as when a mode shows something
    static inline Event<> EventResumed;
    static inline Event<> EventFinished;       // during EventEnded: all characters stop
    static inline Event<> EventEnded;          // play ends without a defeat, and the level's end begins
    static inline Event<> EventLost;           // the level is lost, even if the hero lives
    static inline Event<> EventContractEnded;  // the last level was played, or a defeat ended the run
};

}  // namespace game
