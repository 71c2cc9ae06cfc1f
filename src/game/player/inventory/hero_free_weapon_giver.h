#pragma once
#include <string>
#include <vector>

#include "game/base/singletons.h"
#include "game/core/types/hero_id.h"

namespace game {

class ItemsCollection2;
class PlayerItem;

// Remembers the weapon that the last star of a hero brought, so that the next first shop gives it to him for
// nothing.
class HeroFreeWeaponGiver final : public SingletonMono<HeroFreeWeaponGiver> {
public:
    static constexpr const char* PrefsLastUnlockedWeapon = "LastWeaponUnlocked";

    bool HasHeroWeapon() const;  // there is one, and it is the selected hero's
    // Puts it in the last place of what the shop offers.
    void AddHeroWeapon(const ItemsCollection2& collection, std::vector<PlayerItem*>& pickedItems);
    void ClearStoredWeapon();  // once it was offered

    void OnStarted() override;

private:
    static std::string GetLastWeaponId(HeroType hero);
    void GetWeaponBeforeUpgrade(HeroType hero) { weaponIdBeforeUpgrade_ = GetLastWeaponId(hero); }
    void SaveLastWeaponAfterUpgrade(HeroType hero);

    std::string weaponIdBeforeUpgrade_;
    bool isWeaponGiven_ = false;
};

}  // namespace game
