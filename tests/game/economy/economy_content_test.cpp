#include <gmock/gmock.h>

#include "game/core/types/hero_type.h"
#include "game/economy/economy_rules.h"
#include "support/economy_test.h"

using namespace game;

namespace {
using EconomyContent = EconomyTest;
}  // namespace

// Reading the content reports every mistake in it, and a reported error fails the test.
TEST_F(EconomyContent, HasNoMistakes) {
    EconomyAssets content;
    EXPECT_EQ(content.heroes.size(), HeroTypeExtensions::All().size() - 1);
}

TEST_F(EconomyContent, EachRuleNamesThePlaceThatBreaksIt) {
    const struct {
        std::function<void(EconomyAssets&)> spoil;
        const char* mistake;
    } cases[] = {
        {[](auto& a) { a.heroes[1].healthByUpgrades.pop_back(); },
         "heroes: outfit_agirl.health: expected 11 numbers"},
        {[](auto& a) { a.heroes[1].rarity = HeroSO::RarityType::Mythical; },
         "heroes: outfit_agirl.rarity: expected Myth"},
        {[](auto& a) { a.heroes[1].heroType = HeroType::outfit_shadow; },
         "heroes: expected also outfit_agirl"},
        {[](auto& a) { a.heroes[0].availableByDefault = false; },
         "expected outfit_default with availableByDefault"},
        {[](auto& a) { a.heroes[2].availableByDefault = true; }, "heroCycles.Give: expected no hero whom"},
        {[](auto& a) { a.heroCycles.at("Give") = {}; }, "heroCycles.Give: expected at least one hero"},
        {[](auto& a) { a.eventHeroes.heroes[1] = a.eventHeroes.heroes[0]; },
         "eventHeroes: expected a hero of its own for each event"},
        {[](auto& a) { a.upgradeCosts = UpgradeCostsSO(); },
         "presets (Rare): expected an entry for each rarity"},
        {[](auto& a) { a.bossRewardGenerator.cycleRewardPack.offers[0].basedOnPrevious = true; },
         "boss.json: cyclePack.offers[0]: expected no basedOnPrevious"},
        {[](auto& a) { a.bossRewardGenerator.firstRewardPacks[0].offers.resize(4); },
         "boss.json: firstPacks[0].offers: expected 1 to 3 offers"},
        {[](auto& a) { a.stealthRewardGenerator.cycleRewardPack.offers[0].moneyRange = {90, 10}; },
         "stealth.json: cyclePack.offers[0]: expected ranges that go up"},
        {[](auto& a) {
             a.limitedHeroOfferRewardGenerator.cycleRewardPack.bestPrize.countToMaxProbability = 10;
         },
         "limited_hero_offer.json: cyclePack.bestPrize.countToMaxProbability: expected 1"},
        {[](auto& a) {
             a.limitedHeroOfferRewardGenerator.cycleRewardPack.offers[0].moneyRange = {500, 1001};
         },
         "limited_hero_offer.json: cyclePack.offers[0]: expected money and tokens without chance"},
        {[](auto& a) { a.limitedHeroOfferRewardGenerator.cycleRewardPack.offers.clear(); },
         "limited_hero_offer.json: cyclePack.offers[0]: expected money and tokens without chance"},
        {[](auto& a) {
             a.GetEventGenerators(EventType::Tesla).rouletteRewardGenerator.dropChances.pop_back();
         },
         "tower_event.json: roulette.dropChances: expected a weight for each of the 6 slots"},
        {[](auto& a) {
             a.GetEventGenerators(EventType::IceBase).rouletteRewardGenerator.dropChancesReroll = {1, 0, 0,
                                                                                                   0, 0, 0};
         },
         "ice_base_event.json: roulette.dropChancesReroll: expected at least two weights"},
    };
    for (const auto& [spoil, mistake] : cases) {
        EconomyAssets content;
        spoil(content);
        const std::vector<std::string> found = FindMistakes(content);
        EXPECT_THAT(found, testing::Contains(testing::HasSubstr(mistake)));
    }
}

TEST_F(EconomyContent, ABrokenRemotePriceTableChangesNothing) {
    ExpectErrors();
    UpgradeCostsSO prices = assets.upgradeCosts;
    const int price = prices.GetUpgradeCost(HeroSO::RarityType::Rare, 9);
    ASSERT_GT(price, 0);
    EXPECT_EQ(prices.GetUpgradeCost(HeroSO::RarityType::Rare, 10), 0);
    for (const char* broken :
         {"", "{", "[]", "{}", R"({"presets":[]})", R"({"presets":[{"rarity":1,"costs":["free"]}]})",
          R"({"presets":[{"rarity":9,"costs":[1]}]})", R"({"presets":[{"rarity":1,"costs":[-5]}]})"}) {
        EXPECT_FALSE(prices.FromJSON(broken)) << broken;
        EXPECT_EQ(prices.GetUpgradeCost(HeroSO::RarityType::Rare, 9), price) << broken;
    }
    EXPECT_TRUE(prices.FromJSON(R"({"presets":[{"rarity":1,"costs":[7,8]}],"onboardingCosts":[1]})"));
    EXPECT_EQ(prices.GetUpgradeCost(HeroSO::RarityType::Rare, 1), 8);
    EXPECT_EQ(prices.GetUpgradeCost(HeroSO::RarityType::Mythical, 1), 0);
}
