#include "framework/economy/heroes/hero_cyclic_collection.h"

#include "engine/store/key_value_store.h"
#include "framework/economy/heroes/hero_manager.h"

namespace game {

const HeroSO* HeroCyclicCollection::GetNext() {
    if (!initted_) heroCollection_.SetIndex(HeroShowedCount());
    initted_ = true;
    KeyValueStore::Shared().Set(SavedKey(), HeroShowedCount() + 1);
    return heroCollection_.GetNext();
}

bool HeroCyclicCollection::HasLockedSkins() const {
    for (int i = 0; i < heroCollection_.Length(); ++i)
        if (!HeroManager::instance->IsUnlocked(heroCollection_[i]->heroType)) return true;
    return false;
}

int HeroCyclicCollection::HeroShowedCount() const { return KeyValueStore::Shared().Get(SavedKey(), 0); }

}  // namespace game
