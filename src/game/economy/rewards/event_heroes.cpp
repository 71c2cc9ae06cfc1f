#include "game/economy/rewards/event_heroes.h"

namespace game {

EventType EventHeroes::GetEventType(HeroType hero) {
    if (current)
        for (const EventType event : {EventType::Tesla, EventType::IceBase})
            if (current->GetHeroType(event) == hero) return event;
    return EventType::None;
}

void EventHeroes::SetShardsHeroType(Reward& reward, EventType eventType) const {
    for (RewardItem& item : reward.items)
        if (item.type == RewardType::Shards) item.hero = GetHeroType(eventType);
}

}  // namespace game
