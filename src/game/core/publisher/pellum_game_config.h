#pragma once
#include <string>

#include "engine/core/fields.h"

namespace game {

// The values that the publisher can change without a new build. Texts named as documents hold JSON; an empty
// one is no document.
struct PellumGameConfig {
    std::string hero_upgrades_cost;  // a JSON document
    int range_circle_mode = 0;
    std::string reward_by_contracts = "100,100,110,120,130,140,150,160,170";
    std::string difficulty_by_contracts;  // written like reward_by_contracts
    int floor_price_mode = 3;
    int shop_price_mode = 1;
    int money_in_shop = 300;
    int money_in_shop_second = 400;
    int money_in_tutorial = 400;
    int adaptive_avg_per_level = 1;
    int adaptive_mode = 0;
    int adaptive_start_level = 20;
    int levels_flow_index = 0;
    int animations_speedup_start_at_contract = 5;
    int missions_start_at_contract = 9;
    int missions_reset_timer_minutes = 1440;
    int inplay_on = 1;
    int show_blood = 1;
    int slicing_enemies = 1;
    int cloud_on = 0;
    std::string first_shop_config;    // a JSON document
    std::string z_quests_settings;    // a JSON document
    std::string z_item_cost_config;   // a JSON document
    std::string z_enemy_loot_config;  // a JSON document
    int gem_rush_reward_multiplier = 3;
    std::string z_purchases_settings;       // a JSON document
    std::string z_event_config_collection;  // a JSON document
    std::string z_ice_base_event_config;    // a JSON document
    float ad_chest_delay_minutes = 60;
    int ad_chest_count = 5;
    int data_protection_applies = 0;  // 1: the player may ask what becomes of his data
    std::string privacy_policy;       // the policy's address on the web

    // Each document is a file of its own, named after its member: first_shop_config.json.
    template <typename Visit>
    void Documents(Visit&& document) {
        document("hero_upgrades_cost", hero_upgrades_cost);
        document("first_shop_config", first_shop_config);
        document("z_quests_settings", z_quests_settings);
        document("z_item_cost_config", z_item_cost_config);
        document("z_enemy_loot_config", z_enemy_loot_config);
        document("z_purchases_settings", z_purchases_settings);
        document("z_event_config_collection", z_event_config_collection);
        document("z_ice_base_event_config", z_ice_base_event_config);
    }

    FIELDS(range_circle_mode, reward_by_contracts, difficulty_by_contracts, floor_price_mode, shop_price_mode,
           money_in_shop, money_in_shop_second, money_in_tutorial, adaptive_avg_per_level, adaptive_mode,
           adaptive_start_level, levels_flow_index, animations_speedup_start_at_contract,
           missions_start_at_contract, missions_reset_timer_minutes, inplay_on, show_blood, slicing_enemies,
           cloud_on, gem_rush_reward_multiplier, ad_chest_delay_minutes, ad_chest_count,
           data_protection_applies, privacy_policy)
};

}  // namespace game
