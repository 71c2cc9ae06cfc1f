#pragma once
#include "game/core/config/event_configs.h"
#include "game/core/config/item_tables.h"
#include "game/core/config/quest_settings.h"
#include "game/core/config/remote_config.h"
#include "game/core/config/shop_settings.h"
#include "game/core/publisher/pellum.h"

namespace game {

// Forgets what another test has loaded from content/config, whose numbers change with the game's balance.
inline void UseBuiltInSettings() {
    Pellum::gameConfig = {};
    RemoteConfigInitter::RemoteConfigInit();
    RemoteConfigInitter::QuestSettings = std::make_shared<QuestSettings>();
    RemoteConfigInitter::FirstShopSettings.reset();
    RemoteConfigInitter::ItemCostConfig.reset();
    RemoteConfigInitter::EnemyLootConfig.reset();
    RemoteConfigInitter::PurchasesSettings.reset();
    RemoteConfigInitter::TeslaEventConfig.reset();
    RemoteConfigInitter::IceBaseEventConfig.reset();
}

}  // namespace game
