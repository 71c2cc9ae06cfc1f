#pragma once
#include <memory>
#include <vector>

#include "game/core/config/event_configs.h"
#include "game/core/text/localized_string.h"
#include "game/core/types/flow_types.h"
#include "game/core/types/hero_id.h"
#include "game/events/framework/live_event.h"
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

    template <typename Visit>
    void Fields(Visit&& field) {
        field("name", eventName_);
        field("hero", shardHeroSettings_);
        field("chestGemPrices", chestGemPrices_);
    }

protected:
    explicit IEventSettings(EventType eventType) : eventType_(eventType) {}
    std::string File() const;  // its path in the content folder
    // Called once the settings are read; raises an error when the game could not be played with them.
    void Prepare() const;

private:
    void Check() const;
    EventType eventType_;
    LocalizedString eventName_;
    EventShardsHeroSettings shardHeroSettings_;
    std::vector<int> chestGemPrices_;  // gems for doubling the contents of the small and the big chest
};

// --- by event type; an error for a type without an event
inline const IEventSettings& GetEventSettings(EventType event) { return LiveEvent::Get(event).Settings(); }
inline std::shared_ptr<const EventConfig> GetEventConfig(EventType event) {  // null until it was delivered
    return LiveEvent::Get(event).Config();
}
inline IEventState& GetEventState(EventType event) { return LiveEvent::Get(event).State(); }
inline IEventFlowState& GetEventFlowState(EventType event) { return LiveEvent::Get(event).FlowState(); }

}  // namespace game
