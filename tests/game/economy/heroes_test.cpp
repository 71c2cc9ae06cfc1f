#include "game/base/timer_service.h"
#include "game/core/types/hero_type.h"
#include "game/economy/heroes/hero_skin.h"
#include "game/economy/heroes/mission_hero_unlocker.h"
#include "support/economy_test.h"
#include "support/temporary_folder.h"

using namespace game;

namespace {
class Heroes : public EconomyTest {
protected:
    void SetStars(HeroType hero, int stars) {
        FindRecord<&HeroLevelData::Type>(State().HeroManagerState.HeroLevels, hero)->Count.SetValue(stars);
    }
};

// A catalogue of two weapons and a perk. The roster knows items by their address only.
class Items final : public HeroItems {
public:
    Items() { catalogue = this; }
    ~Items() override { catalogue = nullptr; }
    PlayerItem* At(size_t index) const {
        return reinterpret_cast<PlayerItem*>(const_cast<char*>(&places_[index]));
    }
    PlayerItem* GetItemById(const std::string& id) const override {
        return id == "pistol" ? At(0) : id == "rifle" ? At(1) : id == "shield" ? At(2) : nullptr;
    }
    bool IsWeapon(const PlayerItem& item) const override { return &item != At(2); }
    std::string GetPerkValue(const PlayerItem& item) const override { return &item == At(2) ? "+10%" : ""; }

private:
    char places_[3];
};
}  // namespace

TEST_F(Heroes, TenUpgradesBringTheMasterLookAndAnEleventhIsRefused) {
    const HeroType rare = HeroType::outfit_shadow;
    ASSERT_EQ(HeroTypeExtensions::GetHeroSo(rare)->rarity, HeroSO::RarityType::Rare);
    const std::vector<int>& health = HeroTypeExtensions::GetHeroSo(rare)->healthByUpgrades;
    int price = 0;
    for (int level = 0; level < 10; ++level) price += roster->GetUpgradeCost(rare, level);
    Give(RewardType::Tokens, price + 1000);
    int upgraded = 0;
    roster->EventHeroUpgraded.Add(roster, [&](HeroType) { ++upgraded; });

    EXPECT_EQ(roster->GetSkinName(rare), "normal_shadow");
    EXPECT_EQ(roster->GetHealthUnscaled(rare), health.front());
    for (int star = 1; star <= 10; ++star) {
        EXPECT_FALSE(roster->IsMaster(rare));
        EXPECT_TRUE(roster->Upgrade(rare));
    }
    EXPECT_TRUE(roster->IsMaster(rare));
    EXPECT_EQ(roster->GetSkinName(rare), "master_shadow");
    EXPECT_EQ(roster->GetHealthUnscaled(rare), health.back());
    EXPECT_EQ(roster->GetUpgradeCost(rare), 0);

    EXPECT_FALSE(roster->Upgrade(rare));
    EXPECT_EQ(roster->GetLevel(rare), 10);
    EXPECT_EQ(wallet->GetCurrency(RewardType::Tokens), 1000);
    EXPECT_EQ(upgraded, 10);
}

TEST_F(Heroes, ADamagedSaveHasAHeroWhoCanPlay) {
    HeroManagerState& saved = *HeroManagerState::instance;
    for (const char* damage : {"outfit_none", "outfit_x", ""}) {
        saved.SelectedHero.SetValue(damage);
        EXPECT_EQ(HeroManager::GetSelected(), kFirstHero);
    }
    FindRecord<&HeroLevelData::Type>(saved.HeroLevels, HeroType::outfit_shadow)->Count.SetValue(77);
    EXPECT_EQ(roster->GetLevel(HeroType::outfit_shadow), 10);
    EXPECT_GT(roster->GetHealth(HeroType::outfit_shadow), 0);
}

