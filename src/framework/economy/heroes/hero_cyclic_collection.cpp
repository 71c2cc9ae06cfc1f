#include "framework/economy/heroes/hero_cyclic_collection.h"

#include <algorithm>

#include "engine/store/key_value_store.h"
#include "framework/economy/heroes/hero_manager.h"

namespace game {

const HeroSO* HeroCyclicCollection::GetNext() {
    heroCollection_.SetIndex(HeroShowedCount());
    KeyValueStore::Shared().Set(SavedKey(), HeroShowedCount() + 1);
    return heroCollection_.GetNext();
}

bool HeroCyclicCollection::HasLockedSkins() const {
    return std::ranges::any_of(
        heroes_, [](const HeroSO* hero) { return !HeroManager::instance->IsUnlocked(hero->heroType); });
}

int HeroCyclicCollection::HeroShowedCount() const { return KeyValueStore::Shared().Get(SavedKey(), 0); }

}  // namespace game
