#include "game/economy/rewards/event_heroes.h"

namespace game {

EventType EventHeroes::GetEventType(HeroType hero) {
    if (current)
        for (const KnownEvent& event : kKnownEvents)
            if (current->GetHeroType(event.type) == hero) return event.type;
    return EventType::None;
}

void EventHeroes::SetShardsHeroType(Reward& reward, EventType eventType) const {
    for (RewardItem& item : reward.items)
        if (item.type == RewardType::Shards) item.hero = GetHeroType(eventType);
}

}  // namespace game
