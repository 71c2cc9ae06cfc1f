#include "game/economy/heroes/mission_hero_unlocker.h"

#include <algorithm>

#include "game/base/timer_service.h"
#include "game/core/save/states_flow.h"
#include "game/economy/heroes/hero_assets.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/level_progress.h"

namespace game {

void MissionHeroUnlocker::OnStarted() {
    SingletonTimer::AddTimer(0.1f, this, [this] {
        if (ActiveAndEnabled()) Listen<&MissionHeroUnlocker::UnlockHeroes>(LevelProgress::EventCompleteLevel);
    });
    UnlockHeroes();
}

void MissionHeroUnlocker::UnlockHeroes() {
    for (const HeroToUnlock& entry : HeroAssets::Shared().heroesToUnlock) TryToUnlockHero(entry.heroType);
}

void MissionHeroUnlocker::TryToUnlockHero(HeroType hero) {
    if (HeroManager::instance->IsUnlocked(hero)) return;
    if (GetMissionsCompleted() >= GetMissionsToUnlock(hero))
        HeroManager::instance->Unlock(hero, "missions_quest_completed");
}

const MissionHeroUnlocker::HeroToUnlock* MissionHeroUnlocker::GetHeroToUnlock(HeroType hero) const {
    const std::vector<HeroToUnlock>& heroes = HeroAssets::Shared().heroesToUnlock;
    const auto found = std::ranges::find(heroes, hero, &HeroToUnlock::heroType);
    return found == heroes.end() ? nullptr : &*found;
}

int MissionHeroUnlocker::GetMissionsToUnlock(HeroType hero) const {
    const HeroToUnlock* entry = GetHeroToUnlock(hero);
    if (!entry) throw OutOfRangeError(HeroTypeExtensions::GetId(hero), "Not won by missions");
    return entry->missionsToUnlock;
}

int MissionHeroUnlocker::GetMissionsCompleted() {
    int completed = 0;
    for (const MissionProgressData& mode : MissionFlowState::instance->MissionProgress)
        completed += mode.Count.Value();
    return completed;
}

}  // namespace game
