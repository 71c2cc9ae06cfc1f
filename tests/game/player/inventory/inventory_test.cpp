#include "game/core/types/hero_type.h"
#include "game/player/inventory/player_inventory.h"

#include "game/character/skin_change.h"
#include "game/core/config/item_tables.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_hero_loadout.h"
#include "game/player/perks/revive_perks.h"
#include "game/player/perks/rule_perks.h"
#include "game/weapons/attack/attacker_module.h"
#include "support/hero_test.h"

namespace game {
namespace {

class InventoryTest : public HeroTest {
protected:
    static PlayerInventory& Bag() { return *PlayerInventory::instance; }
    static PlayerHeroLoadout& Loadout() { return *PlayerHeroLoadout::instance; }
    static PlayerItem& Item(const std::string& id) { return *ItemsCatalogue().GetItemById(id); }
    void StartPlay(bool firstLevel) {
        Gameplay::EventStarted();
        if (firstLevel) Gameplay::EventContractStarted();
        Pass(0.1f);
    }
    static std::vector<std::string> Taken() {
        std::vector<std::string> ids;
        for (const PlayerItem* item : Bag().GetTakenItems()) ids.push_back(item->id);
        return ids;
    }
};

TEST_F(InventoryTest, WhatIsTakenIsThereInTheNextLevel) {
    Loadout().InitHero(true);
    Bag().TakeItem(Item("weapon_ak47"), true, true);
    Bag().TakeItem(Item("upgrade_ak47"), true, true);
    Bag().TakeItem(Item("perk_speedup"), true, true);
    const std::vector<std::string> taken = Taken();

    Bag().ClearItems();
    Bag().RemoveLostPerks();  // as if the level had ended
    EXPECT_TRUE(Taken().empty());
    PlayerInventoryItemsState& saved = *PlayerInventoryItemsState::instance;
    saved.CurrentWeapon.SetValue("weapon_ak47");
    saved.Upgrades[0].SetValue("upgrade_ak47");
    saved.Perks[0].SetValue("perk_speedup");
    saved.Perks[1].SetValue("perk_of_an_older_version");
    Loadout().InitHero(true);
    EXPECT_EQ(Taken(), taken);
    EXPECT_EQ(AttackerModule::instance->Weapon(), &Bag().CurrentWeaponInstance()->Gameplay());
    EXPECT_FALSE(Bag().TryGetPerkInstance<SpeedUpPerk>()) << "a perk works from the start of play on";
    StartPlay(false);
    EXPECT_TRUE(Bag().TryGetPerkInstance<SpeedUpPerk>());
}

TEST_F(InventoryTest, ALentWeaponIsNeverSaved) {
    Bag().TakeItem(Item("weapon_bow"), true, true);
    Bag().TakeItem(Item("weapon_ak47"), true, false);
    Bag().TakeItem(Item("perk_speedup"), true, true);  // as a safe gives it
    const PlayerInventoryItemsState& saved = *PlayerInventoryItemsState::instance;
    EXPECT_EQ(saved.CurrentWeapon.Value(), "weapon_bow");
    EXPECT_EQ(saved.Perks[0].Value(), "perk_speedup");
    Bag().TakeItem(Item("weapon_katana"), true, true);
    EXPECT_EQ(saved.CurrentWeapon.Value(), "weapon_katana");
}

// A bought life must count when the player goes on after a death or a restart.
TEST_F(InventoryTest, PerksWorkOnTheFirstLevelOfAContractToo) {
    PlayerInventoryItemsState::instance->Perks[0].SetValue("perk_extralife");
    Loadout().InitHero(true);
    EXPECT_FALSE(Bag().WillRevive());
    StartPlay(true);
    EXPECT_TRUE(Bag().WillRevive());
    EXPECT_EQ(Bag().GetPerkInstances<ExtraLifePerk>().size(), 1u);
}

// The player buys in the shop before play, and when play begins the hero is equipped anew.
TEST_F(InventoryTest, WhatWasBoughtForHisOwnWeaponStays) {
    Loadout().InitHero(true);
    PlayerWeaponUpgrade& upgrade = *ItemsCatalogue().GetWeaponUpgrade(Bag().CurrentWeapon());
    Bag().TakeItem(upgrade, true, true);
    StartPlay(true);
    EXPECT_EQ(Bag().GetTakenUpgrades(), std::vector{&upgrade});
    HeroManager::instance->Select(HeroType::outfit_trooper);
    EXPECT_FALSE(Bag().HasWeaponUpgrade()) << "it does not fit his bow";
    HeroManager::instance->Select(kFirstHero);
    EXPECT_TRUE(Bag().HasWeaponUpgrade());
}

TEST_F(InventoryTest, AnUpgradeWaitsForItsWeapon) {
    const auto take = [](const std::string& weapon) { Bag().TakeItem(Item("weapon_" + weapon), true, true); };
    const auto upgrade = [](const std::string& weapon) {
        Bag().TakeItem(Item("upgrade_" + weapon), true, true);
        EXPECT_TRUE(Bag().HasWeaponUpgrade()) << weapon;
    };
    int upgraded = 0;
    bool hadIt = true;
    PlayerInventory::EventUpgradeAcquired.Add(&hero, [&](PlayerWeaponUpgrade&, PlayerWeapon&) {
        ++upgraded;
        hadIt = Bag().HasWeaponUpgrade();
    });
    Loadout().InitHero(true);
    upgrade("katana");
    EXPECT_FALSE(hadIt) << "it is told before it has its slot";
    take("pistol");
    EXPECT_FALSE(Bag().HasWeaponUpgrade()) << "shops can offer the pistol's";
    upgrade("pistol");
    take("katana");
    EXPECT_TRUE(Bag().HasWeaponUpgrade());
    EXPECT_EQ(upgraded, 3) << "each only in the hand with its weapon";

    take("bow");
    upgrade("bow");
    EXPECT_EQ(Bag().GetTakenUpgrades().size(), 2u) << "an idle one gave way";
}

TEST_F(InventoryTest, NothingTakesTwoSlotsAndAnEleventhPerkNone) {
    Loadout().InitHero(true);
    const std::vector<PlayerPerk*> perks = ItemsCatalogue().GetAllPerks(false);
    for (int i = 0; i < 11; ++i) {
        Bag().TakeItem(*perks[static_cast<size_t>(i)], false, true);
        Bag().TakeItem(*perks[static_cast<size_t>(i)], false, true);
    }
    EXPECT_EQ(Bag().GetTakenPerks(), std::vector(perks.begin(), perks.begin() + 10));
    EXPECT_FALSE(Bag().HasFreePerkSlots());
}

TEST_F(InventoryTest, EachHeroHasHisOwnWeaponAndKeepsWhatEverybodyCanHave) {
    Loadout().InitHero(true);
    Bag().TakeItem(Item("perk_speedup"), true, true);
    Bag().TakeItem(Item("perk_money"), false, true);  // bought when shops still sold it
    EXPECT_EQ(Bag().CurrentWeapon()->id, "weapon_katana");
    HeroManager::instance->Select(HeroType::outfit_trooper);
    Pass(0.2f);
    EXPECT_EQ(Taken(), (std::vector<std::string>{"weapon_bow", "perk_speedup", "perk_money"}));
    EXPECT_TRUE(Bag().CurrentWeaponInstance()) << "in the hand of the new body";

    Bag().TakeItem(Item("weapon_ak47"), true, true);
    HeroManager::instance->Select(kFirstHero);
    Pass(0.2f);
    EXPECT_EQ(Taken(), (std::vector<std::string>{"weapon_ak47", "perk_speedup", "perk_money"}))
        << "it was bought";
}

// Snowy's stars bring the frostball into the shops, but other heroes can carry it too.
TEST_F(InventoryTest, AWeaponThatWasReplacedDoesNotComeBackWithItsHero) {
    for (int star = 0; star < 3; ++star) HeroManager::instance->IncreaseLevel(HeroType::outfit_snowy);
    HeroManager::instance->Select(HeroType::outfit_snowy);
    Loadout().InitHero(true);
    Bag().TakeItem(Item("weapon_frostball"), true, true);
    HeroManager::instance->Select(kFirstHero);
    Bag().TakeItem(Item("weapon_ak47"), true, true);
    HeroManager::instance->Select(HeroType::outfit_snowy);
    EXPECT_EQ(Bag().CurrentWeapon()->id, "weapon_ak47");
}

// The goo's stars bring the rocket tube into the shops, for the goo alone. It is kept for the goo while other
// heroes play, whatever they buy meanwhile.
TEST_F(InventoryTest, WhatWasPaidForWaitsForWhoPaid) {
    const HeroType goo = HeroType::outfit_blackgoo;
    for (int star = 0; star < 8; ++star) HeroManager::instance->IncreaseLevel(goo);
    const auto holdsAs = [](HeroType who) {
        HeroManager::instance->Select(who);
        return Bag().CurrentWeapon()->id;
    };
    Loadout().InitHero(true);
    HeroManager::instance->Select(goo);
    Bag().TakeItem(Item("weapon_rpg_blackgoo"), true, true);
    Bag().TakeItem(Item("upgrade_rpg"), true, true);
    EXPECT_EQ(holdsAs(HeroType::outfit_trooper), "weapon_bow");
    Bag().TakeItem(Item("weapon_ak47"), true, true);
    EXPECT_EQ(holdsAs(goo), "weapon_rpg_blackgoo");
    EXPECT_TRUE(Bag().HasWeaponUpgrade());
    Loadout().InitHero(true);  // the next level
    EXPECT_EQ(Bag().CurrentWeapon()->id, "weapon_rpg_blackgoo");
    EXPECT_EQ(holdsAs(HeroType::outfit_trooper), "weapon_ak47");

    HeroManager::instance->Select(goo);
    Bag().TakeItem(Item("weapon_katana"), true, true);  // shops offer it to the goo for a quest
    Loadout().InitHero(true);
    EXPECT_EQ(Bag().CurrentWeapon()->id, "weapon_katana");
    EXPECT_EQ(holdsAs(HeroType::outfit_trooper), "weapon_katana");
}

TEST_F(InventoryTest, WhatWaitsForAHeroGoesWithTheContract) {
    const HeroType goo = HeroType::outfit_blackgoo;
    for (int star = 0; star < 8; ++star) HeroManager::instance->IncreaseLevel(goo);
    for (const bool ended : {false, true}) {
        HeroManager::instance->Select(goo);
        Loadout().InitHero(true);
        Bag().TakeItem(Item("weapon_rpg_blackgoo"), true, true);
        HeroManager::instance->Select(kFirstHero);
        if (ended) Gameplay::EventContractEnded();
        HeroManager::instance->Select(goo);
        EXPECT_EQ(Bag().CurrentWeapon()->id == "weapon_rpg_blackgoo", !ended);
        EXPECT_FALSE(Bag().HasWeaponUpgrade()) << "nobody paid for one";
    }
}

TEST_F(InventoryTest, WhatWasBoughtStaysAlsoWhenAnotherHeroGivesItHimself) {
    HeroManager::instance->IncreaseLevel(HeroType::outfit_snowy);
    Loadout().InitHero(true);
    Bag().TakeItem(Item("perk_freeze"), true, true);
    HeroManager::instance->Select(HeroType::outfit_snowy);
    Loadout().InitHero(true);  // the next level
    HeroManager::instance->Select(kFirstHero);
    EXPECT_EQ(Taken(), (std::vector<std::string>{"weapon_katana", "perk_freeze"}));
    HeroManager::instance->Select(HeroType::outfit_snowy);
    Bag().ClearItems();
    Loadout().InitHero(true);
    HeroManager::instance->Select(kFirstHero);
    EXPECT_EQ(Taken(), (std::vector<std::string>{"weapon_katana"})) << "his own goes with him";
}

// A level in which the hero has to sneak gives him no weapon. From a contract's second level on he keeps his
// own even there.
TEST_F(InventoryTest, WhoIsOnAContractIsArmedAlsoWhereHeHasToSneak) {
    Gameplay::startsContract = true;
    Loadout().InitHero(false);
    EXPECT_EQ(Taken(), std::vector<std::string>());
    Gameplay::startsContract = false;
    Loadout().InitHero(false);
    EXPECT_EQ(Taken(), std::vector<std::string>{"weapon_katana"});
    LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::Missions);
    Bag().ClearItems();
    Loadout().InitHero(false);
    EXPECT_EQ(Taken(), std::vector<std::string>());
}

// Shops sell a hero's own weapon to other heroes too, when the player has a quest for it.
TEST_F(InventoryTest, AnotherHerosWeaponThatHeBoughtIsThereInTheNextLevel) {
    HeroManager::instance->Select(HeroType::outfit_agirl);
    Loadout().InitHero(true);
    Bag().TakeItem(Item("weapon_katana"), true, true);
    Loadout().InitHero(true);
    EXPECT_EQ(Taken(), std::vector<std::string>{"weapon_katana"});
}

TEST_F(InventoryTest, WhatHeGivesHimselfComesOnceInEveryLevel) {
    HeroManager::instance->Select(HeroType::outfit_zombie);
    for (int star = 0; star < 10; ++star) HeroManager::instance->IncreaseLevel(HeroType::outfit_zombie);
    const size_t given = HeroManager::instance->GetAutoGivenItems(HeroType::outfit_zombie).size();
    ASSERT_GT(given, 0u);
    for (int level = 0; level < 12; ++level) {
        Loadout().InitHero(true);
        StartPlay(level % 4 == 0);
        EXPECT_EQ(Bag().GetTakenPerks().size() + Bag().GetTakenUpgrades().size(), given) << level;
    }
}

// The tower's hub empties the inventory, and there the player may choose another hero.
TEST_F(InventoryTest, WhatHeGivesHimselfGoesWithHimFromAnEmptyBagToo) {
    const float armorMax = Stats().ArmorMax();
    HeroManager::instance->Select(HeroType::outfit_blackgoo);
    HeroManager::instance->IncreaseLevel(HeroType::outfit_blackgoo);
    Loadout().InitHero(true);
    ASSERT_GT(Stats().ArmorMax(), armorMax);
    Bag().ClearItems();
    HeroManager::instance->Select(kFirstHero);
    EXPECT_FLOAT_EQ(Stats().ArmorMax(), armorMax);
}

TEST_F(InventoryTest, AStarMakesHimHealthierAtOnce) {
    Loadout().InitHero(true);
    CurrencyManager::instance->ChangeAmount(RewardType::Tokens, 10000, "test");
    const float most = Stats().HealthMax();
    Stats().AddHealthArmor(-most / 2, 0);
    ASSERT_TRUE(HeroManager::instance->Upgrade(kFirstHero));
    EXPECT_GT(Stats().HealthMax(), most);
    EXPECT_FLOAT_EQ(Stats().HealthPercentage(), 0.5f);
}

TEST_F(InventoryTest, ARunReset) {
    Loadout().InitHero(true);
    Bag().TakeItem(Item("perk_extralife"), true, true);
    PlayerInventory::ClearPrefs();
    EXPECT_FALSE(Bag().GetTakenPerks().empty()) << "not in the middle of the level";
    Loadout().InitHero(true);
    EXPECT_TRUE(Bag().GetTakenPerks().empty());
}

TEST_F(InventoryTest, ThePublisherSetsPricesAndRarities) {
    RemoteConfigInitter::ItemCostConfig = std::make_shared<ItemCostConfig>(
        ItemCostConfig{{{"weapon_ak47", 3, 450}, {"perk_speedup", 1, -100}, {"perk_silence", 9, 100}}});
    EXPECT_EQ(Item("weapon_ak47").Rarity(), PlayerItem::RarityType::Legendary);
    EXPECT_EQ(Item("weapon_ak47").GetShopCost(), 450);
    Bag().CostCoefficient = 0.8f;
    EXPECT_EQ(Item("weapon_ak47").GetShopCost(), 350);
    Bag().CostCoefficient = 1;
    EXPECT_GT(Item("perk_speedup").GetShopCost(), 0) << "nobody is paid for shopping";
    EXPECT_EQ(Item("perk_silence").Rarity(), PlayerItem::RarityType::Normal);
    RemoteConfigInitter::ItemCostConfig = nullptr;
}

TEST_F(InventoryTest, DrawsGoDownBeforeTheyGoUp) {
    using Rarity = PlayerItem::RarityType;
    ItemsCollection2 items;
    const auto add = [&](std::string id, Rarity rarity, float chance) {
        items.perks.push_back({MakeItem<SilencePerk>([&](SilencePerk& perk) {
                                   perk.id = id;
                                   perk.rarity = rarity;
                               }),
                               chance});
    };
    add("normal", Rarity::Normal, 1);
    add("legendary", Rarity::Legendary, 1);
    add("never", Rarity::Epic, 0);
    EXPECT_EQ(items.GetRandomPerk({}, Rarity::Epic)->id, "normal");
    EXPECT_EQ(items.GetRandomPerk({}, Rarity::Legendary)->id, "legendary");
    EXPECT_EQ(items.GetRandomPerk({items.perks[0].item.get()}, Rarity::Green)->id, "legendary");
    EXPECT_FALSE(items.GetRandomPerk({items.perks[0].item.get(), items.perks[1].item.get()}, Rarity::Epic));
    EXPECT_EQ(items.GetMinHealthGain(), 10000);
    EXPECT_THROW(items.GetRandomItemOfType({}, ItemGeneralType::Money, Rarity::Normal), OutOfRangeError);
}

}  // namespace
}  // namespace game
