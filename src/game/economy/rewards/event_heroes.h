#pragma once
#include "game/base/game.h"
#include "game/core/types/flow_types.h"
#include "game/core/types/reward.h"

namespace game {

// The heroes of the live events, who are paid for in shards of their own, as far as rewards and prices depend
// on them. ShardsHeroUnlocker implements this; while there is none, no hero counts as one of theirs.
class EventHeroes {
public:
    virtual ~EventHeroes() = default;
    virtual HeroType GetHeroType(EventType eventType) const = 0;
    // The shards that the hero's unlocking or next star takes.
    virtual int GetNextLevelShards(EventType eventType) const = 0;
    // False once the hero needs no more shards.
    virtual bool CanGiveShards(EventType eventType) const { return true; }
    // Returns the reward itself, or, once the hero needs no more shards, one with gems in place of them.
    // With `conserveSlots` these gems are an item of their own, even when the reward has other gems.
    virtual RewardPtr TransferGemsIfNeeded(EventType eventType, RewardPtr reward,
                                           bool conserveSlots) const = 0;

    // The tags for a won level of the tower event.
    virtual int GetTowerTags(bool ofBoss) const = 0;
    // Makes the reward's shards those of the event's hero.
    void SetShardsHeroType(Reward& reward, EventType eventType) const;

    static inline const EventHeroes* current = nullptr;
    static const EventHeroes& Get() {
        if (!current) throw Error("No live events run that could name their heroes");
        return *current;
    }
    // The event whose hero this is; `None` for all others.
    static EventType GetEventType(HeroType hero);
};

}  // namespace game
