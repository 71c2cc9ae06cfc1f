#pragma once
#include "game/core/types/hero_type.h"

namespace game {

// The daily quests. They are not open yet.
struct QuestManager {
    static bool IsQuestLogicLocked() { return true; }
    static bool NeedToShowProgressBarHeroReward() { return false; }
    static bool IsHeroToUnlock(HeroType hero);        // he waits at the end of the bar
    static int GetCurrentBarProgress() { return 0; }  // stars
    static int GetMaxBarProgress();
    static void OpenQuests() {}
};

}  // namespace game
