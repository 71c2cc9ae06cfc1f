#pragma once
#include <vector>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/player/inventory/inventory_slots.h"

namespace game {

class ItemsCollection2;
class PerksHolder;
class PlayerItem;
class PlayerPerk;
class PlayerWeapon;
class PlayerWeaponUpgrade;

// What the hero carries from level to level of a run: a weapon, perks, upgrades of the weapon, and his health
// and armour. The slots are read when a level begins, and saved whenever something is taken for good.
class PlayerInventory final : public SingletonMono<PlayerInventory> {
public:
    // The PlayerWeapon is the copy in the hero's hand.
    static inline Event<PlayerWeapon&> EventWeaponAcquired;
    static inline Event<PlayerWeaponUpgrade&, PlayerWeapon&> EventUpgradeAcquired;

    const ItemsCollection2* itemsCollection = nullptr;
    float CostCoefficient = 1;  // factor on the prices of all shops in the levels

    // --- what the hero has. All pointers lead into the catalogue, except those to instances.
    PlayerWeapon* CurrentWeapon() const { return weaponSlot_.item ? weaponSlot_.item : defaultWeapon_; }
    PlayerWeapon* CurrentWeaponInstance() const;  // the copy in the hero's hand; may be null
    PlayerWeapon* DefaultWeapon() const { return defaultWeapon_; }
    std::vector<PlayerPerk*> GetTakenPerks() const;
    // Also upgrades of weapons that the hero doesn't hold now.
    std::vector<PlayerWeaponUpgrade*> GetTakenUpgrades() const;
    std::vector<PlayerItem*> GetTakenItems() const;  // the weapon first
    bool HasFreePerkSlots() const;
    bool HasWeaponUpgrade() const;  // for the weapon in the hero's hand

    // The copies of all perks of class T that work in this level. A perk that does not work yet is left out.
    template <typename T>
    std::vector<T*> GetPerkInstances() const;
    template <typename T>
    T* TryGetPerkInstance() const;  // the first of them, or null

    bool WillRevive() const;  // a perk will bring the hero back from his next death
    bool IsReviving() const;

    // --- taking
    // With `fullApply`, the item works at once, as if just bought; without, from the next
    // ApplyWeaponsWithUpgrades() or ApplyPerks(). An item that the hero has already takes no second slot.
    // Without `save`, the item is lent: the item saved before stays saved.
    void TakeItem(PlayerItem& item, bool fullApply, bool save);
    void AddPerk(const std::string& perkId);
    void SetDefaultWeapon(PlayerWeapon* weapon, bool fullApply);  // used while the hero has no other weapon
    void ClearItems();                                            // does not remove the copies from the level

    // --- when a level begins
    void LoadItems();
    void ApplyWeaponsWithUpgrades();
    void ApplyPerks();       // starts the perks that do not work yet
    void RemoveLostPerks();  // stops the perks that are in no slot any more

    PerksHolder& GetPerksHolder();

    // --- health and armour
    void SaveHealth(float health, float armor);
    void GetHealthArmor(float& health, float& armor) const;
    // Sets what GetHealthArmor() returns when nothing is saved.
    void SetHealthArmorDefault(float healthDefault, float armorDefault);
    void SaveCheatDeathMark(bool used);
    bool GetCheatDeathMark() const;

    // --- for developers
    // Take away all items, and give the hero the next or previous weapon of the catalogue.
    void DebugNextWeapon() { DebugTakeWeapon(1); }
    void DebugPreviousWeapon() { DebugTakeWeapon(-1); }
    void DebugTakeUpgrade();

    // Resets the run: the hero carries nothing from the next level on.
    static void ClearPrefs();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    std::vector<PlayerPerk*> WorkingPerks() const;
    void PutInSlot(PlayerItem& item, bool fullApply, bool save);
    bool Fits(const PlayerWeaponUpgrade& upgrade) const;
    void MakeRoomFor(const PlayerWeaponUpgrade& upgrade);
    void ApplyUpgrade(PlayerWeaponUpgrade& upgrade);
    void SaveItems();
    void DebugTakeWeapon(int step);

    PlayerInventorySlot<PlayerWeapon> weaponSlot_;
    std::vector<PlayerInventorySlot<PlayerPerk>> perksSlots_;
    std::vector<PlayerInventorySlot<PlayerWeaponUpgrade>> upgradesSlots_;
    PlayerWeapon* defaultWeapon_ = nullptr;
    PlayerWeapon* prevAppliedWeapon_ = nullptr;
    Ref<PerksHolder> perksHolder_;
};

template <typename T>
std::vector<T*> PlayerInventory::GetPerkInstances() const {
    std::vector<T*> found;
    for (PlayerPerk* perk : WorkingPerks())
        if (T* match = dynamic_cast<T*>(perk)) found.push_back(match);
    return found;
}

template <typename T>
T* PlayerInventory::TryGetPerkInstance() const {
    const std::vector<T*> found = GetPerkInstances<T>();
    return found.empty() ? nullptr : found.front();
}

}  // namespace game
