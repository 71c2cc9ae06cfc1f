#pragma once
#include "engine/core/event.h"
#include "game/base/game.h"
#include "game/core/types/game_mode_type.h"
#include "game/core/types/reward_type.h"

namespace game {

// Where the player stands in the chain of levels, as far as rewards depend on it. LevelManager implements
// this; Get() throws while there is none.
class LevelProgress {
public:
    virtual ~LevelProgress() = default;
    virtual int CurrentPackIndex() const = 0;   // in the current level flow
    virtual int CurrentLevelIndex() const = 0;  // in the current pack, from 0
    virtual int GetLevelsCount() const = 0;     // levels in the current pack
    // Shop levels before the current level in its pack; in a tower, all its shop levels.
    virtual int CurrentShopNumber() const { return 0; }
    virtual GameModeType GetLevelGameMode(int levelIndex) const = 0;
    virtual GameModeType GetActiveModeType() const = 0;
    virtual int GetCollected(RewardType type) const = 0;  // how much was picked up in the running level
    virtual int GetContractReward(int contractNumber) const = 0;

    static inline const LevelProgress* current = nullptr;
    static const LevelProgress& Get() {
        if (!current) throw Error("No level flow runs that could tell the player's progress");
        return *current;
    }

    // Raised by the level flow when it saves the next level as the player's place. The running level will not
    // be played again, and what was won in it belongs to the player.
    static inline Event<> EventLevelSaved;
    // Raised by the level flow when a won level is over: the lift has left, or the screens are closed. For
    // the win itself, listen to EventLevelSaved.
    static inline Event<> EventCompleteLevel;
    static inline Event<> EventFailLevel;  // the level is lost
};

}  // namespace game
