#pragma once
#include "game/screens/chests/chest_model.h"

namespace game {

// The chests of the tower event, as shop and packs sell them.
struct EventChests {
    static constexpr int kSmall = 0, kBig = 1;

    // For the chest screen, still without rewards.
    static ChestScreenModel Model(int chestIndex) {
        return {.Chest = ChestSettings::Of(EventType::Tesla, chestIndex),
                .EventType = EventType::Tesla,
                .ChestIndex = chestIndex};
    }
};

}  // namespace game
