#include "game/events/quests/quest_manager.h"

#include "game/core/config/quest_settings.h"
#include "game/core/config/remote_config.h"

namespace game {

bool QuestManager::IsHeroToUnlock(HeroType hero) {
    return RemoteConfigInitter::QuestSettings->HeroType == hero;
}
int QuestManager::GetMaxBarProgress() { return RemoteConfigInitter::QuestSettings->StarsAmountForHero; }

}  // namespace game
