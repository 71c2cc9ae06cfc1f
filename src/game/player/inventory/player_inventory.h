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
// and armour. The slots are read when a level begins, and saved whenever something is taken.
class PlayerInventory final : public SingletonMono<PlayerInventory> {
public:
    // With the copy in the hero's hand.
    static inline Event<PlayerWeapon&> EventWeaponAcquired;
    static inline Event<PlayerWeaponUpgrade&, PlayerWeapon&> EventUpgradeAcquired;

    const ItemsCollection2* itemsCollection = nullptr;
    float CostCoefficient = 1;  // on everything that shops in the levels sell

    // --- what he has; all of the catalogue, but for the instances
    PlayerWeapon* CurrentWeapon() const { return weaponSlot_.item ? weaponSlot_.item : defaultWeapon_; }
    PlayerWeapon* CurrentWeaponInstance() const;  // the copy in his hand; may be none
    PlayerWeapon* DefaultWeapon() const { return defaultWeapon_; }
    std::vector<PlayerPerk*> GetTakenPerks() const;
    std::vector<PlayerWeaponUpgrade*> GetTakenUpgrades() const;  // also those that wait for their weapon
    std::vector<PlayerItem*> GetTakenItems() const;              // the weapon first
    bool HasFreePerkSlots() const;
    bool HasWeaponUpgrade() const;  // for the weapon that he holds

    // The working copies of the perks of one kind. A perk that does not work yet counts as not held.
    template <typename T>
    std::vector<T*> GetPerkInstances() const;
    template <typename T>
    T* TryGetPerkInstance() const;  // the first; null when there is none

    bool WillRevive() const;  // a perk brings him back from his next death
    bool IsReviving() const;

    // --- taking
    // With `fullApply` it is as if he had bought it now, and it works at once; without, from the next time
    // that weapons and perks are applied. What he has already takes no second slot. What is not saved is
    // lent: whatever is taken meanwhile, the one before it stays saved.
    void TakeItem(PlayerItem& item, bool fullApply, bool save);
    void AddPerk(const std::string& perkId);
    void SetDefaultWeapon(PlayerWeapon* weapon, bool fullApply);  // for empty hands
    void ClearItems();                                            // copies stay until the level ends

    // --- when a level begins
    void LoadItems();
    void ApplyWeaponsWithUpgrades();
    void ApplyPerks();       // those that do not work yet
    void RemoveLostPerks();  // stops those that are in no slot any more

    PerksHolder& GetPerksHolder();

    // --- health and armour
    void SaveHealth(float health, float armor);
    void GetHealthArmor(float& health, float& armor) const;
    // What the two read when nothing is saved.
    void SetHealthArmorDefault(float healthDefault, float armorDefault);
    void SaveCheatDeathMark(bool used);
    bool GetCheatDeathMark() const;

    // --- for whoever builds the game
    // The weapon after or before the current one in the catalogue, and nothing else.
    void DebugNextWeapon() { DebugTakeWeapon(1); }
    void DebugPreviousWeapon() { DebugTakeWeapon(-1); }
    void DebugTakeUpgrade();

    // The run reset: everything carried is gone from the next level on.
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
