#include <set>

#include "engine/canvas/icons.h"
#include "game/core/save/states_economy.h"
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
        EXPECT_LE(weapons, 2) << "no more are kept between runs";
        EXPECT_TRUE(HeroSkins().GetSkinFromType(hero->heroType, false).defaultWeapon);
    }
}

TEST_F(CatalogueTest, AWeaponThatAStarBroughtIsAPresentInTheNextShop) {
    ProposalManager::SaveFirstShopSeen();
    State().ProposalManagerState.OnboardingShop.SetValue(false);
    CurrencyManager::instance->ChangeAmount(RewardType::Tokens, 10000, "test");
    for (int star = 0; star < 3; ++star) ASSERT_TRUE(HeroManager::instance->Upgrade(kFirstHero));
    EXPECT_TRUE(HeroFreeWeaponGiver::instance->HasHeroWeapon());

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

}  // namespace
}  // namespace game
