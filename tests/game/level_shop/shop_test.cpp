#include <set>

#include "engine/core/random.h"
#include "engine/data/files.h"
#include "engine/render/effects/particle_system.h"
#include "game/base/random_ext.h"
#include "game/character/armor_glow.h"
#include "game/core/publisher/pellum.h"
#include "game/core/text/localize_manager.h"
#include "game/level_content/props/doors.h"
#include "game/level_shop/first_shop.h"
#include "game/widgets/pop_up_notificator.h"
#include "support/shop_floor.h"
#include "support/temporary_folder.h"

namespace game {
namespace {

class ShopTest : public ShopFloor {
protected:
    // How many cards of 200 shops match. A shop has up to three.
    template <typename Matches>
    int CountOffers(Matches matches) {
        ProposalManager::SaveFirstShopSeen();
        State().ProposalManagerState.OnboardingShop.SetValue(false);
        int found = 0;
        for (int shop = 0; shop < 200; ++shop)
            for (const ProposalSlotData& slot : ProposalManager::instance->GetShop().GenerateItems(3, 2))
                found += matches(*slot.item);
        return found;
    }
};

TEST_F(ShopTest, TheFirstShopOfAPlayerShowsHimOneThingOfEachKind) {
    constexpr int kPlentyOfMoney = 5000;
    SetMoney(kPlentyOfMoney);
    State().ProposalManagerState.OnboardingShop.SetValue(false);  // as older versions without shops saved it
    Open();
    ASSERT_TRUE(Offered(0) && Offered(1) && Offered(2));
    EXPECT_TRUE(dynamic_cast<PlayerPerk*>(Offered(0)));
    EXPECT_TRUE(dynamic_cast<PlayerWeapon*>(Offered(1)));
    EXPECT_TRUE(dynamic_cast<PlayerArmorItem*>(Offered(2)));

    PlayerWeapon* weapon = static_cast<PlayerWeapon*>(Offered(1));
    const int price = weapon->GetShopCost();
    Press(0);
    EXPECT_EQ(Money(), kPlentyOfMoney) << "a present";
    Press(1);
    EXPECT_EQ(Money(), kPlentyOfMoney - price);
    EXPECT_EQ(PlayerInventory::instance->CurrentWeapon(), weapon);
    EXPECT_TRUE(PlayerInventory::instance->CurrentWeaponInstance());
    Press(1);
    Press(2);
    Pass(2);
    EXPECT_GT(Stats().Armor(), 0);
    EXPECT_EQ(closed, 1) << "with the last thing taken it closes by itself, once";
    EXPECT_FALSE(ProposalManager::IsFirstShop());
    EXPECT_FALSE(ProposalManager::IsProposalUnique()) << "not again in this level";
}

TEST_F(ShopTest, ItReportsWhatItOfferedAndWhatWasTaken) {
    const TemporaryFolder folder;
    SetPlayerFolder(folder.Path());
    Pellum::init();
    SetMoney(1000);
    Open();
    const std::string offered = Offered(0)->id + "+" + Offered(1)->id + "+" + Offered(2)->id;
    Press(1);
    Pass(6);
    UIProposalScreen::instance->continueButton->button->Click();
    Pass(1);
    const std::string reports = ReadFile(folder / "analytics.log");
    SetPlayerFolder("");
    EXPECT_NE(reports.find("buy_weapon_ak47"), std::string::npos) << reports;
    EXPECT_NE(reports.find(offered), std::string::npos) << reports;
    EXPECT_NE(reports.find("money_x_x"), std::string::npos) << reports;
}

TEST_F(ShopTest, ItCanBeLeftWithoutAnything) {
    SetMoney(0);
    RemoteConfigInitter::ShopPriceMode = ShopPriceMode::AllForMoney;
    ProposalManager::SaveFirstShopSeen();
    State().ProposalManagerState.OnboardingShop.SetValue(false);
    Open();
    for (int slot = 0; slot < 3; ++slot) Press(slot);
    EXPECT_TRUE(PlayerInventory::instance->GetTakenPerks().empty());
    EXPECT_EQ(Money(), 0);
    UIButton& leave = *UIProposalScreen::instance->continueButton->button;
    Pass(6);
    ASSERT_TRUE(leave.CanBeClicked());
    leave.Click();
    leave.Click();
    Pass(1);
    EXPECT_EQ(closed, 1);
}

TEST_F(ShopTest, OfTheWeaponsForTheWayHeTakesOne) {
    ProposalManager::SaveFirstShopSeen();
    State().ProposalManagerState.OnboardingShop.SetValue(false);
    road.pack = 1;
    SetMoney(2000);
    Open();
    EXPECT_EQ(UIProposalScreen::instance->title->text, "CHOOSE ONE\n<size=70%>FOR THIS CONTRACT</size>");
    PlayerItem* bought = Offered(0);
    for (int slot = 0; slot < 3; ++slot) Press(slot);
    Pass(3);
    EXPECT_EQ(PlayerInventory::instance->CurrentWeapon(), bought) << "no other has taken its place";
    EXPECT_EQ(Money(), 2000 - bought->GetShopCost());
    EXPECT_EQ(closed, 1);
}

TEST_F(ShopTest, OfThePresentsBeforeAZombieFightHeTakesOne) {
    RemoteConfigInitter::ShopPriceMode = ShopPriceMode::AllFree;
    road.mode = GameModeType::ZombieSurvival;
    Open();
    EXPECT_TRUE(UIProposalScreen::instance->title->text.starts_with("CHOOSE ONE"));
    for (int slot = 0; slot < 3; ++slot) Press(slot);
    Pass(3);
    EXPECT_EQ(closed, 1);
}

TEST_F(ShopTest, ItsTitleTellsHowLongTheThingsLastAndFitsInEachLanguage) {
    const struct {
        LevelFlowType flow;
        GameModeType mode;
        const char* card;
        std::string note;
    } shops[] = {
        {LevelFlowType::Core, GameModeType::Default, "armor_full", "FOR THIS CONTRACT"},
        {LevelFlowType::Core, GameModeType::Default, "tokens_few", ""},
        {LevelFlowType::EventIceBase, GameModeType::Default, "armor_full", "FOR THIS TRY ONLY"},
        {LevelFlowType::EventIceBase, GameModeType::Default, "tokens_few", ""},
        {LevelFlowType::EventTesla, GameModeType::EventShop, "armor_full", ""},
        {LevelFlowType::Missions, GameModeType::Stealth, "armor_full", "YOUR OWN WEAPON STAYS AT HOME"},
        {LevelFlowType::Missions, GameModeType::Sniper, "armor_full", ""},
    };
    constexpr float kLeastSize = 50;  // canvas units
    auto& languages = world.ActiveScene().Create("Languages").AddComponent<LocalizeManager>();
    for (const auto& shop : shops) {
        State().LevelManagerState.SetCurrentLevelFlowType(shop.flow);
        road.mode = shop.mode;
        RemoteConfigInitter::FirstShopSettings =
            std::make_shared<ShopSettings>(ShopSettings{.ItemAmount = 1, .ItemIds = {shop.card}});
        for (const auto& [language, name] : EnumNames<LanguageType>()) {
            if (language == LanguageType::none) continue;
            languages.UpdateLanguage(language);
            ProposalController::ShowScreen();
            const Text& title = *UIProposalScreen::instance->title;
            const TextLayout layout = LayOutText(title.text, title, title.Rectangle().Size());
            EXPECT_EQ(layout.lines, shop.note.empty() ? 1 : 2) << name << ": " << title.text;
            EXPECT_GE(layout.fontSize, kLeastSize) << name << ": " << title.text;
            if (language == LanguageType::en)
                EXPECT_EQ(title.text, "TAKE SOMETHING ALONG" +
                                          (shop.note.empty() ? "" : "\n<size=70%>" + shop.note + "</size>"));
        }
    }
    languages.UpdateLanguage(LanguageType::en);
}

TEST_F(ShopTest, ATapOnTheWayOutDoesNotCloseItTwice) {
    Open();
    Pass(3);
    for (int slot = 0; slot < 3; ++slot) {
        SetMoney(1000);
        Press(slot);
    }
    for (int ticks = 0; ticks < 180; ++ticks) {
        UIProposalScreen::instance->continueButton->button->Click();
        UIProposalScreen::ContinuePressed();
        world.Tick();
    }
    EXPECT_EQ(closed, 1);
}

TEST_F(ShopTest, WhatWouldGiveHimNothingCannotBeBought) {
    const ItemsCollection2& items = ItemsCatalogue();
    using Cards = std::array<const char*, 3>;
    for (const Cards& cards : {Cards{"armor_full", "armor_vest", "perk_fullarmor"},
                               Cards{"health_full", "health_small", "health_full"}}) {
        auto shop = std::make_unique<ShopItemsGeneratorConstant>();
        for (const char* card : cards) shop->constantItemsToGive.push_back(items.GetItemById(card));
        shop->constantPurchaseModels.assign(3, PurchaseModel::Money);
        const std::vector decoys{ItemGeneralType::Weapon};
        shop->alternativeItems = {&items, {decoys, decoys, decoys}};
        ShopGenerators shops;
        shops.otherwise = std::move(shop);
        ProposalManager::instance->generators = &shops;
        SetMoney(2000);
        // The first card makes up for what he lacks.
        Stats().AddHealthArmor(-1, Stats().ArmorMax() - 1 - Stats().Armor());
        Open();
        const auto looksLocked = [](int slot) {
            const AdaptiveButton& button = *Slot(slot).adaptiveButton;
            return button.moneyText->color == button.locked.text;
        };
        for (int slot = 0; slot < 3; ++slot) EXPECT_FALSE(looksLocked(slot)) << cards[0];

        Press(0);
        world.Tick();
        const int money = Money();
        EXPECT_EQ(money, 2000 - items.GetItemById(cards[0])->GetShopCost());
        for (const int slot : {1, 2}) {
            EXPECT_TRUE(looksLocked(slot)) << cards[0];
            Press(slot);
            EXPECT_FALSE(Slot(slot).Taken()) << cards[0];
        }
        EXPECT_EQ(Money(), money);
        EXPECT_EQ(world.FindAll<UIPopUpMessage>().size(), 1u) << "he is told why, and can read it";
        UIProposalScreen::ContinuePressed();
        Pass(1);
    }
}

TEST_F(ShopTest, TheStarsOfArmourFadeBeforeTheirEffectIsGone) {
    ItemsCatalogue().GetItemById("armor_full")->Bought();
    size_t most = 0, last = 0;
    for (const Ref<ParticleSystem> stars = world.FindFirst<ArmorGlowScript>()->effect; stars; world.Tick()) {
        last = stars->Particles().size();
        most = std::max(most, last);
    }
    EXPECT_GT(most, 5u);
    EXPECT_EQ(last, 0u);
}

TEST_F(ShopTest, NoCardIsThereTwiceWhileThereIsAnother) {
    const ItemsCollection2& items = ItemsCatalogue();
    engine::Random::Seed(14);
    for (const float armor : {0.0f, 3.0f})
        for (const int contract : {1, 6}) {
            road.pack = contract;
            SetMoney(800);
            Stats().AddHealthArmor(0, armor);
            int twins = 0;
            for (int shop = 0; shop < 500; ++shop) {
                std::set<const PlayerItem*> shown;
                for (const ProposalSlotData& slot :
                     LevelShops().Find(GameModeType::Shop, contract).GenerateItems(3, 2))
                    twins += !shown.insert(slot.item).second;
            }
            EXPECT_EQ(twins, 0) << "contract " << contract << ", armour " << armor;
        }

    // There are only two kinds of armour, and the player can't pay for tokens.
    SetMoney(100);
    Stats().AddHealthArmor(0, -3);
    EXPECT_EQ(LevelShops().Find(GameModeType::EventShop, 6).GenerateItems(3, 2).size(), 2u);

    // With full armour, nothing but tokens is of use to the player here.
    SetMoney(800);
    Stats().AddHealthArmor(0, 3);
    const auto slots = LevelShops().Find(GameModeType::EventShop, 6).GenerateItems(3, 2);
    EXPECT_EQ(std::ranges::count(slots, items.GetItemById("tokens_few"), &ProposalSlotData::item), 3);
}

TEST_F(ShopTest, TheReelsStopOnTheirCardAtEveryFrameRateAndSpeed) {
    const ItemsCollection2& items = ItemsCatalogue();
    ProposalSlotData slot{PurchaseModel::Free,
                          items.perks[0].item.get(),
                          {items.perks[1].item.get(), items.perks[2].item.get()},
                          0};
    UIProposalScreen::instance->Build({slot}, true, {}, true);
    RollingCards& reel = *Slot(0).rollingCards;
    reel.SetEnabled(false);  // the test moves the reel itself
    for (const float cardsPerSecond : {3.0f, 5.0f, 7.0f, 10.0f, 15.0f, 25.0f, 60.0f})
        for (int framesPerSecond = 20; framesPerSecond <= 120; framesPerSecond += 5) {
            reel.cardsPerSecond = cardsPerSecond;
            reel.Build(slot);
            reel.StartRolling(0.3f, framesPerSecond % 10 == 0);
            int frames = 0;
            for (; frames < framesPerSecond * 4 && reel.IsRolling(); ++frames)
                reel.Advance(1 / static_cast<float>(framesPerSecond));
            EXPECT_FALSE(reel.IsRolling()) << cardsPerSecond << " cards at " << framesPerSecond << " fps";
            EXPECT_EQ(reel.CentralCard()->Item(), slot.item);
            EXPECT_GE(frames, framesPerSecond) << "it rolled for a while";
            world.Tick();
        }
}

TEST_F(ShopTest, EveryCardCanBeReadOnAPhone) {
    constexpr float kLeastSize = 27;  // canvas units
    Open();
    UIProposalCardShop& card = *Slot(1).rollingCards->CentralCard();
    auto& languages = world.ActiveScene().Create("Languages").AddComponent<LocalizeManager>();
    for (const LanguageType language : {LanguageType::en, LanguageType::de}) {
        languages.UpdateLanguage(language);
        for (PlayerItem* item : ItemsCatalogue().GetAllItems(true)) {
            card.Build(item);
            std::vector<const Text*> texts{card.nameField.Get()};
            if (!ItemsCatalogue().IsWeapon(*item)) texts.push_back(card.descriptionField.Get());
            for (const Text* text : texts) {
                const TextLayout layout = LayOutText(text->text, *text, text->Rectangle().Size());
                EXPECT_FALSE(text->text.empty()) << item->id;
                EXPECT_FALSE(layout.brokenWord) << text->text;
                EXPECT_GE(layout.fontSize, kLeastSize) << text->text;
            }
        }
    }
    languages.UpdateLanguage(LanguageType::en);
}

TEST_F(ShopTest, ThePublishersFirstShopIsTakenAsFarAsItMakesSense) {
    const ItemsCollection2& items = ItemsCatalogue();
    PlayerItem* perk = items.perks[0].item.get();
    const std::vector<ProposalSlotData> made(3, {PurchaseModel::Money, perk, {}, 300});
    const ShopSettings wishes{.ItemAmount = 9,
                              .ItemIds = {"weapon_ak47", "no such thing"},
                              .ItemModelsInt = {3, 0, 77},
                              .ItemPrices = {-50}};
    const std::vector<ProposalSlotData> slots = OverrideSlotData(wishes, items, made);
    ASSERT_EQ(slots.size(), 3u);
    EXPECT_EQ(slots[0].item, items.GetWeaponById("weapon_ak47"));
    EXPECT_EQ(slots[0].model, PurchaseModel::Money);
    EXPECT_EQ(slots[0].price, 0) << "nobody is paid for shopping";
    EXPECT_EQ(slots[1].item, perk);
    EXPECT_EQ(slots[1].model, PurchaseModel::Free);
    EXPECT_EQ(slots[2].model, PurchaseModel::Money);
    EXPECT_TRUE(OverrideSlotData({.ItemAmount = -1}, items, made).empty());
}

TEST_F(ShopTest, WhatThePublisherNamesNoPaymentForIsFree) {
    RemoteConfigInitter::FirstShopSettings =
        std::make_shared<ShopSettings>(ShopSettings{.ItemAmount = 2, .ItemModelsInt = {1}});
    Open();
    EXPECT_FALSE(Slot(0).adaptiveButton->freeButtonVisuals->ActiveSelf());
    EXPECT_TRUE(Slot(1).adaptiveButton->freeButtonVisuals->ActiveSelf());
}

TEST_F(ShopTest, TwoCardsStandInTheMiddle) {
    RemoteConfigInitter::FirstShopSettings = std::make_shared<ShopSettings>(ShopSettings{.ItemAmount = 2});
    Open();
    const float middle = UIProposalScreen::instance->title->Object().Position().x;
    EXPECT_NEAR(Slot(0).CentralPosition().x + Slot(1).CentralPosition().x, 2 * middle, 0.1f);
    EXPECT_FALSE(Slot(2).cardFlare->ActiveInHierarchy());
}

TEST_F(ShopTest, TenThousandShopsKeepTheRules) {
    const ItemsCollection2& items = ItemsCatalogue();
    PlayerInventory& inventory = *PlayerInventory::instance;
    const auto repeatable = [](const PlayerItem* item) {
        return dynamic_cast<const PlayerHealthItem*>(item) || dynamic_cast<const PlayerArmorItem*>(item) ||
               dynamic_cast<const PlayerTokenItem*>(item);
    };
    engine::Random::Seed(11);
    for (int shop = 0; shop < 10000; ++shop) {
        if (shop % 50 == 0) {  // another player: hurt or not, rich or poor, with or without things
            inventory.ClearItems();
            inventory.SetDefaultWeapon(inventory.DefaultWeapon(), false);
            for (int perk = engine::Random::Range(0, 11); perk > 0; --perk)
                inventory.TakeItem(*ReturnRandom(items.GetAllPerks(true)), false, false);
            if (engine::Random::Chance(0.5f))
                inventory.TakeItem(*ReturnRandom(items.GetAllWeapons(false)), false, false);
            SetMoney(engine::Random::Range(0, 3000));
            Stats().AddHealthArmor(engine::Random::Range(-9.0f, 9.0f), 0);
        }
        road.pack = shop % 12;
        const auto mode = ReturnRandom(std::array{ShopPriceMode::AllFree, ShopPriceMode::AllForMoney,
                                                  ShopPriceMode::AllForAds, ShopPriceMode::AllForMoneyAds,
                                                  ShopPriceMode::AllForMoneyLastFree});
        RemoteConfigInitter::ShopPriceMode = RemoteConfigInitter::FloorPriceMode = mode;
        const auto slots = LevelShops().Find(GameModeType::Default, road.pack).GenerateItems(3, 2);
        ASSERT_EQ(slots.size(), 3u) << "there is always enough to offer";

        const std::vector<PlayerItem*> taken = inventory.GetTakenItems();
        std::vector<const PlayerItem*> shown;  // things of which there is only one
        const auto check = [&](const PlayerItem* item) {
            ASSERT_TRUE(item);
            if (repeatable(item)) return;
            EXPECT_EQ(std::ranges::count(taken, item), 0) << item->id << " is his already";
            EXPECT_EQ(std::ranges::count(shown, item), 0) << item->id << " twice in one shop";
            shown.push_back(item);
        };
        for (const ProposalSlotData& slot : slots) check(slot.item);
        for (const ProposalSlotData& slot : slots) {
            EXPECT_EQ(slot.alternativeItems.size(), 2u)
                << shop << " " << slot.item->id << " " << taken.size();
            for (const PlayerItem* decoy : slot.alternativeItems) check(decoy);
            EXPECT_GE(slot.price, 0);
            if (!dynamic_cast<const PlayerWeaponUpgrade*>(slot.item)) EXPECT_TRUE(slot.item->IsUnlocked());
        }
        const bool money = mode != ShopPriceMode::AllFree && mode != ShopPriceMode::AllForAds;
        EXPECT_EQ(slots[0].model == PurchaseModel::Money, money);
        const PurchaseModel last = slots[2].model;
        EXPECT_EQ(last == PurchaseModel::WatchAd,
                  mode == ShopPriceMode::AllForAds || mode == ShopPriceMode::AllForMoneyAds);
        EXPECT_EQ(last == PurchaseModel::Free,
                  mode == ShopPriceMode::AllFree || mode == ShopPriceMode::AllForMoneyLastFree);
        if (HasFailure()) break;
    }
}

TEST_F(ShopTest, TheSecondLapSellsOnlyTheBest) {
    engine::Random::Seed(13);
    for (int contract = kSecondLap; contract < kSecondLap + 40; ++contract) {
        road.pack = contract;
        for (const ProposalSlotData& slot :
             LevelShops().Find(GameModeType::Shop, contract).GenerateItems(3, 2))
            if (dynamic_cast<const PlayerPerk*>(slot.item) || dynamic_cast<const PlayerWeapon*>(slot.item))
                EXPECT_EQ(slot.item->Rarity(), PlayerItem::RarityType::Legendary) << slot.item->id;
    }
}

TEST_F(ShopTest, InFullArmourHeIsOfferedNoMore) {
    engine::Random::Seed(15);
    road.mode = GameModeType::Shop;
    Stats().AddHealthArmor(0, 9);
    EXPECT_LT(CountOffers([](const PlayerItem& item) { return !item.IsOfUse(); }), 5);
}

TEST_F(ShopTest, NobodyPaysForMoreMoney) {
    engine::Random::Seed(16);
    road.mode = GameModeType::Shop;
    for (const LevelFlowType flow : {LevelFlowType::Core, LevelFlowType::EventTesla}) {
        State().LevelManagerState.SetCurrentLevelFlowType(flow);
        EXPECT_EQ(CountOffers([](const PlayerItem& item) { return item.id == "perk_money"; }), 0);
    }
}

TEST_F(ShopTest, TokensAreSoldAsLongAsSomebodyLacksAStar) {
    engine::Random::Seed(17);
    road.mode = GameModeType::Shop;
    road.pack = kSecondLap;
    SetMoney(2000);
    const auto isTokens = [](const PlayerItem& item) {
        return dynamic_cast<const PlayerTokenItem*>(&item) != nullptr;
    };
    auto& stars = State().HeroManagerState.HeroLevels;
    for (HeroLevelData& hero : stars) hero.Count.SetValue(40);
    FindRecord<&HeroLevelData::Type>(stars, kFirstHero)->Count.SetValue(9);
    EXPECT_GT(CountOffers(isTokens), 50);
    HeroManager::instance->IncreaseLevel(kFirstHero);
    EXPECT_LT(CountOffers(isTokens), 5);
}

TEST_F(ShopTest, TheTowersSellAMasterOnlyWhatHeCanUse) {
    engine::Random::Seed(18);
    road.mode = GameModeType::EventShop;
    SetMoney(2000);
    for (HeroLevelData& hero : State().HeroManagerState.HeroLevels) hero.Count.SetValue(40);
    EXPECT_EQ(CountOffers([](const PlayerItem& item) { return item.IsOfUse(); }), 400) << "vest and armour";
    EXPECT_EQ(CountOffers([](const PlayerItem& item) { return !item.IsOfUse(); }), 0);
}

TEST_F(ShopTest, ASnipersMissionIsNoPlaceForOtherWeapons) {
    const auto isWeapon = [](const PlayerItem& item) {
        return dynamic_cast<const PlayerWeapon*>(&item) || dynamic_cast<const PlayerWeaponUpgrade*>(&item);
    };
    road.mode = GameModeType::Sniper;
    EXPECT_GT(CountOffers(isWeapon), 0) << "in a tower guards stand on his way to the exit";
    State().LevelManagerState.SetCurrentLevelFlowType(LevelFlowType::Missions);
    EXPECT_EQ(CountOffers(isWeapon), 0);
    RemoteConfigInitter::FirstShopSettings = std::make_shared<ShopSettings>(
        ShopSettings{.ItemAmount = 2, .ItemIds = {"weapon_ak47"}, .ItemModelsInt = {0}, .ItemPrices = {1}});
    Open();
    EXPECT_FALSE(isWeapon(*Offered(0))) << "the wishes for a first shop say how much there is, not what";
    EXPECT_EQ(Slot(0).adaptiveButton->moneyText->text, std::to_string(Offered(0)->GetShopCost()));
    EXPECT_FALSE(Slot(2).Object().ActiveSelf());
}

TEST_F(ShopTest, HealthForEachLevelIsOfUseWhileThereIsANextOneOfTheSameRun) {
    const auto isOfUse = [&](LevelFlowType flow, int level) {
        State().LevelManagerState.SetCurrentLevelFlowType(flow);
        road.level = level;
        return ItemsCatalogue().GetItemById("perk_healperlevel")->IsOfUse();
    };
    EXPECT_TRUE(isOfUse(LevelFlowType::Core, 0));
    EXPECT_TRUE(isOfUse(LevelFlowType::Missions, 0));
    EXPECT_FALSE(isOfUse(LevelFlowType::Missions, road.GetLevelsCount() - 1));
    EXPECT_FALSE(isOfUse(LevelFlowType::EventTesla, 0)) << "each floor begins with empty hands";
    Stats().AddHealthArmor(-1, 0);
    EXPECT_TRUE(isOfUse(LevelFlowType::EventTesla, 0));
}

TEST_F(ShopTest, ALiveEventSellsNoPerkThatFindsNothingInItsLevel) {
    const auto isOfUse = [](const char* perk) { return ItemsCatalogue().GetItemById(perk)->IsOfUse(); };
    constexpr std::array kPerks{"perk_keyhack", "perk_codehack", "perk_jammer", "perk_disguise",
                                "perk_hidebodies"};
    EXPECT_TRUE(std::ranges::all_of(kPerks, isOfUse)) << "a contract's next levels may need them";
    State().LevelManagerState.SetCurrentLevelFlowType(LevelFlowType::EventTesla);
    EXPECT_TRUE(std::ranges::none_of(kPerks, isOfUse));
    world.ActiveScene().Create("Door").AddComponent<DoorScript>();
    EXPECT_TRUE(isOfUse("perk_keyhack"));
}

TEST_F(ShopTest, WhoHasNoWeaponIsOfferedNoPerkThatNeedsOne) {
    const auto isOfUse = [](const char* perk) { return ItemsCatalogue().GetItemById(perk)->IsOfUse(); };
    constexpr std::array kPerks{"perk_disguise", "perk_hidebodies", "perk_silence", "perk_engagearmor",
                                "perk_vampirism"};
    EXPECT_TRUE(std::ranges::all_of(kPerks, isOfUse));
    PlayerInventory::instance->ClearItems();
    PlayerInventory::instance->SetDefaultWeapon(nullptr, false);
    EXPECT_TRUE(std::ranges::none_of(kPerks, isOfUse));
}

TEST_F(ShopTest, GoodPerksAreRare) {
    RemoteConfigInitter::ShopPriceMode = ShopPriceMode::AllForMoney;
    std::map<PlayerItem::RarityType, float> shares;
    engine::Random::Seed(12);
    int count = 0;
    while (count < 5000)
        for (const ProposalSlotData& slot : LevelShops().Find(GameModeType::Default, 0).GenerateItems(3, 2))
            if (dynamic_cast<const PlayerPerk*>(slot.item)) shares[slot.item->Rarity()] += 1, ++count;
    EXPECT_NEAR(shares[PlayerItem::RarityType::Legendary] / static_cast<float>(count), 0.2f, 0.03f);
    EXPECT_NEAR(shares[PlayerItem::RarityType::Epic] / static_cast<float>(count), 0.4f, 0.03f);
}

struct TestLevels final : SurvivalPerkLevels {
    std::map<std::string, int> levels;
    int GetPerkLevel(const std::string& id) const override {
        return levels.contains(id) ? levels.at(id) : -1;
    }
    void UpgradePerk(const std::string& id, const std::string&) override { ++levels[id]; }
};

TEST_F(ShopTest, ANewLevelInTheWavesOffersWhatNeedsOneMoreStep) {
    TestLevels taken;
    taken.levels = {{"saw", 1}, {"mine", 2}, {"rpg", 2}, {"speed", 0}};
    SurvivalPerkLevels::current = &taken;
    for (int level = 0; level < 100; ++level) {
        std::set<std::string> offered;
        for (const ProposalSlotData& slot : LevelShops().survivalLevelUp->GenerateItems(3, 2)) {
            offered.insert(slot.item->id);
            EXPECT_EQ(slot.model, PurchaseModel::SurvivalMode);
        }
        EXPECT_EQ(offered.size(), 3u);
        EXPECT_TRUE(offered.contains("saw"));
        EXPECT_FALSE(offered.contains("mine") || offered.contains("rpg"));
    }
    SurvivalPerkLevels::current = nullptr;
}

// The game may end at any tick of a visit, with whatever was flushed until then.
class Visit final : public ShopFloor {
public:
    void TestBody() override {}

