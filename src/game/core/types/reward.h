#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/core/types/reward_type.h"

namespace game {

// An amount of one thing.
struct RewardItem {
    RewardType type = RewardType::Money;
    int amount = 0;           // 1 for a hero
    HeroType hero = kNoHero;  // the hero of a Hero or Shards item

    bool operator==(const RewardItem&) const = default;

    // The names in settings files.
    template <typename Visit>
    void Fields(Visit&& field) {
        field("Type", type);
        field("Amount", amount);
        field("HeroType", hero);
    }
};

class Reward;
using RewardPtr = std::shared_ptr<Reward>;

// Things given together for one reason. A reward is granted once however many screens ask for it, and it is
// recognised by its address: pass the pointer on, and never make a copy.
class Reward {
public:
    // A reward holds an item for each amount above 0, and the hero unless he is none.
    struct Amounts {
        int money = 0, tokens = 0, shards = 0, tags = 0, gems = 0;
        HeroType hero = kNoHero;
        HeroType shardsHero = kNoHero;
    };

    Reward(bool isFree, std::string source, std::vector<RewardItem> items);
    Reward(const Reward&) = delete;
    Reward& operator=(const Reward&) = delete;

    static RewardPtr Make(bool isFree, std::string source, std::vector<RewardItem> items);
    static RewardPtr Make(bool isFree, std::string source, const Amounts& amounts);

    const bool isFree;         // false: given after an advert, or when the player chooses it
    const std::string source;  // the reason that is reported with everything it gives
    std::vector<RewardItem> items;
    // The other reward of the same choice. When both are granted, the second is reduced by the first.
    std::weak_ptr<Reward> competitorReward;

    std::string SaveToJson() const;
    // Null when there is no item to be read. Unreadable items are reported and left out.
    static RewardPtr LoadFromJson(const std::string& json);
    // Subtracts the amounts of `reducingValue`. Items of a type that it lacks are removed altogether; heroes
    // stay.
    static void Reduce(Reward& rewardToReduceFrom, const Reward& reducingValue);
};

namespace RewardExtensions {
RewardPtr GetFirstFree(const std::vector<RewardPtr>& rewards);     // null when there is none
RewardPtr GetFirstNonFree(const std::vector<RewardPtr>& rewards);  // null when there is none
const RewardItem* GetItemOfType(const Reward& reward, RewardType type);
}  // namespace RewardExtensions

}  // namespace game
