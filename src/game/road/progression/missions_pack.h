#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/core/types/hero_id.h"
#include "game/core/types/mission_difficulty.h"
#include "game/road/progression/level_pack.h"

namespace game {

struct LocationSettings;

// All missions as authored: content/packs/missions.json.
class MissionsPack {
public:
    struct MissionModeSetting {
        game::GameModeType GameModeType = game::GameModeType::Stealth;
        LevelPack TutorPack;                    // played until the first mission of the mode is won
        std::vector<HeroType> AvailableHeroes;  // heroes whose missions are of this mode
        PackMetaData metaData;
    };
    struct MissionData {
        GameModeType Type = GameModeType::Stealth;
        MissionDifficulty Difficulty = MissionDifficulty::Easy;
        std::vector<LevelPack> LevelPacks;  // one of them is played
        const game::LocationSettings* LocationSettings = nullptr;
    };
    struct MissionIndices {
        int mission, pack;
    };

    static const MissionsPack& Shared();
    static std::unique_ptr<MissionsPack> Read(const std::string& text, const std::string& file);
    // The row of the enemies' tables that a mission uses; see AdaptiveDifficultyCalculator.
    static int AdaptiveDifficulty(MissionDifficulty difficulty);

    int GetMissionCount() const { return static_cast<int>(missionsData_.size()); }
    // An index outside the list, as from an older save, is moved to its nearest end, here and below.
    const MissionData& GetMission(int missionIndex) const;
    GameModeType GetGameModeType(int missionIndex) const { return GetMission(missionIndex).Type; }
    const LocationSettings* GetLocation(int missionIndex) const {
        return GetMission(missionIndex).LocationSettings;
    }
    const LevelPack& GetPack(int missionIndex, int packIndex) const;
    const LevelPack& GetTutorPack(int missionIndex) const;

    // Draws a mission at random; none when there is no such mission.
    std::optional<MissionIndices> GetMissionIndices(GameModeType type, MissionDifficulty difficulty) const;
    GameModeType GetMissionTypeFromHeroType(HeroType hero) const;  // Stealth for a hero without missions

private:
    // Pointers, since packs refer to the metadata inside.
    std::vector<std::unique_ptr<MissionModeSetting>> missionModeSettings_;
    std::vector<MissionData> missionsData_;
};

}  // namespace game
