#include "game/events/heroes/shards_hero_unlocker.h"

#include <algorithm>

#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/tower/tower_settings.h"

namespace game {
namespace {
const EventShardsHeroSettings& Settings(EventType eventType) {
    return GetEventSettings(eventType).ShardHeroSettings();
}
bool IsShards(const RewardItem& item) { return item.type == RewardType::Shards; }
bool IsGems(const RewardItem& item) { return item.type == RewardType::Gems; }
}  // namespace

void ShardsHeroUnlocker::OnEnabled() {
    SingletonMono::OnEnabled();
    EventHeroes::current = this;
    // Listens before OnStarted: an event that has ended may give the player shards before the level starts.
    CurrencyManager::EventShardsChanged.AddOnce<&ShardsHeroUnlocker::OnShardsChanged>(this);
    UIEventProgressBar::modelFor = [](EventType eventType, const std::vector<RewardPtr>& rewards) {
        return instance ? instance->GetModel(eventType, rewards) : std::nullopt;
    };
}

void ShardsHeroUnlocker::OnStarted() {
    UIEventProgressBar::FlewIn.Add<&ShardsHeroUnlocker::OnFlewIn>(this);
    for (const KnownEvent& event : kKnownEvents) shownShards_[event.type] = GetCurrentShards(event.type);
    unseen_.clear();  // the bar presents no hero who was won before the level started
}

void ShardsHeroUnlocker::OnDestroyed() {
    if (EventHeroes::current == this) EventHeroes::current = nullptr;
}

int ShardsHeroUnlocker::GetTowerTags(bool ofBoss) const {
    const EventTowerSettings& tower = TeslaEventSettings::Shared().TowerSettings();
    return ofBoss ? tower.TagsForBoss : tower.TagsForLevel;
}

HeroType ShardsHeroUnlocker::GetHeroType(EventType eventType) const { return Settings(eventType).HeroType; }
int ShardsHeroUnlocker::GetShardsToUnlock(EventType eventType) const {
    return Settings(eventType).ShardsToUnlock;
}
int ShardsHeroUnlocker::GetCurrentShards(EventType eventType) const {
    return CurrencyManager::instance->GetShards(GetHeroType(eventType));
}

int ShardsHeroUnlocker::GetNextLevelShards(EventType eventType) const {
    const HeroManager& heroes = *HeroManager::instance;
    const HeroType hero = GetHeroType(eventType);
    if (!heroes.IsUnlocked(hero)) return GetShardsToUnlock(eventType);
    // A master has all his stars, so there is no next one; the price of the last one stays.
    const int level = heroes.GetLevel(hero) - heroes.IsMaster(hero);
    return Settings(eventType).ShardsRequirementPerLevel.at(static_cast<size_t>(level));
}

bool ShardsHeroUnlocker::CanGiveShards(EventType eventType) const {
    return !HeroManager::instance->IsMaster(GetHeroType(eventType));
}

std::vector<HeroType> ShardsHeroUnlocker::GetShardHeroTypes() const {
    std::vector<HeroType> heroes;
    for (const KnownEvent& event : kKnownEvents) heroes.push_back(GetHeroType(event.type));
    return heroes;
}

bool ShardsHeroUnlocker::TryGetEventType(HeroType hero, EventType& eventType) {
    eventType = GetEventType(hero);
    return eventType != EventType::None;
}

RewardPtr ShardsHeroUnlocker::GenerateReward(EventType eventType) const {
    return Reward::Make(true, "EventsHeroManager", {{RewardType::Hero, 1, GetHeroType(eventType)}});
}

void ShardsHeroUnlocker::ApplyReward(const RewardPtr& reward) { RewardManager::ApplyFreeRewards({reward}); }

void ShardsHeroUnlocker::OnShardsChanged(HeroType hero, int delta, int amount, const std::string&) {
    EventType event;
    if (!TryGetEventType(hero, event)) return;
    if (HeroManager::instance->IsUnlocked(hero)) {
        if (delta < 0 && !unseen_.contains(event)) shownShards_[event] += delta;  // paid for a star
        return;
    }
    const int price = GetShardsToUnlock(event);
    if (amount < price) return;
    unseen_.insert(event);
    ApplyReward(GenerateReward(event));
    CurrencyManager::instance->SpendShards(hero, price, "hero unlock");
}

RewardPtr ShardsHeroUnlocker::TransferGemsIfNeeded(EventType eventType, RewardPtr reward,
                                                   bool conserveSlots) const {
    if (CanGiveShards(eventType)) return reward;
    std::vector<RewardItem> items = reward->items;
    for (size_t i = items.size(); i-- > 0;) {
        if (!IsShards(items[i])) continue;
        const RewardItem gems{RewardType::Gems, items[i].amount};
        const auto others = std::ranges::find_if(items, IsGems);
        if (conserveSlots || others == items.end()) {
            items[i] = gems;
        } else {
            others->amount += gems.amount;
            items.erase(items.begin() + static_cast<std::ptrdiff_t>(i));
        }
    }
    return Reward::Make(reward->isFree, reward->source, std::move(items));
}

// --- the bar

ShardsHeroUnlocker::BarModel ShardsHeroUnlocker::GetModel(EventType eventType, int additionalShards) const {
    if (additionalShards == 0) return {};
    const HeroType hero = GetHeroType(eventType);
    const bool isKnown = HeroManager::instance->IsUnlocked(hero) && !unseen_.contains(eventType);
    return UIEventProgressBar::Model{
        .HeroType = hero,
        .EventType = eventType,
        .HasHeroUnlocked = isKnown,
        .CurrentProgress = shownShards_.at(eventType),
        .MaxProgress = GetShardsToUnlock(eventType),
        .Reward = isKnown ? nullptr : GenerateReward(eventType),
    };
}

ShardsHeroUnlocker::BarModel ShardsHeroUnlocker::GetModel(EventType eventType,
                                                          const std::vector<RewardPtr>& rewards) const {
    int shards = 0;
    for (const RewardPtr& reward : rewards)
        for (const RewardItem& item : reward->items)
            if (IsShards(item)) shards += item.amount;
    return GetModel(eventType, shards);
}

void ShardsHeroUnlocker::OnFlewIn(EventType eventType, int amount) {
    const auto found = shownShards_.find(eventType);
    if (found == shownShards_.end()) return;
    int& shown = found->second;
    shown += amount;
    const int price = GetShardsToUnlock(eventType);
    if (shown >= price && unseen_.erase(eventType) > 0) shown -= price;
}

}  // namespace game
