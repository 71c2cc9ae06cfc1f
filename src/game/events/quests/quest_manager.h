#pragma once

namespace game {

// The daily quests. They are not open yet.
struct QuestManager {
    static bool IsQuestLogicLocked() { return true; }
    static bool NeedToShowProgressBarHeroReward() { return false; }
};

}  // namespace game
