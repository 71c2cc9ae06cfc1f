#include "game/road/progression/missions_pack.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/record.h"
#include "game/base/log.h"
#include "game/base/random_ext.h"
#include "game/core/look/icons_data_pack.h"
#include "game/road/locations/location_settings.h"

namespace game {
namespace {

struct ModeRecord {
    GameModeType mode = GameModeType::Default;
    std::vector<HeroType> heroes;
    std::vector<std::string> tutorial;

    FIELDS(mode, heroes, tutorial)
};
struct MissionRecord {
    GameModeType mode = GameModeType::Default;
    MissionDifficulty difficulty = MissionDifficulty::Easy;
    std::string location;
    std::vector<std::vector<std::string>> packs;
    float harm = 1;

    FIELDS(mode, difficulty, location, packs, harm)
};
struct MissionsRecord {
    std::vector<ModeRecord> modes;
    std::vector<MissionRecord> missions;

    FIELDS(modes, missions)
};

int Clamped(int index, size_t count) { return std::clamp(index, 0, static_cast<int>(count) - 1); }

}  // namespace

std::unique_ptr<MissionsPack> MissionsPack::Read(const std::string& text, const std::string& file) {
    const auto record = ReadOwnRecord<MissionsRecord>(text, file);
    auto missions = std::make_unique<MissionsPack>();
    const auto makePack = [&](const MissionModeSetting& mode, const std::vector<std::string>& levels,
                              const std::string& place, float harm = 1) {
        if (levels.empty()) throw DataError(file, place, "expected at least one level");
        LevelPack pack{.name = place, .packMetaData = &mode.metaData, .harm = harm};
        for (const std::string& level : levels) pack.levelsQueue.push_back({{level}, mode.GameModeType});
        return pack;
    };
    const auto findMode = [&](GameModeType type) -> const MissionModeSetting* {
        for (const auto& setting : missions->missionModeSettings_)
            if (setting->GameModeType == type) return setting.get();
        return nullptr;
    };
    for (const ModeRecord& mode : record.modes) {
        if (findMode(mode.mode))
            throw DataError(file, "modes", "MissionsPack contains duplicates of GameModeType, fix please");
        auto& setting = *missions->missionModeSettings_.emplace_back(std::make_unique<MissionModeSetting>());
        setting.GameModeType = mode.mode;
        setting.metaData = {.defaultGameMode = mode.mode,
                            .levelNodePreview = IconsDataPack::NameOfMode(mode.mode)};
        setting.AvailableHeroes = mode.heroes;
        setting.TutorPack = makePack(setting, mode.tutorial, "modes." + NameOf(mode.mode) + ".tutorial");
    }
    for (size_t i = 0; i < record.missions.size(); ++i) {
        const MissionRecord& mission = record.missions[i];
        const std::string place = "missions." + std::to_string(i);
        const MissionModeSetting* mode = findMode(mission.mode);
        if (!mode) throw DataError(file, place + ".mode", "expected one of the modes above");
        if (mission.packs.empty()) throw DataError(file, place + ".packs", "expected at least one pack");
        MissionData& data = missions->missionsData_.emplace_back();
        data.Type = mission.mode;
        data.Difficulty = mission.difficulty;
        data.LocationSettings = &LocationSettings::Named(mission.location);
        for (const std::vector<std::string>& levels : mission.packs)
            data.LevelPacks.push_back(makePack(*mode, levels, place + ".packs", mission.harm));
    }
    for (const auto& setting : missions->missionModeSettings_)
        for (const auto difficulty :
             {MissionDifficulty::Easy, MissionDifficulty::Medium, MissionDifficulty::Hard})
            if (std::ranges::none_of(missions->missionsData_, [&](const MissionData& mission) {
                    return mission.Type == setting->GameModeType && mission.Difficulty == difficulty;
                }))
                throw DataError(file, "missions", "expected one of each mode and difficulty");
    return missions;
}

const MissionsPack& MissionsPack::Shared() {
    static const auto missions = Read(ReadContent("packs/missions.json"), "content/packs/missions.json");
    return *missions;
}

int MissionsPack::AdaptiveDifficulty(MissionDifficulty difficulty) {
    switch (difficulty) {
        case MissionDifficulty::Easy:
            return 4;
        case MissionDifficulty::Medium:
            return 7;
        case MissionDifficulty::Hard:
            return 10;
    }
    DLog::Error("Can't find adaptive difficulty for " + std::to_string(static_cast<int>(difficulty)) +
                " difficulty!");
    return 0;
}

const MissionsPack::MissionData& MissionsPack::GetMission(int missionIndex) const {
    return missionsData_[static_cast<size_t>(Clamped(missionIndex, missionsData_.size()))];
}

const LevelPack& MissionsPack::GetPack(int missionIndex, int packIndex) const {
    const std::vector<LevelPack>& packs = GetMission(missionIndex).LevelPacks;
    return packs[static_cast<size_t>(Clamped(packIndex, packs.size()))];
}

const LevelPack& MissionsPack::GetTutorPack(int missionIndex) const {
    const GameModeType type = GetGameModeType(missionIndex);
    for (const auto& setting : missionModeSettings_)
        if (setting->GameModeType == type) return setting->TutorPack;
    throw Error("a mission of no mode");  // can't happen, since Read refuses such a file
}

std::optional<MissionsPack::MissionIndices> MissionsPack::GetMissionIndices(
    GameModeType type, MissionDifficulty difficulty) const {
    std::vector<int> matching;
    for (int i = 0; i < GetMissionCount(); ++i)
        if (GetMission(i).Type == type && GetMission(i).Difficulty == difficulty) matching.push_back(i);
    if (matching.empty()) return std::nullopt;
    const int mission = ReturnRandom(matching);
    return MissionIndices{mission, Random::Range(0, static_cast<int>(GetMission(mission).LevelPacks.size()))};
}

GameModeType MissionsPack::GetMissionTypeFromHeroType(HeroType hero) const {
    for (const auto& setting : missionModeSettings_)
        if (std::ranges::find(setting->AvailableHeroes, hero) != setting->AvailableHeroes.end())
            return setting->GameModeType;
    DLog::Error("No mission for herotype " + HeroTypeExtensions::GetId(hero));
    return GameModeType::Stealth;
}

}  // namespace game
