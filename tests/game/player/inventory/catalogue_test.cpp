#include <set>

#include "engine/canvas/icons.h"
#include "engine/store/key_value_store.h"
#include "game/base/collection_ext.h"
#include "game/core/save/states_economy.h"
#include "game/core/types/hero_type.h"
#include "game/economy/heroes/hero_skin.h"
#include "game/player/inventory/hero_free_weapon_giver.h"
#include "support/shop_floor.h"

namespace game {
namespace {

using CatalogueTest = ShopFloor;

TEST_F(CatalogueTest, EveryItemSaysWhatItIs) {
    std::set<std::string> ids;
    for (PlayerItem* item : ItemsCatalogue().GetAllItems(true)) {
        SCOPED_TRACE(item->id);
        EXPECT_TRUE(ids.insert(item->id).second) << "two of one id";
        EXPECT_FALSE(item->name.empty() || item->subtitle.DefaultValue().empty());
        EXPECT_TRUE(ItemsCatalogue().IsWeapon(*item) || !item->description.empty());
        EXPECT_TRUE(Icons::Has(item->icon));
        EXPECT_GT(item->GetShopCost(), 0);
        EXPECT_LE(item->Rarity(), PlayerItem::RarityType::Legendary) << "no draw reaches it";
    }
}

TEST_F(CatalogueTest, EveryStarBringsSomethingThatThereIs) {
    for (const HeroSO* hero : HeroManager::instance->GetPlayableHeroes()) {
        SCOPED_TRACE(hero->heroName);
        int weapons = 0;
        EXPECT_FALSE(hero->starsToAbilities.empty());
        for (const auto& [star, ability] : hero->starsToAbilities) {
            const PlayerItem* item = ability.Item();
            ASSERT_TRUE(item) << ability.item;
            EXPECT_FALSE(ability.HeroMenuDescription().Value().empty());
            weapons += !ability.autoGiven;
            if (!ability.autoGiven) EXPECT_TRUE(ability.IsWeapon());
        }
        EXPECT_LE(weapons, 2) << "no more can be kept for him";
        EXPECT_TRUE(HeroSkins().GetSkinFromType(hero->heroType, false).defaultWeapon);
    }
}

TEST_F(CatalogueTest, AWeaponThatAStarBroughtIsAPresentInTheNextShop) {
    ProposalManager::SaveFirstShopSeen();
    State().ProposalManagerState.OnboardingShop.SetValue(false);
    CurrencyManager::instance->ChangeAmount(RewardType::Tokens, 10000, "test");
    for (int star = 1; star <= 3; ++star) {
        ASSERT_TRUE(HeroManager::instance->Upgrade(kFirstHero));
        EXPECT_TRUE(HeroFreeWeaponGiver::instance->HasHeroWeapon()) << star;
    }

    road.pack = 1;
    Open();
    EXPECT_EQ(Offered(2)->id, "weapon_quannkatana");
    SetMoney(0);
    Press(2);
    EXPECT_EQ(PlayerInventory::instance->CurrentWeapon()->id, "weapon_quannkatana");
    Pass(6);
    UIProposalScreen::instance->continueButton->button->Click();
    Pass(1);
    EXPECT_FALSE(HeroFreeWeaponGiver::instance->HasHeroWeapon()) << "once";
}

TEST_F(CatalogueTest, ThePresentLiesLastAndOnce) {
    PlayerItem* present = ItemsCatalogue().GetItemById("weapon_quannkatana");
    PlayerItem *perk = ItemsCatalogue().GetItemById("perk_speedup"),
               *other = ItemsCatalogue().GetItemById("weapon_ak47");
    for (int star = 0; star < 3; ++star) HeroManager::instance->IncreaseLevel(kFirstHero);
    KeyValueStore::Shared().Set(HeroFreeWeaponGiver::PrefsLastUnlockedWeapon, present->id);
    for (std::vector<PlayerItem*> drawn : {std::vector{other, perk, perk}, {present, perk, other}}) {
        HeroFreeWeaponGiver::instance->AddHeroWeapon(ItemsCatalogue(), drawn);
        EXPECT_EQ(drawn.back(), present);
        EXPECT_EQ(std::ranges::count(drawn, present), 1);
        EXPECT_TRUE(Contains(drawn, other));
    }
}

TEST_F(CatalogueTest, OfHisOwnWeaponsTheBestIsOffered) {
    HeroManager::instance->Select(HeroType::outfit_blackgoo);
    for (int star = 0; star < 12; ++star) HeroManager::instance->IncreaseLevel(HeroType::outfit_blackgoo);
    auto best = PlayerItem::RarityType::Green;
    const auto own = HeroManager::instance->GetShopGivenItems(HeroType::outfit_blackgoo);
    for (const PlayerItem* weapon : own) best = std::max(best, weapon->Rarity());
    for (int draw = 0; draw < 30; ++draw) {
        PlayerItem* offered = ItemsCatalogue().GetRandomWeapon({}, PlayerItem::RarityType::Green);
        EXPECT_TRUE(Contains(own, offered));
        EXPECT_EQ(offered->Rarity(), best);
    }
}

}  // namespace
}  // namespace game
