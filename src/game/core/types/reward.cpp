#include "game/core/types/reward.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/data/record.h"
#include "game/base/game.h"

namespace game {
namespace {
struct ItemRecord {
    std::string type;
    int amount = 0;
    std::string hero;  // empty for none

    template <typename Visit>
    void Fields(Visit&& field) {
        field("t", type);
        field("a", amount);
        field("h", hero);
    }
};

struct RewardRecord {
    bool isFree = false;
    std::string source;
    std::vector<ItemRecord> items;

    FIELDS(isFree, source, items)
};
}  // namespace

Reward::Reward(bool isFree, std::string source, std::vector<RewardItem> items)
    : isFree(isFree), source(std::move(source)), items(std::move(items)) {}

RewardPtr Reward::Make(bool isFree, std::string source, std::vector<RewardItem> items) {
    return std::make_shared<Reward>(isFree, std::move(source), std::move(items));
}

RewardPtr Reward::Make(bool isFree, std::string source, const Amounts& amounts) {
    std::vector<RewardItem> items;
    const auto add = [&](RewardType type, int amount, HeroType hero = kNoHero) {
        if (amount > 0) items.push_back({type, amount, hero});
    };
    add(RewardType::Money, amounts.money);
    add(RewardType::Tokens, amounts.tokens);
    add(RewardType::Shards, amounts.shards, amounts.shardsHero);
    add(RewardType::Tags, amounts.tags);
    add(RewardType::Gems, amounts.gems);
    add(RewardType::Hero, amounts.hero != kNoHero, amounts.hero);
    return Make(isFree, std::move(source), std::move(items));
}

std::string Reward::SaveToJson() const {
    RewardRecord record{isFree, source, {}};
    for (const RewardItem& item : items)
        record.items.push_back({NameOf(item.type), item.amount,
                                item.hero == kNoHero ? "" : HeroTypeExtensions::GetId(item.hero)});
    return WriteRecord(record);
}

RewardPtr Reward::LoadFromJson(const std::string& json) {
    RewardRecord record;
    if (!Guarded([&] { ReadRecord(json, "a stored reward", record); }, [] { return "Ignored"; }))
        return nullptr;
    std::vector<RewardItem> items;
    for (const ItemRecord& item : record.items) {
        const std::optional<RewardType> type = EnumFrom<RewardType>(item.type);
        const HeroType hero = HeroTypeExtensions::FromId(item.hero).value_or(kNoHero);
        if (!type || (type == RewardType::Hero && hero == kNoHero)) {
            Log::Error("An item of a stored reward was left out: '" + item.type + "', '" + item.hero + "'");
            continue;
        }
        items.push_back({*type, item.amount, hero});
    }
    return items.empty() ? nullptr : Make(record.isFree, record.source, std::move(items));
}

void Reward::Reduce(Reward& rewardToReduceFrom, const Reward& reducingValue) {
    std::vector<RewardItem> reduced;
    for (const RewardItem& item : rewardToReduceFrom.items) {
        if (item.type == RewardType::Hero) {
            reduced.push_back(item);
        } else if (const RewardItem* given = RewardExtensions::GetItemOfType(reducingValue, item.type)) {
            // Never below 0: what the player has is not taken back.
            reduced.push_back({item.type, std::max(0, item.amount - given->amount)});
        }
    }
    rewardToReduceFrom.items = std::move(reduced);
}

namespace RewardExtensions {
namespace {
RewardPtr FirstWith(const std::vector<RewardPtr>& rewards, bool isFree) {
    const auto found = std::ranges::find_if(rewards, [=](const RewardPtr& r) { return r->isFree == isFree; });
    return found == rewards.end() ? nullptr : *found;
}
}  // namespace

RewardPtr GetFirstFree(const std::vector<RewardPtr>& rewards) { return FirstWith(rewards, true); }
RewardPtr GetFirstNonFree(const std::vector<RewardPtr>& rewards) { return FirstWith(rewards, false); }

const RewardItem* GetItemOfType(const Reward& reward, RewardType type) {
    const auto found = std::ranges::find(reward.items, type, &RewardItem::type);
    return found == reward.items.end() ? nullptr : &*found;
}
}  // namespace RewardExtensions

}  // namespace game
