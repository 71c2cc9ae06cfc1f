#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/road/progression/level_pack.h"

namespace game {

struct LocationSettings;

// The main road as authored: packs that are played once, then packs that come again for ever. Any contract
// number, however high, finds its pack here.
class CoreLoopPack {
public:
    // Packs that share a look. Two entries with the same look are still two.
    struct LocationPack {
        const LocationSettings* location = nullptr;
        std::vector<const LevelPack*> packsForLocation;

        int GetPacksCount() const { return static_cast<int>(packsForLocation.size()); }
    };

    int cycleOffset = 0;  // cycle pack at which every lap after the first begins
    float harmAgain = 1;  // factor on whatever hurts the hero in packs that have come before
    const LocationSettings* gemRushLocation = nullptr;  // of gem-rush levels; null: the pack's
    const LocationSettings* fixedLocation = nullptr;    // when set, of every level
    const LevelPack* fixedPack = nullptr;               // when set, every pack
    std::vector<LocationPack> tutorLocationPacks;
    std::vector<LocationPack> cycleLocationPacks;

    // content/packs/core_loop.json
    static const CoreLoopPack& Shared();
    // Raises an error for packs that could not be played, such as one without levels.
    static std::unique_ptr<CoreLoopPack> Read(const std::string& text, const std::string& file);

    const LevelPack& GetLevelPack(int linearIndex) const;
    int GetLevelCount(int linearIndex) const { return GetLevelPack(linearIndex).GetLevelsCount(); }
    const SceneReference& GetLevelScene(int linearIndex, int level) const {
        return GetLevelPack(linearIndex).GetScene(level);
    }
    float GetHarm(int linearIndex, int level) const;  // factor on whatever hurts the hero
    const std::vector<const LevelPack*>& GetLevelPacks(int linearIndex) const;  // of the same location
    int GetPackIndexInLocation(int linearIndex) const;
    const LocationSettings* GetLocationSettings(int linearIndex) const;
    const LocationSettings* GetGameModeLocation(GameModeType mode) const;
    // Of the first later pack that belongs to another entry; the same location when all that follow share
    // one.
    const LocationSettings* GetNextLocationSettings(int linearIndex) const;
    struct LevelPlace {
        int pack, level;
    };
    // The first contract with a level in this scene.
    std::optional<LevelPlace> FindLevel(const std::string& scenePath) const;
    static int GetTotalPacksCount(const std::vector<LocationPack>& entries);
    int GetDifferentPacksCount() const;  // before the road comes to one for the second time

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
