#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/road/progression/level_pack.h"

namespace game {

struct LocationSettings;

// The sequence of all contracts: packs that are played once, then packs that repeat for ever. Any contract
// number, however high, finds its pack here.
class CoreLoopPack {
public:
    // Packs that follow one another in the same location. A later entry may have that location again.
    struct LocationPack {
        const LocationSettings* location = nullptr;
        std::vector<const LevelPack*> packsForLocation;

        int GetPacksCount() const { return static_cast<int>(packsForLocation.size()); }
    };

    int cycleOffset = 0;  // cycle pack at which the second and all later rounds begin
    float harmAgain = 1;  // factor on all damage to the hero in packs that were played before
    const LocationSettings* gemRushLocation = nullptr;  // location of gem-rush levels; null: the pack's
    const LocationSettings* fixedLocation = nullptr;    // when set, the location of every pack
    const LevelPack* fixedPack = nullptr;               // when set, the pack of every contract
    std::vector<LocationPack> tutorLocationPacks;
    std::vector<LocationPack> cycleLocationPacks;

    // Read from content/packs/core_loop.json.
    static const CoreLoopPack& Shared();
    // Raises an error for packs that could not be played, such as one without levels.
    static std::unique_ptr<CoreLoopPack> Read(const std::string& text, const std::string& file);

    const LevelPack& GetLevelPack(int linearIndex) const;
    int GetLevelCount(int linearIndex) const { return GetLevelPack(linearIndex).GetLevelsCount(); }
    const SceneReference& GetLevelScene(int linearIndex, int level) const {
        return GetLevelPack(linearIndex).GetScene(level);
    }
    float GetHarm(int linearIndex, int level) const;  // factor on all damage to the hero
    // All packs of the LocationPack to which this one belongs.
    const std::vector<const LevelPack*>& GetLevelPacks(int linearIndex) const;
    int GetPackIndexInLocation(int linearIndex) const;
    const LocationSettings* GetLocationSettings(int linearIndex) const;
    const LocationSettings* GetGameModeLocation(GameModeType mode) const;
    // The location of the next LocationPack; the current location when there is no other.
    const LocationSettings* GetNextLocationSettings(int linearIndex) const;
    struct LevelPlace {
        int pack, level;
    };
    // The first contract with a level in this scene.
    std::optional<LevelPlace> FindLevel(const std::string& scenePath) const;
    static int GetTotalPacksCount(const std::vector<LocationPack>& entries);
    int GetDifferentPacksCount() const;  // packs before the first one repeats

private:
    struct Place {
        const LocationPack* entry;
        int indexInLocation;
    };
    Place Find(int linearIndex) const;

    std::vector<std::unique_ptr<LevelPack>> packs_;
    std::vector<std::unique_ptr<PackMetaData>> metaData_;
};

}  // namespace game
