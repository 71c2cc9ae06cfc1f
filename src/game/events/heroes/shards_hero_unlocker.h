#pragma once
#include <map>
#include <optional>
#include <set>

#include "game/base/singletons.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/screens/counters/event_progress_bar.h"

namespace game {

// Each live event has a hero who is not for sale. He is unlocked as soon as the player has enough of his
// shards, and then gets his stars for shards, too. Once he has all stars, the player gets gems instead.
class ShardsHeroUnlocker final : public SingletonMono<ShardsHeroUnlocker>, public EventHeroes {
public:
    // --- about the hero of an event
    HeroType GetHeroType(EventType eventType) const override;
    int GetShardsToUnlock(EventType eventType) const;
    int GetCurrentShards(EventType eventType) const;
    int GetNextLevelShards(EventType eventType) const override;
    bool CanGiveShards(EventType eventType) const override;
    std::vector<HeroType> GetShardHeroTypes() const;
    // False, and `eventType` None, for a hero of no event.
    static bool TryGetEventType(HeroType hero, EventType& eventType);

    // --- rewards with the hero or his shards
    RewardPtr GenerateReward(EventType eventType) const;
    static void ApplyReward(const RewardPtr& reward);
    RewardPtr TransferGemsIfNeeded(EventType eventType, RewardPtr reward, bool conserveSlots) const override;

    int GetTowerTags(bool ofBoss) const override;

    // --- what the shards' bar beside rewards shows; empty when the rewards hold no shards
    using BarModel = std::optional<UIEventProgressBar::Model>;
    BarModel GetModel(EventType eventType, int additionalShards) const;
    BarModel GetModel(EventType eventType, const std::vector<RewardPtr>& rewards) const;

    void OnEnabled() override;
    void OnStarted() override;
    void OnDestroyed() override;

private:
    void OnShardsChanged(HeroType hero, int delta, int amount, const std::string& reason);
    void OnFlewIn(EventType eventType, int amount);

    // The shards that the bar shows. The wallet already has those that still fly to the bar.
    std::map<EventType, int> shownShards_;
    std::set<EventType> unseen_;  // events whose hero was won, but not yet presented by the bar
};

}  // namespace game
