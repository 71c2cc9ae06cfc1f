#include "game/economy/heroes/hero_reward_giver.h"

#include "game/base/log.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/reward_manager.h"

namespace game {

void HeroRewardGiver::OnCreated() {
    RewardManager::EventRewardReceived.Add<&HeroRewardGiver::OnRewardReceived>(this);
}

void HeroRewardGiver::OnRewardReceived(const Reward& reward) {
    for (const RewardItem& item : reward.items) {
        if (item.type != RewardType::Hero) continue;
        if (item.hero == kNoHero)
            throw Error("HeroType = HeroType.outfit_none is unhandled exception right now!");
        if (item.amount == 0) continue;
        if (HeroManager::instance->IsUnlocked(item.hero)) {
            DLog::Error("Hero is unlocked already!");
            return;
        }
        HeroManager::instance->Unlock(item.hero, reward.source);
    }
}

}  // namespace game
