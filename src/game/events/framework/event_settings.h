#pragma once
#include <memory>
#include <vector>

#include "game/core/config/event_configs.h"
#include "game/core/text/localized_string.h"
#include "game/core/types/flow_types.h"
#include "game/core/types/hero_id.h"
#include "game/screens/chests/chest_model.h"

namespace game {

class EventChestRewardGenerator;
class IEventFlowState;
class IEventState;
class RouletteRewardGenerator;

// The hero of an event, who is won and improved with shards of his own.
struct EventShardsHeroSettings {
    game::HeroType HeroType = kNoHero;
    int ShardsToUnlock = 0;
    std::vector<int> ShardsRequirementPerLevel;  // for the first star, the second...

    std::shared_ptr<Sprite> ShardSprite() const;

    template <typename Visit>
    void Fields(Visit&& field) {
        field("hero", HeroType);
        field("shardsToUnlock", ShardsToUnlock);
        field("shardsPerStar", ShardsRequirementPerLevel);
    }
};

// What the designers say about an event, read once from content/events.
class IEventSettings {
public:
    virtual ~IEventSettings() = default;
    const LocalizedString& EventName() const { return eventName_; }
    EventChestRewardGenerator& ChestRewardGenerator() const;
    game::RouletteRewardGenerator& RouletteRewardGenerator() const;
    const EventShardsHeroSettings& ShardHeroSettings() const { return shardHeroSettings_; }
    const std::vector<game::ChestSettings>& ChestSettings() const {
        return game::ChestSettings::all.at(eventType_);
    }

    // Raises an error when the game could not be played with them.
    void Check(const std::string& file) const;

    template <typename Visit>
    void Fields(Visit&& field) {
        field("name", eventName_);
        field("hero", shardHeroSettings_);
        field("chestGemPrices", chestGemPrices_);
    }

protected:
    explicit IEventSettings(EventType eventType) : eventType_(eventType) {}
    void MakeChests() const;

private:
    EventType eventType_;
    LocalizedString eventName_;
    EventShardsHeroSettings shardHeroSettings_;
    std::vector<int> chestGemPrices_;  // of taking what is in a chest twice; the small one, the big one
};

struct EventTowerSettings {
    int TagsForBoss = 0;
    int TagsForLevel = 0;

    template <typename Visit>
    void Fields(Visit&& field) {
        field("tagsForBoss", TagsForBoss);
        field("tagsForLevel", TagsForLevel);
    }
};

class TeslaEventSettings final : public IEventSettings {
public:
    TeslaEventSettings();
    static const TeslaEventSettings& Shared();
    const EventTowerSettings& TowerSettings() const { return towerSettings_; }

    template <typename Visit>
    void Fields(Visit&& field) {
        IEventSettings::Fields(field);
        field("tower", towerSettings_);
    }

private:
    EventTowerSettings towerSettings_;
};

class IceBaseEventSettings final : public IEventSettings {
public:
    IceBaseEventSettings();
    static const IceBaseEventSettings& Shared();
};

// --- by event; any other type raises an error that names it
const IEventSettings& GetEventSettings(EventType eventType);
std::shared_ptr<const EventConfig> GetEventConfig(EventType eventType);  // null until it was delivered
IEventState& GetEventState(EventType eventType);
IEventFlowState& GetEventFlowState(EventType eventType);

}  // namespace game
