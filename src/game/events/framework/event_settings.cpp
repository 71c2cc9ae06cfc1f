#include "game/events/framework/event_settings.h"

#include "engine/canvas/icons.h"
#include "engine/data/record.h"
#include "game/economy/assets_manager.h"
#include "game/economy/economy_assets.h"

namespace game {
namespace {
constexpr int kChestIcon = 320;  // pixels
}  // namespace

std::shared_ptr<Sprite> EventShardsHeroSettings::ShardSprite() const {
    return AssetsManager::GetIcon(RewardType::Shards, RewardIconType::Normal, HeroType);
}

EventChestRewardGenerator& IEventSettings::ChestRewardGenerator() const {
    return EconomyAssets::Shared().GetEventGenerators(eventType_).chestRewardGenerator;
}
RouletteRewardGenerator& IEventSettings::RouletteRewardGenerator() const {
    return EconomyAssets::Shared().GetEventGenerators(eventType_).rouletteRewardGenerator;
}

std::string IEventSettings::File() const {
    return std::string("events/") + LiveEvent::Get(eventType_).Known().files + ".json";
}

void IEventSettings::Prepare() const {
    Check();
    std::vector<game::ChestSettings>& chests = game::ChestSettings::all[eventType_];
    chests.clear();
    for (const int price : chestGemPrices_)
        chests.push_back({.ChestIconLocked = Icons::Get("chest", kChestIcon),
                          .ChestIconUnlocked = Icons::Get("chest", kChestIcon),
                          .MultiplyGemsPrice = price});
}

void IEventSettings::Check() const {
    const auto expect = [&](bool holds, const char* place, const std::string& expected) {
        if (!holds) throw DataError("content/" + File(), place, "expected " + expected);
    };
    constexpr int kStars = 40;  // stars of the events' heroes, who are all mythical
    const std::vector<int>& shards = shardHeroSettings_.ShardsRequirementPerLevel;
    expect(std::ssize(shards) == kStars, "hero.shardsPerStar", std::to_string(kStars) + " numbers");
    expect(shardHeroSettings_.HeroType != kNoHero, "hero.hero", "the hero's name");
    expect(shardHeroSettings_.ShardsToUnlock > 0, "hero.shardsToUnlock", "a number above 0");
    expect(chestGemPrices_.size() == 2, "chestGemPrices", "the prices of the small and the big chest");
}

}  // namespace game
