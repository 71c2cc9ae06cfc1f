#pragma once
#include <memory>
#include <vector>

#include "game/core/types/game_mode_type.h"
#include "game/level_shop/shop_items_generator.h"

namespace game {

// Which shop opens in which kind of level.
struct ShopGenerators {
    struct ForMode {
        GameModeType mode;
        std::unique_ptr<ShopItemsGeneratorBase> generator;
        int fromContract = 0;  // from this contract on, it replaces the earlier shops of its mode
    };
    std::vector<ForMode> byMode;      // several for one mode take turns, from contract to contract
    std::vector<ForMode> onboarding;  // for the first shop that a player ever sees
    std::unique_ptr<ShopItemsGeneratorBase> otherwise;
    std::unique_ptr<ShopItemsGeneratorBase> survivalLevelUp;
    std::unique_ptr<ShopItemsGeneratorBase> sniperMission;

    const ShopItemsGeneratorBase& Find(GameModeType mode, int packIndex) const;
    const ShopItemsGeneratorBase* FindOnboarding(GameModeType mode) const;
};

}  // namespace game
