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
    int ExperienceDropAmount = 1;  // number of experience pickups that the zombie leaves
    float Health = 1;
};

struct WaveConfig {
    std::vector<ZombieWithNumber> Zombies;
};

// The rules of one survival level.
struct SurvivalModeConfig {
    const survival::PerksConfig* perksConfig = nullptr;
    // The experience that takes the hero from each level to the next, from level 0 on. He stays at the last.
    std::vector<int> experienceForLevel;
    const Template* ExperiencePrefab = nullptr;
    std::vector<WaveConfig> Waves;
    float SpawnDelay = 0.3f;  // seconds between two zombies

    int GetExperienceForLevel(int level) const { return experienceForLevel.at(static_cast<size_t>(level)); }
    int GetMaxLevel() const { return static_cast<int>(experienceForLevel.size()); }
    const survival::PerksConfig& GetPerksConfig() const { return *perksConfig; }
};

// A config that is used from this tower on, up to the next tower that has one.
struct ConfigInTower {
    int TowerId = 1;
    const SurvivalModeConfig* Config = nullptr;
};

struct SurvivalLevelConfig {
    SceneReference Scene;
    std::vector<ConfigInTower> Configs;

    // towerPack counts from 0. A single config is used in every tower; with several, the result is null for
    // towers before the first.
    const SurvivalModeConfig* GetConfig(int towerPack) const;
};

struct SurvivalConfigsCollection {
    std::vector<SurvivalLevelConfig> survivalLevelConfigs;
    const SurvivalModeConfig* otherwise = nullptr;  // for levels without a config of their own

    static inline const SurvivalConfigsCollection* shared = nullptr;

    const SurvivalModeConfig* GetConfig(const std::string& scenePath, int towerPack) const;
    const SurvivalModeConfig* GetCurrentLevelSurvivalConfig() const;  // may be null
    // The config of the running level.
    static const SurvivalModeConfig& GetCurrentSurvivalConfig();
};

}  // namespace game
