#pragma once
#include <string>
#include <vector>

#include "game/base/singletons.h"
#include "game/core/types/hero_id.h"

namespace game {

class ItemsCollection2;
class PlayerItem;

// Remembers the last weapon that a hero's star unlocked. The next shop with nothing but weapons offers it to
// him for nothing.
class HeroFreeWeaponGiver final : public SingletonMono<HeroFreeWeaponGiver> {
public:
    static constexpr const char* PrefsLastUnlockedWeapon = "LastWeaponUnlocked";

    bool HasHeroWeapon() const;  // true if the stored weapon is the selected hero's
    // Puts the stored weapon into the shop's last slot.
    void AddHeroWeapon(const ItemsCollection2& collection, std::vector<PlayerItem*>& pickedItems);
    void ClearStoredWeapon();  // forgets the weapon if a shop has offered it

    void OnStarted() override;

private:
    static std::string GetLastWeaponId(HeroType hero);
    void GetWeaponBeforeUpgrade(HeroType hero) { weaponIdBeforeUpgrade_ = GetLastWeaponId(hero); }
    void SaveLastWeaponAfterUpgrade(HeroType hero);

    std::string weaponIdBeforeUpgrade_;
    bool isWeaponGiven_ = false;
};

}  // namespace game
