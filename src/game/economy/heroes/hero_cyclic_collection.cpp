#include "game/economy/heroes/hero_cyclic_collection.h"

#include "engine/store/key_value_store.h"

namespace game {

const HeroSO* HeroCyclicCollection::GetNext() {
    heroCollection_.SetIndex(HeroShowedCount());
    KeyValueStore::Shared().Set(SavedKey(), HeroShowedCount() + 1);
    return heroCollection_.GetNext();
}

int HeroCyclicCollection::HeroShowedCount() const { return KeyValueStore::Shared().Get(SavedKey(), 0); }

}  // namespace game
