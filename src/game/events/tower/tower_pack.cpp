#include "game/events/tower/tower_pack.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/data/record.h"

namespace game {

const SceneReference* EventLevels::GetScene(const std::string& sceneId) const {
    const auto found = std::ranges::find(sceneIds, sceneId, &SceneId::Id);
    return found == sceneIds.end() ? nullptr : &found->SceneReference;
}

bool CanBeFloor(GameModeType mode) {
    switch (mode) {
        case GameModeType::Default:
        case GameModeType::Shop:
        case GameModeType::Boss:
        case GameModeType::GemRush:
        case GameModeType::Hostages:
        case GameModeType::Stealth:
        case GameModeType::Sniper:
        case GameModeType::MiniBoss:
        case GameModeType::ZombieInfection:
        case GameModeType::ZombieSurvival:
        case GameModeType::EventBoss:
        case GameModeType::EventShop:
            return true;
        default:
            return false;
    }
}

std::optional<EventTowers> EventLevelsConfigHelper::TryParseTowersConfig(const std::string& json) const {
    if (json.empty()) return std::nullopt;
    const auto reject = [](const std::string& why) {
        Log::Warning("The delivered towers are left out: " + why);
        return std::nullopt;
    };
    EventTowers towers;
    try {
        ReadRecord(json, "EventTowersData", towers);
    } catch (const std::exception& error) {
        return reject(error.what());
    }
    if (towers.Towers.empty()) return reject("there is none");
    for (const TowerData& tower : towers.Towers) {
        if (tower.Levels.size() < MinLevels) return reject("one has too few levels");
        const auto isBoss = [](const TowerData::Lvl& level) {
            return level.Mode == static_cast<int>(GameModeType::EventBoss);
        };
        if (std::ranges::count_if(tower.Levels, isBoss) != 1) return reject("one has not exactly one boss");
        for (const TowerData::Lvl& level : tower.Levels) {
            if (!GetSceneById(level.Scene)) return reject("there is no scene '" + level.Scene + "'");
            if (!CanBeFloor(static_cast<GameModeType>(level.Mode)))
                return reject("no floor is played in mode " + std::to_string(level.Mode));
        }
    }
    return towers;
}

const LevelInfo& TowerPack::GetLevel(int level) const {
    const std::vector<LevelInfo>& levels = Levels();
    if (level < 0 || level >= LevelCount()) throw OutOfRangeError("level");
    return levels[static_cast<size_t>(level)];
}

}  // namespace game
