#pragma once
#include "game/events/quests/quest_progress_bar.h"

namespace game {

// How many stars the bar needs, and what it brings: a hero once, and tokens from then on.
struct StarsBar {
    static bool HasHeroUnlocked();
    static int GetMaxProgress();
    static int GetCurrentProgress();
    static RewardPtr GenerateReward();  // a new object each time, since each is granted only once
    static UIQuestProgressBar::Data GetData();
};

}  // namespace game
