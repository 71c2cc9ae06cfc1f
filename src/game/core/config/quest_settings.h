#pragma once
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "game/core/types/hero_type.h"
#include "game/core/types/reward.h"

namespace game {

enum class QuestComplexity { Easy = 0, Medium = 1, Hard = 2 };

// Changes one kind of quest at one complexity.
struct QuestParameters {
    std::string Id;  // the kind's name in content/events/quests.json
    bool Enabled = false;
    QuestComplexity Complexity = QuestComplexity::Easy;
    int MaxProgressCount = 0;    // how often the thing must be done
    std::string DescriptionKey;  // of the text that tells the player what to do

    FIELDS(Id, Enabled, Complexity, MaxProgressCount, DescriptionKey)
};

// The daily quests.
struct QuestSettings {
    static constexpr int MaxQuestCount = 3;

    std::vector<QuestParameters> Quests;
    std::vector<RewardItem> EasyQuestReward{{RewardType::Money, 50}, {RewardType::Stars, 1}};
    std::vector<RewardItem> MediumQuestReward{{RewardType::Money, 100}, {RewardType::Stars, 1}};
    std::vector<RewardItem> HardQuestReward{{RewardType::Tokens, 5}, {RewardType::Stars, 1}};
    int StartsAtContractIndex = 3;  // -1: there are no quests
    int QuestCount = 3;             // 1: an easy one; 2: a medium one too; 3: a hard one too
    int StarsAmountForHero = 50;    // stars that fill the bar until the player has won its hero
    int StarsAmountForTokens = 10;  // stars that fill the bar once the player has the hero
    int ResetTimerMinutes = 720;
    int TokensRewardAmount = 150;  // for a full bar, once the player has the hero
    game::HeroType HeroType = game::HeroType::outfit_crispy;

    // Null when nothing changes this kind.
    const QuestParameters* GetParameters(const std::string& id, QuestComplexity complexity) const {
        for (const QuestParameters& entry : Quests)
            if (entry.Id == id && entry.Complexity == complexity) return &entry;
        return nullptr;
    }
    const std::vector<RewardItem>& GetReward(QuestComplexity complexity) const {
        if (complexity == QuestComplexity::Hard) return HardQuestReward;
        return complexity == QuestComplexity::Medium ? MediumQuestReward : EasyQuestReward;
    }

    FIELDS(Quests, EasyQuestReward, MediumQuestReward, HardQuestReward, StartsAtContractIndex, QuestCount,
           StarsAmountForHero, StarsAmountForTokens, ResetTimerMinutes, TokensRewardAmount, HeroType)
};

}  // namespace game
