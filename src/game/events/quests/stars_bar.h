#pragma once
#include "game/events/quests/quest_progress_bar.h"

namespace game {

// What the bar of stars asks and gives: a hero once, and tokens from then on.
struct StarsBar {
    static bool HasHeroUnlocked();
    static int GetMaxProgress();
    static int GetCurrentProgress();
    static RewardPtr GenerateReward();  // another one each time
    static UIQuestProgressBar::Data GetData();
};

}  // namespace game
