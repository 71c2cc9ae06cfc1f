#include "game/modes/survival/survival_config.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "game/economy/rewards/level_progress.h"

namespace game {

const SurvivalModeConfig* SurvivalLevelConfig::GetConfig(int towerPack) const {
    if (Configs.size() == 1) return Configs.front().Config;
    const ConfigInTower* latest = nullptr;
    for (const ConfigInTower& config : Configs)
        if (config.TowerId <= towerPack + 1 && (!latest || config.TowerId >= latest->TowerId))
            latest = &config;
    return latest ? latest->Config : nullptr;
}

const SurvivalModeConfig* SurvivalConfigsCollection::GetConfig(const std::string& scenePath,
                                                               int towerPack) const {
    const auto found = std::ranges::find_if(survivalLevelConfigs, [&](const SurvivalLevelConfig& level) {
        return level.Scene.scenePath == scenePath;
    });
    return found == survivalLevelConfigs.end() ? nullptr : found->GetConfig(towerPack);
}

const SurvivalModeConfig* SurvivalConfigsCollection::GetCurrentLevelSurvivalConfig() const {
    return GetConfig(World::Current().ActiveScene().Path(), LevelProgress::Get().CurrentPackIndex());
}

const SurvivalModeConfig& SurvivalConfigsCollection::GetCurrentSurvivalConfig() {
    const SurvivalModeConfig* config = shared->GetCurrentLevelSurvivalConfig();
    return config ? *config : *shared->otherwise;
}

}  // namespace game