    // What a slot offered and cost.
    struct Offer {
        std::string id;
        int price;
    };
    std::vector<Offer> Shop(const std::filesystem::path& file, int money, RandomSource& random) {
        KeyValueStore::Shared().Open(file);
        SetMoney(money);
        KeyValueStore::Shared().Flush();
        Open();
        std::vector<Offer> offers;
        for (int slot = 0; slot < 3; ++slot)
            offers.push_back({Offered(slot)->id, slot == 0 ? 0 : Offered(slot)->GetShopCost()});
        for (int ticks = random.Range(0, 120); ticks > 0; --ticks) {
            if (random.Chance(0.05f)) Press(random.Range(0, 3));
            if (random.Chance(0.02f)) KeyValueStore::Shared().Flush();  // as when the player looks away
            world.Tick();
        }
        KeyValueStore::Shared().Close();
        return offers;
    }
};

TEST(ShopCrashTest, WhateverHappensHeHasTheThingOrTheMoney) {
    constexpr int kMoney = 800;
    RandomSource random(5);
    int bought = 0;
    for (int round = 0; round < 200; ++round) {
        const TemporaryFolder folder;
        const std::filesystem::path file = folder.Path() / "saves.db";
        const std::vector<Visit::Offer> offers = Visit().Shop(file, kMoney, random);

        KeyValueStore saved(file);
        const auto text = [&](const char* key) { return saved.Get(key, std::string()); };
        const bool perk = text("G_Inv_Perk_0") == offers[0].id;
        const bool weapon = text("G_Inv_SecondaryWeapon") == offers[1].id;
        const bool armor = saved.Get("G_Armor", 0.0f) > 0;
        const int paid = (weapon ? offers[1].price : 0) + (armor ? offers[2].price : 0);
        EXPECT_EQ(saved.Get("kCoins", -1), kMoney - paid) << round;
        EXPECT_EQ(saved.Get("G_ProposalLvl", -1) == 0, perk || weapon || armor) << round;
        bought += perk + weapon + armor;
    }
    EXPECT_GT(bought, 100);
}

}  // namespace
}  // namespace game
