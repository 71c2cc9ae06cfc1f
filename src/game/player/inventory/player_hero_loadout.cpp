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

// What a hero keeps while another one plays is of the contract: a mission or an event leaves it alone.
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
    LoadStoredWeapon(currentHero_);  // there is one when he was chosen elsewhere
    Inventory().ApplyWeaponsWithUpgrades();
}

void PlayerHeroLoadout::ChangeHero(HeroType newHero, bool withBought) {
    if (newHero == kNoHero) return;
    const float armor = PlayerStatsHandler::instance->Armor();
    if (!withBought) Dress(newHero);  // who sets out is dressed, and would be gone for a tick
    ClearHeroSpecificData(newHero);
    SetAutoItems(newHero, withBought);
    SetDefaultWeapon(newHero);
    LoadStoredWeapon(newHero);
    Inventory().ApplyWeaponsWithUpgrades();
    Inventory().RemoveLostPerks();
    if (PlayerColorChanger* colors = GetComponent<PlayerColorChanger>()) colors->RefreshColor();
    // Who can carry more than others must not lose it while he changes.
    PlayerStatsHandler::instance->AddHealthArmor(
        0, std::max(armor - PlayerStatsHandler::instance->Armor(), 0.0f));
    currentHero_ = newHero;
}

void PlayerHeroLoadout::Dress(HeroType hero) {
    HeroSkins().GetSkinFromType(hero).skin->ChangeSkinOf(*GetComponent<PlayerSkinHost>());
}

// They are lent: he gives them anew in each level, and takes them with him when another hero comes.
void PlayerHeroLoadout::SetAutoItems(HeroType hero, bool withBought) {
    for (PlayerItem* item : HeroManager::instance->GetAutoGivenItems(hero)) {
        Inventory().TakeItem(*item, withBought, false);
        item->OnTake();
    }
}

// Where a level gives none, he still has the one that he set out with on his contract.
void PlayerHeroLoadout::SetDefaultWeapon(HeroType hero) {
    if (withDefaultWeapon_ || (InContract() && !Gameplay::startsContract))
        Inventory().SetDefaultWeapon(HeroSkins().GetSkinFromType(hero).defaultWeapon, false);
}

// --- from hero to hero

// A weapon that shops offer to him alone waits for him; false for everything else.
bool PlayerHeroLoadout::SaveHeroData(HeroType hero, const PlayerItem& item) {
    if (!InContract() || !Contains(HeroManager::instance->GetShopGivenItems(hero), &item)) return false;
    HeroManager::instance->StoreItem(hero, &item, Inventory().HasWeaponUpgrade());
    return true;
}

// What the hero gave goes, and may come again. What was bought stays when another hero comes, whoever it was
// for, and upgrades wait for their weapon.
void PlayerHeroLoadout::ClearHeroSpecificData(HeroType newHero) {
    for (PlayerItem* item : HeroManager::instance->GetAutoGivenItems(currentHero_)) item->OnRemove();
    if (newHero == currentHero_) return;
    Inventory().LoadItems();  // without what was lent
    std::vector<PlayerItem*> staying;
    for (PlayerItem* item : Inventory().GetTakenItems()) {
        // Older saves hold also what a hero gave himself.
        const bool goes =
            item == Inventory().DefaultWeapon() ||
            (!item->IsUnlocked() && (dynamic_cast<PlayerPerk*>(item) || SaveHeroData(currentHero_, *item)));
        goes ? item->OnRemove() : staying.push_back(item);
    }
    Inventory().ClearItems();
    for (PlayerItem* item : staying) Inventory().TakeItem(*item, false, true);
}

// He has it until he buys another; what was in the hand before stays with the others.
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

// --- what others tell

void PlayerHeroLoadout::OnGameplayStarted() { Inventory().ApplyPerks(); }

void PlayerHeroLoadout::OnContractStarted() {
    ChangeHero(HeroManager::GetSelected(), true);
    Inventory().ApplyPerks();
}

void PlayerHeroLoadout::OnHeroChanged(HeroType, HeroType now) {
    ChangeHero(now, false);
    PlayerStatsHandler::instance->TransferHealthProportions();
}

// A master looks and fights differently at once.
void PlayerHeroLoadout::OnHeroUpgraded(HeroType hero) {
    if (hero != HeroManager::GetSelected()) return;
    if (HeroManager::instance->IsMaster(hero)) ChangeHero(hero, false);
    PlayerStatsHandler::instance->TransferHealthProportions();
}

// With the old bones went the weapon that they held.
void PlayerHeroLoadout::OnSkinChangeDone(SkinHost& host) {
    if (&host.Object() == &Object() && Inventory().CurrentWeapon() && !Inventory().CurrentWeaponInstance())
        Inventory().ApplyWeaponsWithUpgrades();
}

}  // namespace game
