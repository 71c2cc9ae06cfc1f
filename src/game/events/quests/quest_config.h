#pragma once
#include <array>
#include <memory>
#include <vector>

#include "game/events/quests/quest.h"

namespace game {

struct QuestData;

// The quests that can come up, in a pool for each complexity: content/events/quests.json.
class QuestConfig {
public:
    using Pool = std::vector<std::unique_ptr<Quest>>;
    using Quests = std::vector<Quest*>;  // by slot: an easy one, a medium one, a hard one

    static const QuestConfig& Shared();
    static std::unique_ptr<QuestConfig> Read(const std::string& text, const std::string& file);

    const Pool& GetPool(QuestComplexity complexity) const { return pools_[static_cast<size_t>(complexity)]; }

    Quests ChooseRandomUniqueQuests() const;  // no kind twice
    // Never one that the remote configuration switched off or of an excluded kind, unless all of them are.
    Quest& GetRandomQuest(const Pool& pool, const Quests& exclude) const;
    // Empty when one of the saved kinds has left its pool: then a new set is due.
    Quests LoadActiveMissions(std::span<const QuestData> slots) const;
    // All of them as the remote configuration would write them.
    std::vector<QuestParameters> GetQuestsSettings() const;

private:
    std::array<Pool, QuestSettings::MaxQuestCount> pools_;
};

}  // namespace game
