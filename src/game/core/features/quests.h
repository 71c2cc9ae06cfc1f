#pragma once
#include <functional>

#include "game/core/features/feature.h"
#include "game/core/types/hero_id.h"

namespace game {

// What menus, heroes and levels ask of the daily quests. Without quests the default answers hold.
class Quests : public Feature<Quests> {
public:
    // The player has not come far enough yet, or quests are switched off.
    virtual bool IsQuestLogicLocked() const { return true; }
    // Whether quests were completed, and the player can be shown now what they brought.
    virtual bool NeedToVisualizeCompletedQuests() const { return false; }
    // Opens the quests and calls back when the player has seen them, and the hero that they may bring.
    virtual void ShowCompletedQuests(std::function<void()> onSeen) { onSeen(); }
    virtual void OpenQuests() {}

    // --- the bar of stars, which brings a hero and then tokens
    virtual bool NeedToShowProgressBarHeroReward() const { return false; }
    virtual bool IsHeroToUnlock(HeroType hero) const { return false; }
    virtual int GetCurrentBarProgress() const { return 0; }
    virtual int GetMaxBarProgress() const { return 1; }
};

}  // namespace game
