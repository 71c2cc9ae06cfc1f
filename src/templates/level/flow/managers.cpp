#include "templates/level/flow/managers.h"

#include "engine/scene/scene.h"
#include "game/character/player_controls.h"
#include "game/core/play/collision_layers.h"
#include "game/core/units/units_manager.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/heroes/hero_reward_giver.h"
#include "game/economy/heroes/mission_hero_unlocker.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "game/events/heroes/shards_hero_unlocker.h"
#include "game/level_content/hazards/level_variants.h"
#include "game/level_content/hazards/smoke_platforms.h"
#include "game/level_content/hostages/hostage_queue.h"
#include "game/player/inventory/player_inventory.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/level/flow/scene_services.h"

namespace game {

SceneObject& AddManagers(Scene& scene) {
    SetCollisionLayers();
    AddSceneServices(scene);
    SceneObject& managers = scene.Create("Managers");
    managers.AddComponent<CurrencyManager>();
    managers.AddComponent<HeroManager>();
    managers.AddComponent<HeroRewardGiver>();
    managers.AddComponent<MissionHeroUnlocker>();
    managers.AddComponent<ShardsHeroUnlocker>();
    managers.AddComponent<PlayerInventory>();
    managers.AddComponent<PlayerControls2>();
    managers.AddComponent<UnitsManager>();
    managers.AddComponent<EnemyCollection>();
    managers.AddComponent<AlertEnabler>();
    managers.AddComponent<NoiseTransmitter>();
    managers.AddComponent<SmokePlatformsController>();
    managers.AddComponent<QueuePositionsCalculator>();
    managers.AddComponent<BloodController>();
    AddEnemyServices(managers);
    return managers;
}

}  // namespace game
