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

    Quests ChooseRandomUniqueQuests() const;  // no kind twice, if the pools allow it
    // Chooses a quest that is neither switched off by the remote configuration nor of an excluded kind, as
    // long as there is one.
    Quest& GetRandomQuest(const Pool& pool, const Quests& exclude) const;
    // The saved quests. Empty when none are saved or one of their kinds has left its pool: then a new set
    // must be chosen.
    Quests LoadActiveMissions(std::span<const QuestData> slots) const;
    // The settings of all quests, as the remote configuration would write them.
    std::vector<QuestParameters> GetQuestsSettings() const;

private:
    std::array<Pool, QuestSettings::MaxQuestCount> pools_;
};

}  // namespace game