TEST_F(Heroes, TheHeroOfAnEventIsPaidForInHisShards) {
    const HeroType hero = HeroType::outfit_yellowpip;
    Give(RewardType::Shards, 50, hero);
    Give(RewardType::Tokens, 50);
    EXPECT_TRUE(roster->Upgrade(hero));
    EXPECT_EQ(wallet->GetShards(hero), 30);
    EXPECT_EQ(wallet->GetCurrency(RewardType::Tokens), 50);

    const struct {
        int stars;
        bool isPage2;
        int remainder;
        int price;
    } cases[] = {{19, false, 19, 20}, {20, true, 0, 20}, {40, true, 20, 0}};
    for (const auto& [stars, isPage2, remainder, price] : cases) {
        SetStars(hero, stars);
        EXPECT_EQ(roster->GetStarsRemainder(hero).isPage2, isPage2) << stars;
        EXPECT_EQ(roster->GetStarsRemainder(hero).remainder, remainder) << stars;
        EXPECT_EQ(roster->GetUpgradeCost(hero), price) << stars;
    }
    // Without live events the price of their heroes is unknown.
    EventHeroes::current = nullptr;
    SetStars(hero, 1);
    EXPECT_FALSE(roster->Upgrade(hero));
}

TEST_F(Heroes, SelectingIsSavedAndTold) {
    std::vector<std::pair<HeroType, HeroType>> changes;
    roster->EventHeroChanged.Add(roster, [&](HeroType from, HeroType to) { changes.emplace_back(from, to); });
    roster->Select(kFirstHero);
    roster->Select(HeroType::outfit_agirl);
    roster->Select(HeroType::outfit_agirl);
    EXPECT_EQ(changes, (std::vector{std::pair(kFirstHero, HeroType::outfit_agirl)}));
    State().HeroManagerState.SelectedHero.SetValue("garbage");
    EXPECT_EQ(HeroManager::GetSelected(), kFirstHero);
    EXPECT_EQ(State().HeroManagerState.SelectedHero.Value(), "outfit_default");
}

TEST_F(Heroes, AHeroWonIsUnlockedUnlessHeIsThereAlready) {
    EXPECT_TRUE(roster->IsUnlocked(kFirstHero));
    std::vector<std::string> unlocked;
    roster->EventHeroUnlocked.Add(roster, [&](HeroType hero, const std::string& source) {
        unlocked.push_back(NameOf(hero) + " " + source);
    });
    RewardManager::ApplyReward(Reward::Make(true, "chest",
                                            {{RewardType::Hero, 0, HeroType::outfit_blaze},
                                             {RewardType::Hero, 1, HeroType::outfit_agirl},
                                             {RewardType::Hero, 1, kFirstHero},
                                             {RewardType::Hero, 1, HeroType::outfit_snowy}}));
    EXPECT_EQ(unlocked, (std::vector<std::string>{"outfit_agirl chest"}));
    EXPECT_FALSE(roster->IsUnlocked(HeroType::outfit_snowy));
}

TEST_F(Heroes, StarsGiveItemsOfWhichOneIsKept) {
    const Items items;
    const HeroType hero = HeroType::outfit_agirl;
    HeroSO& definition = const_cast<HeroSO&>(*roster->GetHeroFromType(hero));
    const auto hisOwn = definition.starsToAbilities;
    definition.starsToAbilities = {{5, {.item = "rifle"}},
                                   {2, {.autoGiven = true, .item = "shield"}},
                                   {1, {.item = "pistol"}},
                                   {6, {.item = "unheard of"}}};
    SetStars(hero, 4);
    EXPECT_EQ(roster->GetAutoGivenItems(hero), (std::vector{items.At(2)}));
    EXPECT_EQ(roster->GetShopGivenItems(hero), (std::vector{items.At(0)}));
    EXPECT_EQ(roster->GetPage1Abilities(hero).size(), 3u);
    EXPECT_EQ(roster->GetAbility(hero, 2)->GetAbilityValueText(), "+10%");
    EXPECT_TRUE(roster->GetAbility(hero, 5)->IsWeapon());
    EXPECT_THROW(roster->GetAbility(hero, 6)->IsWeapon(), Error);

    SetStars(hero, 10);
    const struct {
        PlayerItem* item;
        bool upgraded;
        int saved;
    } cases[] = {
        {items.At(0), false, 1}, {items.At(1), false, 2}, {items.At(1), true, 20}, {items.At(2), true, 0}};
    for (const auto& [item, upgraded, saved] : cases) {
        roster->StoreItem(hero, item, upgraded);
        EXPECT_EQ(KeyValueStore::Shared().Get("G_WeaponUnlocked_outfit_agirl", -1), saved);
        EXPECT_EQ(roster->GetStoredItem(hero), saved ? item : nullptr);
        EXPECT_EQ(roster->IsStoredItemUpgraded(hero), saved != 0 && upgraded);
    }
    roster->StoreItem(hero, items.At(1), false);
    SetStars(hero, 1);  // as after an update that moved the rifle to a later star
    EXPECT_EQ(roster->GetStoredItem(hero), nullptr);
    definition.starsToAbilities = hisOwn;
}

