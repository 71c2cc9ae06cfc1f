#pragma once
#include <string>

#include "engine/core/event.h"
#include "game/base/game.h"
#include "game/core/config/quest_settings.h"
#include "game/core/text/localized_string.h"

namespace game {

class PlayerWeapon;

// A small task: something that has to be done so many times. Its kind's name in the catalogue
// (content/events/quests.json) is its id in saves, settings and analytics. All quests of the catalogue exist
// as long as the game runs, but only the player's present ones make progress: from Init to Deinit.
class Quest : public Tracked {
public:
    static inline Event<Quest&> Updated;  // the quest has counted, or was initialised

    // Takes the catalogue's values. Init replaces those that the remote configuration sets.
    Quest(std::string kind, QuestComplexity complexity, LocalizedString description, int maxProgress)
        : kind_(std::move(kind)),
          complexity_(complexity),
          description_(std::move(description)),
          maxProgressCount_(maxProgress) {}

    const std::string& Kind() const { return kind_; }  // "KillSnipersQuest"
    QuestComplexity Complexity() const { return complexity_; }
    bool Enabled() const { return enabled_; }
    // The text with its number in `numberColor`, eight hexadecimal digits.
    std::string Description(const std::string& numberColor) const {
        return description_.Format(numberColor, maxProgressCount_);
    }
    int GetMaxProgress() const { return maxProgressCount_; }
    int GetCurrentProgress() const { return count_; }
    bool IsReached() const { return count_ >= maxProgressCount_; }
    const RewardPtr& Reward() const { return reward_; }  // new after each Init, so it can be granted again
    QuestParameters GetSettings() const;

    void Init(int progress);
    void InitProgress(int progress);  // begins to listen for progress
    virtual void Deinit() = 0;

protected:
    virtual void Listen() = 0;
    void Count();

private:
    std::string kind_;
    bool enabled_ = true;
    QuestComplexity complexity_;
    LocalizedString description_;
    int maxProgressCount_;
    int count_ = 0;
    RewardPtr reward_;
};

}  // namespace game
