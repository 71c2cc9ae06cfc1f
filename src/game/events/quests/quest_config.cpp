#include "game/events/quests/quest_config.h"

#include <algorithm>
#include <cstdint>
#include <map>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/record.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_economy.h"
#include "game/events/quests/quest_kinds.h"
#include "game/player/inventory/items_collection.h"

namespace game {
namespace {

struct CatalogueRecord {
    std::map<std::string, QuestKind> kinds;
    struct Entry {
        std::string kind;
        int target = 0;

        FIELDS(kind, target)
    };
    std::vector<Entry> easy, medium, hard;

    FIELDS(kinds, easy, medium, hard)
};

int SlotCount() {
    return std::clamp(RemoteConfigInitter::QuestSettings->QuestCount, 0, QuestSettings::MaxQuestCount);
}

Quest* Find(const QuestConfig::Pool& pool, const std::string& kind) {
    const auto found = std::ranges::find(pool, kind, [](const auto& quest) { return quest->Kind(); });
    return found == pool.end() ? nullptr : found->get();
}

}  // namespace

std::unique_ptr<QuestConfig> QuestConfig::Read(const std::string& text, const std::string& file) {
    const auto record = ReadOwnRecord<CatalogueRecord>(text, file);
    auto config = std::make_unique<QuestConfig>();
    const auto read = [&](QuestComplexity complexity, const auto& entries, const std::string& place) {
        Pool& pool = config->pools_[static_cast<size_t>(complexity)];
        for (const auto& [kind, target] : entries) {
            const auto described = record.kinds.find(kind);
            if (described == record.kinds.end())
                throw DataError(file, place, "expected one of the kinds, not '" + kind + "'");
            if (target <= 0) throw DataError(file, place + ": " + kind, "expected a target above 0");
            if (Find(pool, kind)) throw DataError(file, place, "expected each kind once: " + kind);
            const QuestKind& about = described->second;
            if (!about.weapon.empty() && !ItemsCatalogue().GetWeaponById(about.weapon))
                throw DataError(file, "kinds: " + kind,
                                "expected the id of a weapon, not '" + about.weapon + "'");
            auto quest = MakeQuest(kind, about, complexity, target);
            if (!quest)
                throw DataError(file, "kinds: " + kind,
                                "expected a weapon or an enemy, not both, or a class of quest_kinds.cpp");
            pool.push_back(std::move(quest));
        }
        if (pool.empty()) throw DataError(file, place, "expected at least one quest");
    };
    read(QuestComplexity::Easy, record.easy, "easy");
    read(QuestComplexity::Medium, record.medium, "medium");
    read(QuestComplexity::Hard, record.hard, "hard");
    return config;
}

const QuestConfig& QuestConfig::Shared() {
    static const auto config = Read(ReadContent("events/quests.json"), "content/events/quests.json");
    return *config;
}

QuestConfig::Quests QuestConfig::ChooseRandomUniqueQuests() const {
    Quests chosen;
    for (int slot = 0; slot < SlotCount(); ++slot)
        chosen.push_back(&GetRandomQuest(pools_[static_cast<size_t>(slot)], chosen));
    return chosen;
}

Quest& QuestConfig::GetRandomQuest(const Pool& pool, const Quests& exclude) const {
    const auto isOff = [](const Quest& quest) {
        const QuestParameters* remote =
            RemoteConfigInitter::QuestSettings->GetParameters(quest.Kind(), quest.Complexity());
        return remote && !remote->Enabled;
    };
    const auto isExcluded = [&](const Quest& quest) {
        return std::ranges::any_of(exclude,
                                   [&](const Quest* other) { return other->Kind() == quest.Kind(); });
    };
    std::vector<size_t> candidates;
    const auto collect = [&](auto accept) {
        for (size_t place = 0; place < pool.size(); ++place)
            if (accept(*pool[place])) candidates.push_back(place);
    };
    collect([&](const Quest& quest) { return !isOff(quest) && !isExcluded(quest); });
    // When none is left, a quest that is switched off is better than the same kind twice, and that is better
    // than no quest.
    if (candidates.empty()) collect([&](const Quest& quest) { return !isExcluded(quest); });
    if (candidates.empty()) collect([](const Quest&) { return true; });

    // The first two quests of the pool come seldom. For the others the product with the square of their index
    // often wraps round to a negative number, and the lowest key wins.
    const auto key = [](size_t place) {
        const auto number = static_cast<uint32_t>(place);
        const auto random = static_cast<uint32_t>(Random::Range(0, INT32_MAX));
        return static_cast<int32_t>(number * number * random);
    };
    std::pair<int32_t, size_t> best{INT32_MAX, candidates.front()};
    for (const size_t place : candidates)
        if (const int32_t drawn = key(place); drawn < best.first) best = {drawn, place};
    return *pool[best.second];
}

QuestConfig::Quests QuestConfig::LoadActiveMissions(std::span<const QuestData> slots) const {
    Quests loaded;
    for (int slot = 0; slot < SlotCount(); ++slot) {
        const auto place = static_cast<size_t>(slot);
        Quest* quest = Find(pools_[place], slots[place].Type.Value());
        if (!quest) return {};
        loaded.push_back(quest);
    }
    return loaded;
}

std::vector<QuestParameters> QuestConfig::GetQuestsSettings() const {
    std::vector<QuestParameters> settings;
    for (const Pool& pool : pools_)
        for (const auto& quest : pool) settings.push_back(quest->GetSettings());
    return settings;
}

}  // namespace game
