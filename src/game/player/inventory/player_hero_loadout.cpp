#include "game/player/inventory/player_hero_loadout.h"

#include <algorithm>

#include "game/base/collection_ext.h"
#include "game/character/color_changer.h"
#include "game/character/player_stats_handler.h"
#include "game/character/skin_change.h"
#include "game/character/skin_host.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/noise_silencer.h"
#include "game/core/save/states_flow.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/heroes/hero_skin.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"

namespace game {
namespace {
PlayerInventory& Inventory() { return *PlayerInventory::instance; }

// A weapon that is kept for a hero while another hero plays belongs to the contract, so missions and events
// leave it alone.
bool InContract() { return CurrentFlow() == LevelFlowType::Core; }
}  // namespace

void PlayerHeroLoadout::OnCreated() {
    NoiseSilencer::silentKilling = false;
    if (HeroManager* heroes = HeroManager::instance.Get()) {
        heroes->EventHeroChanged.Add<&PlayerHeroLoadout::OnHeroChanged>(this);
        heroes->EventHeroUpgraded.Add<&PlayerHeroLoadout::OnHeroUpgraded>(this);
    }
    Gameplay::EventStarted.Add<&PlayerHeroLoadout::OnGameplayStarted>(this);
    Gameplay::EventContractStarted.Add<&PlayerHeroLoadout::OnContractStarted>(this);
    Gameplay::EventContractEnded.Add<&PlayerHeroLoadout::ClearAllHeroUnlockedWeapons>(this);
    FullSkinChange::SkinChangeDone.Add<&PlayerHeroLoadout::OnSkinChangeDone>(this);
}

void PlayerHeroLoadout::OnStarted() { currentHero_ = HeroManager::GetSelected(); }

void PlayerHeroLoadout::InitHero(bool withDefaultWeapon) {
    withDefaultWeapon_ = withDefaultWeapon;
    currentHero_ = HeroManager::GetSelected();
    Dress(currentHero_);
    Inventory().LoadItems();
    SetAutoItems(currentHero_, false);
    SetDefaultWeapon(currentHero_);
    // A weapon that was kept for the hero is in no saved slot, so each level gives it to him again.
    LoadStoredWeapon(currentHero_);
    Inventory().ApplyWeaponsWithUpgrades();
}

void PlayerHeroLoadout::ChangeHero(HeroType newHero, bool withBought) {
    if (newHero == kNoHero) return;
    const float armor = PlayerStatsHandler::instance->Armor();
    // At a contract's start the hero is dressed already; dressing him again would hide him for a tick.
    if (!withBought) Dress(newHero);
    ClearHeroSpecificData(newHero);
    SetAutoItems(newHero, withBought);
    SetDefaultWeapon(newHero);
    LoadStoredWeapon(newHero);
    Inventory().ApplyWeaponsWithUpgrades();
    Inventory().RemoveLostPerks();
    if (PlayerColorChanger* colors = GetComponent<PlayerColorChanger>()) colors->RefreshColor();
    // A perk of the hero may allow more armour. While that perk is taken away and given back, the maximum
    // drops, so the armour lost by that is restored.
    PlayerStatsHandler::instance->AddHealthArmor(
        0, std::max(armor - PlayerStatsHandler::instance->Armor(), 0.0f));
    currentHero_ = newHero;
}

void PlayerHeroLoadout::Dress(HeroType hero) {
    HeroSkins().GetSkinFromType(hero).skin->ChangeSkinOf(*GetComponent<PlayerSkinHost>());
}

// Takes the items that the hero's stars give him. They are lent, since each level gives them again, and they
// go when the player changes to another hero.
void PlayerHeroLoadout::SetAutoItems(HeroType hero, bool withBought) {
    for (PlayerItem* item : HeroManager::instance->GetAutoGivenItems(hero)) {
        Inventory().TakeItem(*item, withBought, false);
        item->OnTake();
    }
}

// Even where the level's mode gives no default weapon, the hero keeps his own from the contract's second
// level on.
void PlayerHeroLoadout::SetDefaultWeapon(HeroType hero) {
    if (withDefaultWeapon_ || (InContract() && !Gameplay::startsContract))
        Inventory().SetDefaultWeapon(HeroSkins().GetSkinFromType(hero).defaultWeapon, false);
}

// --- from hero to hero

// Keeps a weapon that shops offer only to this hero, for when the player chooses him again. Returns false for
// all other items, and always outside of a contract.
bool PlayerHeroLoadout::SaveHeroData(HeroType hero, const PlayerItem& item) {
    if (!InContract() || !Contains(HeroManager::instance->GetShopGivenItems(hero), &item)) return false;
    HeroManager::instance->StoreItem(hero, &item, Inventory().HasWeaponUpgrade());
    return true;
}

// Removes what the current hero's stars gave; the new hero's stars may give the same items again. Other items
// stay, except the old hero's own weapon, which is kept for him. Its upgrades stay, and wait for it.
void PlayerHeroLoadout::ClearHeroSpecificData(HeroType newHero) {
    for (PlayerItem* item : HeroManager::instance->GetAutoGivenItems(currentHero_)) item->OnRemove();
    if (newHero == currentHero_) return;
    Inventory().LoadItems();  // reads the saved items, so that lent ones are gone
    std::vector<PlayerItem*> staying;
    for (PlayerItem* item : Inventory().GetTakenItems()) {
        // Older saved games also hold the perks that a hero's stars gave him.
        const bool goes =
            item == Inventory().DefaultWeapon() ||
            (!item->IsUnlocked() && (dynamic_cast<PlayerPerk*>(item) || SaveHeroData(currentHero_, *item)));
        goes ? item->OnRemove() : staying.push_back(item);
    }
    Inventory().ClearItems();
    for (PlayerItem* item : staying) Inventory().TakeItem(*item, false, true);
}

// Takes the weapon that was kept for the hero, without saving it: the weapon saved before stays saved for the
// other heroes.
void PlayerHeroLoadout::LoadStoredWeapon(HeroType hero) {
    auto* weapon = dynamic_cast<PlayerWeapon*>(HeroManager::instance->GetStoredItem(hero));
    if (!weapon || !InContract()) return;
    Inventory().TakeItem(*weapon, false, false);
    PlayerWeaponUpgrade* upgrade = Inventory().itemsCollection->GetWeaponUpgrade(weapon);
    if (upgrade && HeroManager::instance->IsStoredItemUpgraded(hero))
        Inventory().TakeItem(*upgrade, false, false);
}

void PlayerHeroLoadout::ClearAllHeroUnlockedWeapons() {
    if (!InContract()) return;
    for (const HeroType hero : HeroManager::instance->GetAllPlayableHeroTypes())
        HeroManager::instance->ClearWeaponUnlocked(hero);
}

// --- event handlers

void PlayerHeroLoadout::OnGameplayStarted() { Inventory().ApplyPerks(); }

void PlayerHeroLoadout::OnContractStarted() {
    ChangeHero(HeroManager::GetSelected(), true);
    Inventory().ApplyPerks();
}

void PlayerHeroLoadout::OnHeroChanged(HeroType, HeroType now) {
    ChangeHero(now, false);
    PlayerStatsHandler::instance->TransferHealthProportions();
}

// A hero who has just become a master gets his new look and items at once.
void PlayerHeroLoadout::OnHeroUpgraded(HeroType hero) {
    if (hero != HeroManager::GetSelected()) return;
    if (HeroManager::instance->IsMaster(hero)) ChangeHero(hero, false);
    PlayerStatsHandler::instance->TransferHealthProportions();
}

// Makes sure that the hero still has his weapon after a change of his look.
void PlayerHeroLoadout::OnSkinChangeDone(SkinHost& host) {
    if (&host.Object() == &Object() && Inventory().CurrentWeapon() && !Inventory().CurrentWeaponInstance())
        Inventory().ApplyWeaponsWithUpgrades();
}

}  // namespace game
