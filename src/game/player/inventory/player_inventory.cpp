#include "game/player/inventory/player_inventory.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "engine/store/key_value_store.h"
#include "game/base/collection_ext.h"
#include "game/base/game_update_service.h"
#include "game/core/save/states_hero.h"
#include "game/player/inventory/items_collection.h"

namespace game {
namespace {

template <typename T>
std::vector<T*> ItemsIn(const std::vector<PlayerInventorySlot<T>>& slots) {
    std::vector<T*> items;
    for (const PlayerInventorySlot<T>& slot : slots)
        if (slot.item) items.push_back(slot.item);
    return items;
}

// Puts the item into a free slot, unless it is in a slot already.
template <typename T>
void PutInto(std::vector<PlayerInventorySlot<T>>& slots, T& item, bool lent) {
    const auto same = std::ranges::find(slots, &item, &PlayerInventorySlot<T>::item);
    if (same != slots.end()) {
        same->isLent &= lent;  // an item taken for good is no longer lent
        return;
    }
    const auto free = std::ranges::find(slots, nullptr, &PlayerInventorySlot<T>::item);
    if (free != slots.end()) free->Put(&item, lent);
}

}  // namespace

void PlayerInventory::OnCreated() {
    PlayerInventoryItemsState& saved = *PlayerInventoryItemsState::instance;
    weaponSlot_ = PlayerInventorySlot<PlayerWeapon>(saved.CurrentWeapon);
    for (auto& perk : saved.Perks) perksSlots_.emplace_back(perk);
    for (auto& upgrade : saved.Upgrades) upgradesSlots_.emplace_back(upgrade);
    if (!itemsCollection) itemsCollection = &ItemsCatalogue();
    HeroItems::catalogue = itemsCollection;

    // Items may have changed with a new version of the game, so its first start empties the inventory once.
    constexpr auto service = GameUpdateService::GameService::PlayerInventory;
    if (!GameUpdateService::IsServiceNeedUpdate(service)) return;
    ClearPrefs();
    GameUpdateService::CommitUpdate(service);
}

void PlayerInventory::OnDestroyed() {
    EventWeaponAcquired.Clear();
    EventUpgradeAcquired.Clear();
}

// --- what the hero has

PlayerWeapon* PlayerInventory::CurrentWeaponInstance() const {
    PlayerWeapon* weapon = CurrentWeapon();
    return weapon ? static_cast<PlayerWeapon*>(weapon->GetInstance()) : nullptr;
}

std::vector<PlayerPerk*> PlayerInventory::GetTakenPerks() const { return ItemsIn(perksSlots_); }
std::vector<PlayerWeaponUpgrade*> PlayerInventory::GetTakenUpgrades() const {
    return ItemsIn(upgradesSlots_);
}

std::vector<PlayerItem*> PlayerInventory::GetTakenItems() const {
    std::vector<PlayerItem*> items;
    if (weaponSlot_.item) items.push_back(weaponSlot_.item);
    for (PlayerPerk* perk : GetTakenPerks()) items.push_back(perk);
    for (PlayerWeaponUpgrade* upgrade : GetTakenUpgrades()) items.push_back(upgrade);
    return items;
}

bool PlayerInventory::HasFreePerkSlots() const { return GetTakenPerks().size() < perksSlots_.size(); }
bool PlayerInventory::Fits(const PlayerWeaponUpgrade& upgrade) const {
    return upgrade.weapon == CurrentWeapon();
}
bool PlayerInventory::HasWeaponUpgrade() const {
    return std::ranges::any_of(GetTakenUpgrades(),
                               [&](const PlayerWeaponUpgrade* upgrade) { return Fits(*upgrade); });
}

std::vector<PlayerPerk*> PlayerInventory::WorkingPerks() const {
    std::vector<PlayerPerk*> working;
    for (const PlayerPerk* perk : GetTakenPerks())
        if (PlayerPersistentItem* instance = perk->GetInstance())
            working.push_back(static_cast<PlayerPerk*>(instance));
    return working;
}

bool PlayerInventory::WillRevive() const {
    return std::ranges::any_of(WorkingPerks(), &PlayerPerk::WillRevive);
}
bool PlayerInventory::IsReviving() const {
    return std::ranges::any_of(WorkingPerks(), &PlayerPerk::IsReviving);
}

// --- taking

void PlayerInventory::TakeItem(PlayerItem& item, bool fullApply, bool save) {
    if (fullApply) item.Bought();
    PutInSlot(item, fullApply, save);
    if (save) SaveItems();
}

void PlayerInventory::PutInSlot(PlayerItem& item, bool fullApply, bool save) {
    if (auto* weapon = dynamic_cast<PlayerWeapon*>(&item)) {
        weaponSlot_.Put(weapon, !save);
        if (fullApply) ApplyWeaponsWithUpgrades();
    } else if (auto* perk = dynamic_cast<PlayerPerk*>(&item)) {
        PutInto(perksSlots_, *perk, !save);
        if (fullApply) ApplyPerks();
    } else if (auto* upgrade = dynamic_cast<PlayerWeaponUpgrade*>(&item)) {
        MakeRoomFor(*upgrade);
        if (fullApply && Fits(*upgrade) && !Contains(GetTakenUpgrades(), upgrade)) ApplyUpgrade(*upgrade);
        PutInto(upgradesSlots_, *upgrade, !save);
    }
}

// If all slots are full, drops an upgrade of a weapon that the hero doesn't hold, so that the new upgrade,
// which was paid for, isn't lost.
void PlayerInventory::MakeRoomFor(const PlayerWeaponUpgrade& upgrade) {
    const std::vector<PlayerWeaponUpgrade*> taken = GetTakenUpgrades();
    if (taken.size() < upgradesSlots_.size() || Contains(taken, &upgrade)) return;
    const auto idle =
        std::ranges::find_if(upgradesSlots_, [&](const auto& slot) { return !Fits(*slot.item); });
    if (idle != upgradesSlots_.end()) idle->Put(nullptr);
}

void PlayerInventory::AddPerk(const std::string& perkId) {
    PlayerPerk* perk = itemsCollection->GetPerkById(perkId);
    if (!perk) return;
    TakeItem(*perk, true, true);
    perk->OnLoad();
}

void PlayerInventory::SetDefaultWeapon(PlayerWeapon* weapon, bool fullApply) {
    defaultWeapon_ = weapon;
    if (weaponSlot_.item) return;
    weaponSlot_.Put(weapon, true);
    if (fullApply) ApplyWeaponsWithUpgrades();
}

void PlayerInventory::ClearItems() {
    weaponSlot_.Clear();
    for (auto& slot : perksSlots_) slot.Clear();
    for (auto& slot : upgradesSlots_) slot.Clear();
}

void PlayerInventory::SaveItems() {
    weaponSlot_.Save();
    for (auto& slot : perksSlots_) slot.Save();
    for (auto& slot : upgradesSlots_) slot.Save();
    KeyValueStore::Shared().Flush();
}

// --- when a level begins

void PlayerInventory::LoadItems() {
    weaponSlot_.Put(itemsCollection->GetWeaponById(weaponSlot_.SavedId()));
    for (auto& slot : perksSlots_) {
        slot.Put(itemsCollection->GetPerkById(slot.SavedId()));
        if (slot.item) slot.item->OnLoad();
    }
    for (auto& slot : upgradesSlots_) slot.Put(itemsCollection->GetUpgradeById(slot.SavedId()));
}

void PlayerInventory::ApplyWeaponsWithUpgrades() {
    if (prevAppliedWeapon_) prevAppliedWeapon_->ClearInstance();
    prevAppliedWeapon_ = CurrentWeapon();
    if (!prevAppliedWeapon_) return;
    prevAppliedWeapon_->Apply();
    EventWeaponAcquired(*CurrentWeaponInstance());
    for (PlayerWeaponUpgrade* upgrade : GetTakenUpgrades())
        if (Fits(*upgrade)) ApplyUpgrade(*upgrade);
}

void PlayerInventory::ApplyUpgrade(PlayerWeaponUpgrade& upgrade) {
    upgrade.Apply();
    if (PlayerWeapon* weapon = CurrentWeaponInstance()) EventUpgradeAcquired(upgrade, *weapon);
}

void PlayerInventory::ApplyPerks() {
    for (PlayerPerk* perk : GetTakenPerks())
        if (!perk->GetInstance()) perk->Apply();
}

void PlayerInventory::RemoveLostPerks() {
    const std::vector<PlayerPerk*> taken = GetTakenPerks();
    for (PlayerPerk* perk : itemsCollection->GetAllPerks(true))
        if (std::ranges::find(taken, perk) == taken.end()) perk->ClearInstance();
}

PerksHolder& PlayerInventory::GetPerksHolder() {
    static const Template kHolder{"Perks", [](SceneObject& object) { object.AddComponent<PerksHolder>(); }};
    if (!perksHolder_) perksHolder_ = Instantiate(kHolder).GetComponent<PerksHolder>();
    return *perksHolder_;
}

// --- for developers

void PlayerInventory::DebugTakeWeapon(int step) {
    const std::vector<PlayerWeapon*> weapons = itemsCollection->GetAllWeapons(true);
    const int count = static_cast<int>(weapons.size());
    const auto current = std::ranges::find(weapons, CurrentWeapon());
    int place = step > 0 ? -1 : count;  // for a hero who holds no weapon
    if (current != weapons.end()) place = static_cast<int>(current - weapons.begin());
    ClearItems();
    TakeItem(*weapons[static_cast<size_t>((place + step + count) % count)], true, true);
}

void PlayerInventory::DebugTakeUpgrade() {
    if (PlayerWeaponUpgrade* upgrade = itemsCollection->GetWeaponUpgrade(CurrentWeapon()))
        TakeItem(*upgrade, true, true);
}

// --- health and armour

void PlayerInventory::ClearPrefs() {
    PlayerInventoryItemsState& items = *PlayerInventoryItemsState::instance;
    items.CurrentWeapon.SetValue("");
    for (auto& perk : items.Perks) perk.SetValue("");
    for (auto& upgrade : items.Upgrades) upgrade.SetValue("");

    CharacterState& character = *CharacterState::instance;
    character.Health.Clear();
    character.HealthMax.Clear();
    character.Armor.Clear();
    character.Cheated.SetValue(false);
    character.Ammo.SetValue(0);
    character.ReviveUsed.SetValue(false);
    character.ImposterReviveUsed.SetValue(false);
    character.ZombieReviveUsed.SetValue(false);
}

void PlayerInventory::SaveHealth(float health, float armor) {
    CharacterState::instance->Health.SetValue(health);
    CharacterState::instance->Armor.SetValue(armor);
}

void PlayerInventory::GetHealthArmor(float& health, float& armor) const {
    health = CharacterState::instance->Health.Value();
    armor = CharacterState::instance->Armor.Value();
}

void PlayerInventory::SetHealthArmorDefault(float healthDefault, float armorDefault) {
    CharacterState::instance->Health.SetDefaultValue(healthDefault);
    CharacterState::instance->Armor.SetDefaultValue(armorDefault);
}

void PlayerInventory::SaveCheatDeathMark(bool used) { CharacterState::instance->Cheated.SetValue(used); }
bool PlayerInventory::GetCheatDeathMark() const { return CharacterState::instance->Cheated.Value(); }

}  // namespace game
