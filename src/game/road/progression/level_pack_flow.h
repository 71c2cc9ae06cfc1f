#pragma once
#include <memory>
#include <string>

#include "game/base/game.h"
#include "game/core/types/game_mode_type.h"

namespace engine {
struct Sprite;
}

namespace game {

struct LocationSettings;

// A chain of levels: the core loop, the missions, and each live event have one. It keeps two places: in
// memory that of the running level, and in the saved state the one where the player goes on. During a level
// the saved place may already be the next.
class ILevelPackFlow {
public:
    virtual int LevelIndex() const = 0;  // in its pack, from 0
    virtual int PackIndex() const = 0;
    virtual bool IsTutorPack() const = 0;
    virtual int GetLevelCount(int packIndex) const = 0;
    virtual const LocationSettings* GetLocationSettings() const = 0;  // null: the level stays as it was built

    virtual void RestartContractOnDeath() = 0;
    virtual void ResetCurrentLevel() = 0;  // goes to the pack's first level, in memory
    // Saves the next level as the player's place; in memory the running level stays.
    virtual void SaveIncrementedLevel() = 0;
    virtual void NextLevel() = 0;  // goes to the next level, in memory and in the saved state
    virtual void DebugLastLevel() = 0;
    virtual void DebugPreviousLevel() = 0;
    virtual void DebugNextPack() = 0;
    virtual void DebugPreviousPack() = 0;
    virtual void LoadLevel() = 0;
    virtual void LoadSavedData() = 0;  // copies the saved place to memory
    virtual void SaveData() = 0;       // copies the place in memory to the saved state
    // After a defeat. The core loop and the missions save the pack's first level as the player's place.
    virtual void ResetSavedLevel() = 0;

    virtual GameModeType GetDefaultGameMode() const = 0;  // the pack's mode
    virtual GameModeType GetLevelGameMode() const = 0;    // Default when the level has no mode of its own
    virtual GameModeType GetLevelGameMode(int levelIndex) const = 0;
    virtual GameModeType GetPreviousLevelGameMode() const = 0;
    // Shop levels before this one in the pack; in a tower, all its shop levels.
    virtual int CurrentShopNumber() const = 0;
    virtual bool IsLastLevel() const = 0;  // of the pack
    virtual std::shared_ptr<Sprite> GetBossAvatar() const = 0;
    virtual std::string GetBossName() const = 0;
    virtual float Harm() const { return 1; }  // factor on all damage to the hero

protected:
    ~ILevelPackFlow() = default;
};

}  // namespace game
