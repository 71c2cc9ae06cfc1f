#include "game/player/inventory/hero_free_weapon_giver.h"

#include <algorithm>

#include "engine/store/key_value_store.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/player/inventory/items_collection.h"

namespace game {
namespace {
std::string LastUnlocked() {
    return KeyValueStore::Shared().Get(HeroFreeWeaponGiver::PrefsLastUnlockedWeapon, std::string());
}
void SetLastUnlocked(const std::string& id) {
    KeyValueStore::Shared().Set(HeroFreeWeaponGiver::PrefsLastUnlockedWeapon, id);
}
}  // namespace

void HeroFreeWeaponGiver::OnStarted() {
    HeroManager::instance->EventHeroUpgrading.Add<&HeroFreeWeaponGiver::GetWeaponBeforeUpgrade>(this);
    HeroManager::instance->EventHeroUpgraded.Add<&HeroFreeWeaponGiver::SaveLastWeaponAfterUpgrade>(this);
}

std::string HeroFreeWeaponGiver::GetLastWeaponId(HeroType hero) {
    const std::vector<PlayerItem*> items = HeroManager::instance->GetShopGivenItems(hero);
    return items.empty() ? "" : items.back()->id;
}

void HeroFreeWeaponGiver::SaveLastWeaponAfterUpgrade(HeroType hero) {
    const std::string id = GetLastWeaponId(hero);
    if (id != weaponIdBeforeUpgrade_ && id != LastUnlocked()) SetLastUnlocked(id);
}

bool HeroFreeWeaponGiver::HasHeroWeapon() const {
    const std::string id = LastUnlocked();
    const std::vector<PlayerItem*> items =
        HeroManager::instance->GetShopGivenItems(HeroManager::GetSelected());
    return !id.empty() && std::ranges::find(items, id, &PlayerItem::id) != items.end();
}

void HeroFreeWeaponGiver::AddHeroWeapon(const ItemsCollection2& collection,
                                        std::vector<PlayerItem*>& pickedItems) {
    PlayerWeapon* weapon = collection.GetWeaponById(LastUnlocked());
    if (!weapon || pickedItems.empty()) return;
    isWeaponGiven_ = true;
    const auto drawn = std::ranges::find(pickedItems, weapon);
    if (drawn != pickedItems.end()) {
        std::iter_swap(drawn, pickedItems.end() - 1);
    } else {
        pickedItems.back() = weapon;
    }
}

void HeroFreeWeaponGiver::ClearStoredWeapon() {
    if (!std::exchange(isWeaponGiven_, false)) return;
    SetLastUnlocked("");
    KeyValueStore::Shared().Flush();
}

}  // namespace game
