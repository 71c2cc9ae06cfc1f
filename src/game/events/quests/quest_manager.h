#pragma once
#include "game/core/types/hero_type.h"

namespace game {

// The daily quests. They are not open yet.
struct QuestManager {
    static bool IsQuestLogicLocked() { return true; }
    static bool NeedToShowProgressBarHeroReward() { return false; }
    static bool IsHeroToUnlock(HeroType) { return false; }  // he waits at the end of the bar
    static int GetCurrentBarProgress() { return 0; }        // stars
    static int GetMaxBarProgress() { return 0; }
    static void OpenQuests() {}
};

}  // namespace game
