#include "game/events/quests/stars_bar.h"

#include <algorithm>

#include "game/core/config/quest_settings.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_economy.h"
#include "game/core/save/states_hero.h"

namespace game {

bool StarsBar::HasHeroUnlocked() {
    const HeroType hero = RemoteConfigInitter::QuestSettings->HeroType;
    if (hero == kNoHero) return true;  // no hero can be won, so the bar brings tokens
    const UnlockedHeroData* record =
        FindRecord<&UnlockedHeroData::Type>(HeroManagerState::instance->UnlockedHeroes, hero);
    return record && record->IsUnlocked.Value();
}

int StarsBar::GetMaxProgress() {
    const QuestSettings& settings = *RemoteConfigInitter::QuestSettings;
    return std::max(HasHeroUnlocked() ? settings.StarsAmountForTokens : settings.StarsAmountForHero, 1);
}

int StarsBar::GetCurrentProgress() {
    const CurrencyData* stars =
        FindRecord<&CurrencyData::Type>(CurrencyState::instance->Currencies, RewardType::Stars);
    return stars ? stars->Count.Value() : 0;
}

RewardPtr StarsBar::GenerateReward() {
    const QuestSettings& settings = *RemoteConfigInitter::QuestSettings;
    const RewardItem item = HasHeroUnlocked() ? RewardItem{RewardType::Tokens, settings.TokensRewardAmount}
                                              : RewardItem{RewardType::Hero, 1, settings.HeroType};
    return Reward::Make(true, "QuestManager", {item});
}

UIQuestProgressBar::Data StarsBar::GetData() {
    const int stars = GetCurrentProgress(), goal = GetMaxProgress();
    return {HasHeroUnlocked(), stars, goal, GenerateReward(), stars >= goal};
}

}  // namespace game
