#include "game/tools/analytics/level_snapshot.h"

#include "game/character/player_stats_handler.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/enemies/tuning/enemy_data_manager.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/inventory/player_perk.h"
#include "game/player/inventory/player_weapon.h"
#include "game/road/progression/level_manager.h"

namespace game {

using Map = AnalyticsUtils::Map;

void ChunksManager::OnStarted() { difficulty_ = EnemyDataManager::instance->Difficulty(); }

Map ChunksManager::GetPlayerState() {
    const PlayerStatsHandler& hero = *PlayerStatsHandler::instance;
    const PlayerInventory& inventory = *PlayerInventory::instance;
    const PlayerWeapon* weapon = inventory.CurrentWeapon();
    const std::string weaponId = weapon ? weapon->Id() : "";
    Map state{{"health", AnalyticsUtils::Shortest(hero.Health())},
              {"armor", AnalyticsUtils::Shortest(hero.Armor())},
              {"weapon", weaponId},
              {"weapon upgraded", weapon && inventory.HasWeaponUpgrade() ? 1 : 0},
              {"weaponList", weaponId},
              {"difficulty", instance->difficulty_}};
    int position = 0;
    for (const PlayerPerk* perk : inventory.GetTakenPerks())
        state["Perk_" + std::to_string(position++)] = perk->Id();
    return state;
}

Map ChunksManager::AddEventData(Map map) {
    map["contract"] = LevelManager::instance->CurrentPackIndex();
    map["skin_name"] = HeroManager::instance->GetSkinName(HeroManager::GetSelected());
    return map;
}

std::string ChunksManager::GetFinishedChunkString() const {
    return AnalyticsUtils::ConvertToJson(AddEventData(GetPlayerState()));
}

}  // namespace game
