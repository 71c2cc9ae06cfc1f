#pragma once
#include <map>
#include <memory>
#include <vector>

#include "game/base/singletons.h"
#include "game/core/types/flow_types.h"
#include "game/core/types/reward.h"
#include "game/economy/prizes/best_prize.h"

namespace engine {
struct Sprite;
}

namespace game {

// What a chest can hold.
struct ChestContents {
    int GemsOpenAmount = 0;  // price of opening the chest at once; 0: not for sale
    int MinMoney = 0, MaxMoney = 0;
    int MinTokens = 0, MaxTokens = 0;
    int MinShards = 0, MaxShards = 0;
    int MinGems = 0, MaxGems = 0;  // shown only once the hero needs no more shards
    float RollChance = 0;          // of a spin of the roulette, 0 to 1
};

// One kind of event chest.
struct ChestSettings {
    const Template* ChestVisual = nullptr;  // its look; null: the screen shows the same chest as before
    std::shared_ptr<Sprite> ChestIconLocked, ChestIconUnlocked;
    int MultiplyGemsPrice = 0;  // price of taking the contents twice; 0: not for gems
    ChestContents ChestVisualData;

    // The chests of each event, by their index.
    static inline std::map<EventType, std::vector<ChestSettings>> all;
    static const ChestSettings& Of(EventType eventType, int chestIndex) {
        return all.at(eventType).at(static_cast<size_t>(chestIndex));
    }
};

// Chests of one kind to be opened, with a reward for each. The rewards are granted already.
struct ChestScreenModel {
    std::vector<RewardPtr> Rewards;
    game::BestPrizeParams BestPrizeParams;
    ChestSettings Chest;
    game::EventType EventType = game::EventType::None;
    int ChestIndex = 0;  // among those of its event
};

// To open a chest, put it here and show UIChestScreen.
class ChestViewController final : public SingletonMono<ChestViewController> {
public:
    ChestScreenModel Model;
};

}  // namespace game
