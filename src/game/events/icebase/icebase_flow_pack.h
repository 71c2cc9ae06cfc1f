#pragma once
#include <vector>

#include "engine/core/fields.h"
#include "game/road/progression/level_pack.h"

namespace game {

struct LocationSettings;

// A chest that comes with a level of the chain.
struct IceBaseChestLevelBinding {
    int Level = 0;       // from 0
    int ChestIndex = 0;  // 0 is the small one, 1 the big one

    template <typename Visit>
    void Fields(Visit&& field) {
        field("level", Level);
        field("chest", ChestIndex);
    }
};

// How much harder enemies would get from level to level. Nothing uses it: each level has guards of its own.
struct IceBaseEnemyStatsModifyConfig {
    float damageMultiplierAddition = 0;
    float hpMultiplierAddition = 0;

    float CalculateDamageMultiplier(int level) const {
        return 1 + damageMultiplierAddition * static_cast<float>(level);
    }
    float CalculateHpMultiplier(int level) const {
        return 1 + hpMultiplierAddition * static_cast<float>(level);
    }

    template <typename Visit>
    void Fields(Visit&& field) {
        field("damagePerLevel", damageMultiplierAddition);
        field("hpPerLevel", hpMultiplierAddition);
    }
};

// One chain of levels.
struct IceBaseLevelPack {
    std::vector<LevelInfo> levels;

    int GetLevelCount() const { return static_cast<int>(levels.size()); }
    const SceneReference& GetSceneReference(int index) const { return GetLevel(index).scene; }
    GameModeType GetGameModeType(int index) const { return GetLevel(index).overrideLevelType; }

    FIELDS(levels)

private:
    const LevelInfo& GetLevel(int index) const;  // raises an error outside the chain
};

// All levels of the ice base: content/packs/ice_base.json. Each cycle of the event plays the next chain, and
// after the last the first again.
class IceBaseFlowPack {
public:
    static const IceBaseFlowPack& Shared();
    // Raises an error for chains that could not be played.
    static IceBaseFlowPack Read(const std::string& text, const std::string& file);

    const LocationSettings& LocationSettings() const { return *locationSettings_; }
    const IceBaseEnemyStatsModifyConfig& EnemyStatsModifyConfig() const { return enemyStatsModifyConfig_; }
    const std::vector<IceBaseChestLevelBinding>& ChestLevelBindings() const { return chestLevelBindings_; }

    const IceBaseLevelPack& GetLevelPack(int packIndex) const;
    int GetLevelCount(int packIndex) const { return GetLevelPack(packIndex).GetLevelCount(); }
    const SceneReference& GetSceneReference(int packIndex, int levelIndex) const {
        return GetLevelPack(packIndex).GetSceneReference(levelIndex);
    }
    GameModeType GetGameModeType(int packIndex, int levelIndex) const {
        return GetLevelPack(packIndex).GetGameModeType(levelIndex);
    }
    const std::vector<IceBaseLevelPack>& LevelPacks() const { return levelPacks_; }

    template <typename Visit>
    void Fields(Visit&& field) {
        field("enemies", enemyStatsModifyConfig_);
        field("chests", chestLevelBindings_);
        field("chains", levelPacks_);
    }

private:
    const game::LocationSettings* locationSettings_ = nullptr;
    IceBaseEnemyStatsModifyConfig enemyStatsModifyConfig_;
    std::vector<IceBaseChestLevelBinding> chestLevelBindings_;
    std::vector<IceBaseLevelPack> levelPacks_;
};

}  // namespace game
