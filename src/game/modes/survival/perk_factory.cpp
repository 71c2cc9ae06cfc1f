#include "game/modes/survival/perk_factory.h"

#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/modes/survival/body_perks.h"
#include "game/modes/survival/survival_config.h"

namespace game::survival {

std::unique_ptr<IPerk> PerkFactory::Create(const std::string& id, int level) {
    std::unique_ptr<IPerk> perk = CreateInstance(id, level);
    perk->Init();
    return perk;
}

std::unique_ptr<IPerk> PerkFactory::CreateInstance(const std::string& id, int level) {
    const PerksConfig& config = SurvivalConfigsCollection::GetCurrentSurvivalConfig().GetPerksConfig();
    Character& hero = *Character::instance;
    SceneObject& object = hero.Object();
    if (id == "rpg") return std::make_unique<RpgPerk>(object, config.GetRpgConfig(level));
    if (id == "grenade") return std::make_unique<GrenadePerk>(object, config.GetGrenadeConfig(level));
    if (id == "swirlfin") return std::make_unique<SwirlfinPerk>(object, config.GetSwirlfinConfig(level));
    if (id == "saw") return std::make_unique<SawPerk>(object, config.GetSawConfig(level));
    if (id == "shuriken") return std::make_unique<ShurikenPerk>(object, config.GetShurikenConfig(level));
    if (id == "mine") return std::make_unique<MinePerk>(object, config.GetMineConfig(level));
    if (id == "healthRegen")
        return std::make_unique<HealthRegenPerk>(config.GetHealthRegenConfig(level),
                                                 *PlayerStatsHandler::instance);
    if (id == "speed") return std::make_unique<SpeedPerk>(hero, config.GetSpeedConfig(level));
    throw OutOfRangeError("id", "there is no perk '" + id + "'");
}

}  // namespace game::survival
