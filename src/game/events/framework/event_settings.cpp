#include "game/events/framework/event_settings.h"

#include "engine/canvas/icons.h"
#include "engine/data/record.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_events.h"
#include "game/economy/assets_manager.h"
#include "game/economy/economy_assets.h"

namespace game {
namespace {
constexpr int kChestIcon = 320;  // pixels

template <typename T>
T& ByEvent(EventType eventType, T& tower, T& iceBase) {
    switch (eventType) {
        case EventType::Tesla:
            return tower;
        case EventType::IceBase:
            return iceBase;
        default:
            throw OutOfRangeError("eventType");
    }
}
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

void IEventSettings::MakeChests() const {
    std::vector<game::ChestSettings>& chests = game::ChestSettings::all[eventType_];
    chests.clear();
    for (const int price : chestGemPrices_)
        chests.push_back({.ChestIconLocked = Icons::Get("chest", kChestIcon),
                          .ChestIconUnlocked = Icons::Get("chest", kChestIcon),
                          .MultiplyGemsPrice = price});
}

void IEventSettings::Check(const std::string& file) const {
    const auto expect = [&](bool holds, const char* place, const std::string& expected) {
        if (!holds) throw DataError(file, place, "expected " + expected);
    };
    constexpr int kStars = 40;  // of the heroes of events, who are all mythical
    const std::vector<int>& shards = shardHeroSettings_.ShardsRequirementPerLevel;
    expect(std::ssize(shards) == kStars, "hero.shardsPerStar", std::to_string(kStars) + " numbers");
    expect(shardHeroSettings_.ShardsToUnlock > 0, "hero.shardsToUnlock", "a number above 0");
    expect(chestGemPrices_.size() == 2, "chestGemPrices", "the prices of the small and the big chest");
}

TeslaEventSettings::TeslaEventSettings() : IEventSettings(EventType::Tesla) {
    constexpr const char* kFile = "events/tower.json";
    ReadRecord(ReadContent(kFile), std::string("content/") + kFile, *this);
    Check(std::string("content/") + kFile);
    MakeChests();
}
const TeslaEventSettings& TeslaEventSettings::Shared() {
    static const TeslaEventSettings settings;
    return settings;
}

IceBaseEventSettings::IceBaseEventSettings() : IEventSettings(EventType::IceBase) {
    constexpr const char* kFile = "events/ice_base.json";
    ReadRecord(ReadContent(kFile), std::string("content/") + kFile, *this);
    Check(std::string("content/") + kFile);
    MakeChests();
}
const IceBaseEventSettings& IceBaseEventSettings::Shared() {
    static const IceBaseEventSettings settings;
    return settings;
}

const IEventSettings& GetEventSettings(EventType eventType) {
    if (eventType == EventType::Tesla) return TeslaEventSettings::Shared();
    if (eventType == EventType::IceBase) return IceBaseEventSettings::Shared();
    throw OutOfRangeError("eventType");
}

std::shared_ptr<const EventConfig> GetEventConfig(EventType eventType) {
    if (eventType == EventType::Tesla) return RemoteConfigInitter::TeslaEventConfig;
    if (eventType == EventType::IceBase) return RemoteConfigInitter::IceBaseEventConfig;
    throw OutOfRangeError("eventType");
}

IEventState& GetEventState(EventType eventType) {
    return ByEvent<IEventState>(eventType, *TeslaEventState::instance, *IceBaseEventState::instance);
}
IEventFlowState& GetEventFlowState(EventType eventType) {
    return ByEvent<IEventFlowState>(eventType, *TeslaFlowState::instance, *IceBaseFlowState::instance);
}

}  // namespace game