TEST_F(Heroes, TheMasterHasALookOfHisOwn) {
    class Look final : public SkinChange {
        void ChangeSkinOf(SkinHost&) const override {}
    };
    const HeroType hero = HeroType::outfit_agirl;
    HeroSkinDataPack pack;
    pack.heroNonMasterSkins = {{hero, {std::make_shared<Look>()}}};
    EXPECT_EQ(&pack.GetSkinFromType(hero), &pack.heroNonMasterSkins[0].skin);
    SetStars(hero, 10);
    try {
        pack.GetSkinFromType(hero);
        ADD_FAILURE() << "there is no such look";
    } catch (const Error& error) {
        EXPECT_STREQ(error.what(), "No HeroSkin at hero type outfit_agirl! master (True)");
    }
    pack.heroMasterSkins = {{hero, {std::make_shared<Look>()}}};
    EXPECT_EQ(&pack.GetSkinFromType(hero), &pack.heroMasterSkins[0].skin);
}

TEST_F(Heroes, SomeAreWonByPlayingMissions) {
    const auto& [hero, missions] = assets.heroesToUnlock.front();
    auto play = [&, amount = missions - 1](GameModeType mode) {
        FindRecord<&MissionProgressData::Type>(State().MissionFlowState.MissionProgress, mode)
            ->Count.SetValue(amount);
    };
    play(GameModeType::Sniper);
    Create("timer").AddComponent<SingletonTimer>();
    const Ref<MissionHeroUnlocker> unlocker = &Create("unlocker").AddComponent<MissionHeroUnlocker>();
    Pass(0.2f);
    EXPECT_FALSE(roster->IsUnlocked(hero));
    FindRecord<&MissionProgressData::Type>(State().MissionFlowState.MissionProgress, GameModeType::Frozen)
        ->Count.SetValue(1);
    std::vector<std::string> sources;
    roster->EventHeroUnlocked.Add(roster,
                                  [&](HeroType, const std::string& source) { sources.push_back(source); });
    LevelProgress::EventCompleteLevel();
    LevelProgress::EventCompleteLevel();
    EXPECT_TRUE(roster->IsUnlocked(hero));
    EXPECT_EQ(sources, (std::vector<std::string>{"missions_quest_completed"}));
    unlocker->SetEnabled(false);
    EXPECT_TRUE(LevelProgress::EventCompleteLevel.Empty());
}

TEST_F(Heroes, ProgressSurvivesARestart) {
    const TemporaryFolder folder;
    KeyValueStore& store = KeyValueStore::Shared();
    store.Open(folder / "saves.db");
    Give(RewardType::Tokens, 100);
    Give(RewardType::Shards, 12, HeroType::outfit_blackgoo);
    Give(RewardType::Shards, 7, HeroType::outfit_agirl);  // this hero belongs to no event
    Give(RewardType::Hero, 1, HeroType::outfit_agirl);
    roster->Upgrade(HeroType::outfit_agirl);
    roster->Select(HeroType::outfit_agirl);
    const int tokens = wallet->GetCurrency(RewardType::Tokens);
    store.Flush();

    store.Open(folder / "saves.db");
    GameState restarted;
    restarted.Init();
    EXPECT_EQ(wallet->GetCurrency(RewardType::Tokens), tokens);
    EXPECT_EQ(wallet->GetShards(HeroType::outfit_blackgoo), 12);
    EXPECT_EQ(wallet->GetShards(HeroType::outfit_agirl), 7);
    EXPECT_TRUE(roster->IsUnlocked(HeroType::outfit_agirl));
    EXPECT_EQ(roster->GetLevel(HeroType::outfit_agirl), 1);
    EXPECT_EQ(HeroManager::GetSelected(), HeroType::outfit_agirl);
}
