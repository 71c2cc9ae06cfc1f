#include <map>

#include "engine/core/fields.h"
#include "engine/data/record.h"
#include "game/modes/survival/perks_config.h"
#include "templates/core/effects/explosion.h"
#include "templates/core/effects/supply_effects.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/modes/survival/survival.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"

namespace game {
namespace {
constexpr const char* kFile = "modes/zombies/survival.json";

// The records of the file, in which enemies and configs are referred to by name.
struct ZombieRecord {
    std::string enemy = "enemy_zombie";
    int count = 1, experience = 1;
    float health = 1;

    FIELDS(enemy, count, experience, health)
};
struct ConfigRecord {
    float spawnDelay = 0.3f;
    std::vector<int> experience;
    std::vector<std::vector<ZombieRecord>> waves;

    FIELDS(spawnDelay, experience, waves)
};
struct PlaceRecord {
    std::string scene, config;
    int fromTower = 1;

    FIELDS(scene, config, fromTower)
};
struct FileRecord {
    std::string otherwise;
    std::vector<PlaceRecord> levels;
    std::map<std::string, ConfigRecord> configs;

    FIELDS(otherwise, levels, configs)
};

[[noreturn]] void Complain(const std::string& place, const std::string& expected) {
    throw DataError("content/" + std::string(kFile), place, expected);
}

// --- perks

template <typename Levels>
void SetProjectile(Levels& levels, const Template& projectile) {
    for (auto& config : levels) config.ProjectilePrefab = &projectile;
}
template <typename Levels>
void SetBlast(Levels& levels) {
    for (auto& config : levels) config.Explosion.explosionEffect = &kExplosionEffect;
}

const survival::PerksConfig& Perks() {
    static const survival::PerksConfig perks = [] {
        auto read = ReadContentRecord<survival::PerksConfig>("modes/zombies/perks.json");
        SetProjectile(read.rpgConfigs, kRocket);
        SetProjectile(read.grenadeConfigs, kArcingGrenade);
        SetProjectile(read.swirlfinConfigs, kSurvivalBoomerang);
        SetProjectile(read.shurikenConfigs, kShuriken);
        SetProjectile(read.sawConfigs, kSaw);
        SetBlast(read.rpgConfigs);
        SetBlast(read.grenadeConfigs);
        SetBlast(read.mineConfigs);
        for (auto& config : read.mineConfigs) config.Prefab = &kMine;
        for (auto& config : read.healthRegenConfigs) config.HealEffect = &kHealEffect;
        return read;
    }();
    return perks;
}

// --- waves

ZombieWithNumber MakeEntry(const ZombieRecord& record, const std::string& place) {
    const EnemyKind* kind = FindEnemyKind(record.enemy);
    if (!kind) Complain(place, "a kind of enemy, not '" + record.enemy + "'");
    if (record.count < 1) Complain(place, "at least one of them");
    return {&kind->prefab, record.count, record.experience, record.health};
}

SurvivalModeConfig MakeConfig(const ConfigRecord& record, const std::string& place) {
    // With more levels, there might be fewer than three perks left to choose from.
    constexpr size_t kMostLevels = 19;
    if (record.experience.empty() || record.experience.size() > kMostLevels)
        Complain(place + ".experience", "1 to " + std::to_string(kMostLevels) + " levels");
    if (std::ranges::min(record.experience) < 1) Complain(place + ".experience", "numbers from 1");
    if (record.waves.empty()) Complain(place + ".waves", "at least one wave");
    SurvivalModeConfig config{.perksConfig = &Perks(),
                              .experienceForLevel = record.experience,
                              .ExperiencePrefab = &kExperience,
                              .SpawnDelay = record.spawnDelay};
    for (size_t i = 0; i < record.waves.size(); ++i) {
        const std::string wave = place + ".waves[" + std::to_string(i) + "]";
        if (record.waves[i].empty()) Complain(wave, "at least one zombie");
        WaveConfig& made = config.Waves.emplace_back();
        for (const ZombieRecord& zombie : record.waves[i]) made.Zombies.push_back(MakeEntry(zombie, wave));
    }
    return config;
}

struct ReadConfigs {
    std::map<std::string, SurvivalModeConfig> configs;
    SurvivalConfigsCollection collection;

    ReadConfigs() {
        const auto file = ReadContentRecord<FileRecord>(kFile);
        for (const auto& [name, record] : file.configs) configs[name] = MakeConfig(record, "configs." + name);
        collection.otherwise = &Find(file.otherwise, "otherwise");
        for (const PlaceRecord& place : file.levels)
            LevelNamed(place.scene).Configs.push_back({place.fromTower, &Find(place.config, "levels")});
    }
    const SurvivalModeConfig& Find(const std::string& name, const std::string& place) const {
        const auto found = configs.find(name);
        if (found == configs.end()) Complain(place, "the name of one of the configs, not '" + name + "'");
        return found->second;
    }
    SurvivalLevelConfig& LevelNamed(const std::string& scene) {
        for (SurvivalLevelConfig& level : collection.survivalLevelConfigs)
            if (level.Scene.scenePath == scene) return level;
        return collection.survivalLevelConfigs.emplace_back(SurvivalLevelConfig{{scene}, {}});
    }
};

}  // namespace

const SurvivalConfigsCollection& SurvivalConfigs() {
    static const ReadConfigs read;
    return read.collection;
}

}  // namespace game
