#pragma once
#include <string>
#include <vector>

#include "game/base/game.h"
#include "game/base/scene_reference.h"

namespace engine {
struct Template;
}

namespace game {

namespace survival {
struct PerksConfig;
}

struct ZombieWithNumber {
    const Template* Prefab = nullptr;  // with an EnemyFSM
    int Count = 0;
    int ExperienceDropAmount = 1;  // pickups that he leaves
    float Health = 1;
};

struct WaveConfig {
    std::vector<ZombieWithNumber> Zombies;
};

// How one survival level goes.
struct SurvivalModeConfig {
    const survival::PerksConfig* perksConfig = nullptr;
    std::vector<int> experienceForLevel;  // that it takes to leave each level; the last one is never left
    const Template* ExperiencePrefab = nullptr;
    std::vector<WaveConfig> Waves;
    float SpawnDelay = 0.3f;  // seconds between two zombies

    int GetExperienceForLevel(int level) const { return experienceForLevel.at(static_cast<size_t>(level)); }
    int GetMaxLevel() const { return static_cast<int>(experienceForLevel.size()); }
    const survival::PerksConfig& GetPerksConfig() const { return *perksConfig; }
};

// Counts from its tower on, until the next that is named.
struct ConfigInTower {
    int TowerId = 1;
    const SurvivalModeConfig* Config = nullptr;
};

struct SurvivalLevelConfig {
    SceneReference Scene;
    std::vector<ConfigInTower> Configs;

    const SurvivalModeConfig* GetConfig(int towerPack) const;  // from 0; null before the first that is named
};

struct SurvivalConfigsCollection {
    std::vector<SurvivalLevelConfig> survivalLevelConfigs;
    const SurvivalModeConfig* otherwise = nullptr;  // of levels that are not named

    static inline const SurvivalConfigsCollection* shared = nullptr;

    const SurvivalModeConfig* GetConfig(const std::string& scenePath, int towerPack) const;
    const SurvivalModeConfig* GetCurrentLevelSurvivalConfig() const;  // may be null
    // The one that the running level is played by.
    static const SurvivalModeConfig& GetCurrentSurvivalConfig();
};

}  // namespace game
