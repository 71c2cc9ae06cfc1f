#include <numeric>

#include "engine/core/random.h"
#include "game/base/math_ext.h"
#include "game/core/config/remote_config.h"
#include "game/core/config/shop_settings.h"
#include "game/core/types/hero_type.h"
#include "game/economy/reward_generator_chooser.h"
#include "support/economy_test.h"

using namespace game;
using Chooser = RewardGeneratorChooser;

namespace {
class RewardPlaces : public EconomyTest {
protected:
    RewardPlaces() {
        RemoteConfigInitter::PurchasesSettings = std::make_shared<PurchasesSettings>(PurchasesSettings{
            .EventFreeGemsReward = 15, .EventHeapGems = 3, .EventHeapShardsMin = 2, .EventHeapShardsMax = 6});
    }
    ~RewardPlaces() override { RemoteConfigInitter::PurchasesSettings.reset(); }

    RewardGeneratorState& Prizes() { return State().RewardGeneratorState; }
    void CompleteMissions(int amount) {
        State().MissionFlowState.MissionProgress.front().Count.SetValue(amount);
    }
    void UnlockAllHeroes() {
        for (UnlockedHeroData& hero : State().HeroManagerState.UnlockedHeroes) hero.IsUnlocked.SetValue(true);
    }
};

// Compares what many draws from one pack gave with what its settings promise.
class Draws {
public:
    explicit Draws(const RewardPack& pack) : pack_(pack), seen_(pack.offers.size()) {}

    void Add(const std::vector<RewardPtr>& rewards) {
        ++draws_;
        ASSERT_LE(rewards.size(), pack_.offers.size());
        for (size_t page = 0; page < rewards.size(); ++page)
            for (const RewardItem& item : rewards[page]->items) {
                if (item.type == RewardType::Hero || item.type == RewardType::Roulette) {
                    EXPECT_EQ(page, rewards.size() - 1) << "pages after the best prize";
                    ++prizes_[item.type];
                } else {
                    auto& [least, most] =
                        seen_[page].try_emplace(item.type, item.amount, item.amount).first->second;
                    least = std::min(least, item.amount);
                    most = std::max(most, item.amount);
                }
            }
    }
    // The smallest and the largest amount came, and none beyond.
    void ExpectAmounts() const {
        for (size_t page = 0; page < seen_.size(); ++page) {
            const RewardOffer& offer = pack_.offers[page];
            const auto expect = [&](RewardType type, const RewardOffer::Range& range) {
                if (range[1] == 0) return;
                ASSERT_TRUE(seen_[page].contains(type)) << NameOf(type) << " on page " << page;
                const auto& [least, most] = seen_[page].at(type);
                EXPECT_EQ(least, BeautifyNumber(range[0])) << NameOf(type) << " on page " << page;
                EXPECT_EQ(most, BeautifyNumber(range[1] - 1)) << NameOf(type) << " on page " << page;
            };
            expect(RewardType::Money, offer.moneyRange);
            expect(RewardType::Tokens, offer.tokensRange);
            expect(RewardType::Shards, offer.shardsRange);
            expect(RewardType::Gems, offer.gemsRange);
        }
    }
    float Chance(RewardType prize) const {
        const auto found = prizes_.find(prize);
        return found == prizes_.end() ? 0 : static_cast<float>(found->second) / static_cast<float>(draws_);
    }

private:
    const RewardPack& pack_;
    std::vector<std::map<RewardType, std::pair<int, int>>> seen_;
    std::map<RewardType, int> prizes_;
    int draws_ = 0;
};
}  // namespace

TEST_F(RewardPlaces, TenThousandDrawsGiveTheAmountsAndChancesThatWereSet) {
    const RewardPack& firstBoss = assets.bossRewardGenerator.firstRewardPacks[0];
    const RewardPack& boss = assets.bossRewardGenerator.cycleRewardPack;
    const RewardPack& miniBoss = assets.miniBossRewardGenerator.cycleRewardPack;
    const auto& missions = assets.missionRewardGenerator.firstRewardPacks;
    const auto& death = assets.deathRewardGenerator.firstRewardPacks;
    const auto& towerChests =
        assets.GetEventGenerators(EventType::Tesla).chestRewardGenerator.firstRewardPacks;
    const auto& iceBaseChests =
        assets.GetEventGenerators(EventType::IceBase).chestRewardGenerator.firstRewardPacks;
    const std::vector<GameModeType> fivePlainLevels(5);

    const auto drawBoss = [] { return Chooser::GenerateBossReward().rewards; };
    const auto drawMission = [](int difficulty) {
        return [=] { return std::vector{Chooser::GenerateMissionsReward(difficulty).reward}; };
    };
    const auto drawChest = [](EventType event, int chest) {
        return [=] { return std::vector{Chooser::GenerateEventChestReward(event, chest).reward}; };
    };
    const auto atPack = [&](int pack, GameModeType mode = GameModeType::Boss) {
        return [=, this] { progress.pack = pack, progress.activeMode = mode; };
    };
    const auto nothing = [] {};
    // Of a hero from a boss, so many contracts after the last one.
    const auto growingChance = [&](int contracts, size_t heroesWon) {
        const BestPrizeSettings& prize = boss.bestPrize;
        const float part =
            static_cast<float>(contracts) / static_cast<float>(prize.packsToMaxProbability[heroesWon]);
        return prize.probabilityGrowthRange[1] * std::min(1.0f, part * part);
    };
    AdChestRewardGenerator& adChests = assets.adChestRewardGenerator;
    const float fifthAdChest =
        5.0f / static_cast<float>(adChests.firstRewards.bestPrize.countToMaxProbability);
    const struct {
        const char* place;
        const RewardPack& pack;
        std::function<void()> situation;
        std::function<std::vector<RewardPtr>()> draw;
        float chance;
        RewardType prize = RewardType::Hero;
    } cases[] = {
        {"first boss", firstBoss, atPack(1), drawBoss, 0},
        {"second boss", assets.bossRewardGenerator.firstRewardPacks[1], atPack(2), drawBoss, 1},
        {"third boss", boss, atPack(3), drawBoss, growingChance(2, 0)},
        {"later boss", boss, atPack(4), drawBoss, growingChance(3, 0)},
        {"boss after two heroes", boss,
         [&] {
             progress.pack = 16, Prizes().PackWithHeroReward.SetValue(10);
             Prizes().LastProbabilityIndex.SetValue(2);
         },
         drawBoss, growingChance(5, 2)},
        {"mini boss", miniBoss, atPack(9, GameModeType::MiniBoss), drawBoss,
         miniBoss.bestPrize.probabilityGrowthRange[0]},
        {"event boss", assets.eventBossRewardGenerator.cycleRewardPack, atPack(9, GameModeType::EventBoss),
         drawBoss, 0},
        {"stealth", assets.stealthRewardGenerator.cycleRewardPack, nothing,
         [] { return std::vector{Chooser::GenerateStealthReward()}; }, 0},
        {"early death", death[0], [&] { progress.level = 2, progress.modes = fivePlainLevels; },
         [] { return std::vector{Chooser::GenerateDeathReward().reward}; }, 0},
        {"late death", death[1], [&] { progress.level = 3; },
         [] { return std::vector{Chooser::GenerateDeathReward().reward}; }, 0},
        {"easy mission", missions[0], nothing, drawMission(0), missions[0].bestPrize.probabilityLow},
        {"medium mission, later", missions[1], [&] { CompleteMissions(3); }, drawMission(1),
         missions[1].bestPrize.probabilityHigh},
        {"hard mission after a hero", missions[2],
         [&] { CompleteMissions(9), Prizes().HeroRewardTaken.SetValue(true); }, drawMission(2),
         missions[2].bestPrize.probabilityLow},
        {"fifth advert chest", adChests.firstRewards, [&] { Prizes().AdChestRewardIndex.SetValue(4); },
         [] { return Chooser::GenerateAdChestReward().rewards; }, fifthAdChest * fifthAdChest},
        {"later advert chest", adChests.cycleRewardPack,
         [&] { Prizes().AdChestRewardIndex.SetValue(adChests.firstRewardsCount); },
         [] { return Chooser::GenerateAdChestReward().rewards; }, 0},
        {"limited hero offer", assets.limitedHeroOfferRewardGenerator.cycleRewardPack, nothing,
         [] { return Chooser::GenerateLimitedHeroOfferReward().rewards; }, 1},
        {"small tower chest", towerChests[0], nothing, drawChest(EventType::Tesla, 0),
         towerChests[0].bestPrize.probability, RewardType::Roulette},
        {"big ice-base chest", iceBaseChests[1], nothing, drawChest(EventType::IceBase, 1),
         iceBaseChests[1].bestPrize.probability, RewardType::Roulette},
    };
    Random::Seed(5);
    for (const auto& [place, pack, situation, draw, chance, prize] : cases) {
        SCOPED_TRACE(place);
        Draws draws(pack);
        for (int i = 0; i < 10'000; ++i) {
            KeyValueStore::Shared().DeleteAll();  // a new player each time
            situation();
            draws.Add(draw());
        }
        draws.ExpectAmounts();
        // Four times the standard deviation of so many draws.
        EXPECT_NEAR(draws.Chance(prize), chance, 0.04f * std::sqrt(chance * (1 - chance)) + 1e-6f);
    }
}

TEST_F(RewardPlaces, EachBossPaysMoreTokensThanADeath) {
    int death = 0;
    for (const RewardPack& pack : assets.deathRewardGenerator.firstRewardPacks)
        for (const RewardOffer& page : pack.offers) death = std::max(death, page.tokensRange[1] - 1);
    const auto expectMore = [&](const RewardPack& pack) { EXPECT_GT(pack.offers[0].tokensRange[0], death); };
    std::ranges::for_each(assets.bossRewardGenerator.firstRewardPacks, expectMore);
    expectMore(assets.bossRewardGenerator.cycleRewardPack);
    expectMore(assets.miniBossRewardGenerator.cycleRewardPack);
}

TEST_F(RewardPlaces, TheWalletHoldsExactlyWhatIsFree) {
    progress.pack = 4;
    Random::Seed(1);
    const GeneratedRewards boss = Chooser::GenerateBossReward();
    const int free = boss.rewards[0]->items[0].amount;
    EXPECT_EQ(wallet->GetCurrency(RewardType::Money), free);
    RewardManager::ApplyReward(boss.rewards[0]);  // the screen's collect button
    EXPECT_EQ(wallet->GetCurrency(RewardType::Money), free);
    RewardManager::ApplyReward(boss.rewards[1]);  // after its advert
    EXPECT_EQ(wallet->GetCurrency(RewardType::Money), free + boss.rewards[1]->items[0].amount);

    progress.modes = std::vector<GameModeType>(4);
    progress.level = 0;
    EXPECT_EQ(Chooser::GenerateDeathReward().reward, nullptr);
    progress.level = 3;
    EXPECT_FALSE(Chooser::GenerateDeathReward().isPhaseTwo) << "in a short pack";
}

TEST_F(RewardPlaces, FixedRewardsNameTheirPlace) {
    const struct {
        RewardPtr reward;
        RewardItem item;
        const char* source;
        bool granted;
    } cases[] = {
        {Chooser::GenerateBossKillReward(107), {RewardType::Money, 107}, "boss_kill_reward", true},
        {Chooser::GenerateTutorialReward(), {RewardType::Money, 400}, "tutorial_reward", true},
        {Chooser::GenerateNewMissionReward(), {RewardType::Tokens, 3}, "mission_tokens", true},
        {Chooser::GenerateTokensShopReward(50), {RewardType::Tokens, 50}, "shop_tokens_50", true},
        {Chooser::GenerateLevelMoneyReward(80), {RewardType::Money, 80}, "inlevel_money", true},
        {Chooser::GenerateProposalScreenAdReward(90), {RewardType::Money, 90}, "ad_shop_money", true},
        {Chooser::GenerateTutorialTokensBackup(5), {RewardType::Tokens, 5}, "hero_tutorial_backup", true},
        {Chooser::GenerateEventFreeGemsReward(), {RewardType::Gems, 15}, "event_free_gems", true},
        {Chooser::GenerateMoreTokensReward(), {RewardType::Tokens, 20}, "more_tokens", false},
        {Chooser::GenerateEventLevelCompleteReward(GameModeType::EventBoss),
         {RewardType::Tags, 30},
         "event_level_boss_complete",
         false},
        {Chooser::GenerateEventLevelCompleteReward(GameModeType::Default),
         {RewardType::Tags, 10},
         "event_level_complete",
         false},
    };
    std::map<RewardType, int> expected;
    for (const auto& [reward, item, source, granted] : cases) {
        EXPECT_EQ(reward->items, std::vector{item}) << source;
        EXPECT_EQ(reward->source, source);
        if (granted) expected[item.type] += item.amount;
    }
    for (const RewardType type : {RewardType::Money, RewardType::Tokens, RewardType::Gems, RewardType::Tags})
        EXPECT_EQ(wallet->GetCurrency(type), expected[type]) << NameOf(type);

    EXPECT_EQ(Chooser::GenerateHeapRewardItem(EventType::Tesla, RewardType::Gems),
              (RewardItem{RewardType::Gems, 3}));
    const RewardItem shards = Chooser::GenerateHeapRewardItem(EventType::IceBase, RewardType::Shards);
    EXPECT_EQ(shards.hero, HeroType::outfit_yellowpip);
    EXPECT_TRUE(shards.amount == 2 || shards.amount == 6);
    EXPECT_THROW(Chooser::GenerateHeapRewardItem(EventType::Tesla, RewardType::Money), OutOfRangeError);
}

TEST_F(RewardPlaces, GemRushMultipliesTheMoneyForAnAdvert) {
    progress.collected = {{RewardType::Money, 120}};
    const std::vector<RewardPtr> rewards = Chooser::GenerateGemRushReward();
    EXPECT_EQ(wallet->GetCurrency(RewardType::Money), 120);
    RewardManager::ApplyReward(rewards[1]);
    EXPECT_EQ(wallet->GetCurrency(RewardType::Money), 360);
    EXPECT_EQ(rewards[2]->items, (std::vector<RewardItem>{{RewardType::Tokens, 0}}));
}

TEST_F(RewardPlaces, AHeroWonMovesTheNextOneAway) {
    progress.pack = 4;
    Random::Seed(3);
    GeneratedRewards boss;
    do boss = Chooser::GenerateBossReward();
    while (!RewardExtensions::GetItemOfType(*boss.rewards.back(), RewardType::Hero));
    RewardManager::ApplyReward(boss.rewards.back());
    EXPECT_TRUE(roster->IsUnlocked(boss.bestPrizeParams.possibleHero));
    EXPECT_EQ(Prizes().PackWithHeroReward.Value(), 4);
    EXPECT_EQ(Prizes().LastProbabilityIndex.Value(), 1);
    EXPECT_EQ(Chooser::GenerateBossReward().bestPrizeParams.modeValue, 0);

    // When all heroes are won, tokens take the place of a hero, and count like one.
    UnlockAllHeroes();
    progress.pack = 99;
    const RewardPack& pack = assets.bossRewardGenerator.cycleRewardPack;
    do boss = Chooser::GenerateBossReward();
    while (!RewardExtensions::GetItemOfType(*boss.rewards.back(), RewardType::Tokens));
    EXPECT_EQ(boss.bestPrizeParams.possibleHero, kNoHero);
    EXPECT_GE(boss.rewards.back()->items.back().amount, pack.bigTokensRange[0]);
}

TEST_F(RewardPlaces, HeroesComeInTheOrderOfTheirCycle) {
    HeroCyclicCollection& cycle = assets.heroCycles.at("Give");
    const auto& order = cycle.Heroes();
    UnlockedHeroData* second =
        FindRecord<&UnlockedHeroData::Type>(State().HeroManagerState.UnlockedHeroes, order[1]->heroType);
    second->IsUnlocked.SetValue(true);
    const auto next = [&] {
        return assets.limitedHeroOfferRewardGenerator.GenerateReward().bestPrizeParams.possibleHero;
    };
    EXPECT_EQ(next(), order[0]->heroType);
    EXPECT_EQ(next(), order[2]->heroType);
    EXPECT_EQ(cycle.HeroShowedCount(), 3);
    UnlockAllHeroes();
    EXPECT_EQ(next(), kNoHero);
    EXPECT_EQ(cycle.HeroShowedCount(), 3);
}

TEST_F(RewardPlaces, WhatAMissionPromisedIsKept) {
    Random::Seed(2);
    MissionRewardGenerator& missions = assets.missionRewardGenerator;
    const auto promised = missions.GenerateRewards();
    const auto later = missions.GenerateRewards();
    for (size_t i = 0; i < 3; ++i) {
        EXPECT_NE(later.rewardsByDifficulty[i], promised.rewardsByDifficulty[i]);
        EXPECT_EQ(later.rewardsByDifficulty[i]->items, promised.rewardsByDifficulty[i]->items);
        EXPECT_EQ(later.bestPrizeParams[i].possibleHero, promised.bestPrizeParams[i].possibleHero);
    }
    // A hero won since is no longer shown.
    const HeroType shown = promised.bestPrizeParams[1].possibleHero;
    roster->Unlock(shown, "elsewhere");
    EXPECT_NE(missions.GenerateRewards().bestPrizeParams[1].possibleHero, shown);

    // Winning the hero of a mission brings new promises.
    const RewardPtr hero = Reward::Make(false, "mission", {{RewardType::Hero, 1, HeroType::outfit_snowy}});
    missions.UpdatePackRewards({hero});
    RewardManager::ApplyReward(hero);
    EXPECT_TRUE(Prizes().HeroRewardTaken.Value());
    EXPECT_FALSE(MissionRewardGenerator::HasSavedRewards());
}

TEST_F(RewardPlaces, AMissionTellsTheChanceThatItHas) {
    const auto isHigh = [] { return Chooser::GenerateMissionsReward(2).bestPrizeParams.modeValue == 1; };
    CompleteMissions(2);
    EXPECT_FALSE(isHigh());
    CompleteMissions(3);
    State().MissionsManagerState.MissionCompleted[0].SetValue(true);
    EXPECT_FALSE(isHigh()) << "its reward was drawn before the third was won";
    State().MissionsManagerState.MissionCompleted[0].SetValue(false);  // new missions
    EXPECT_TRUE(isHigh());
    Prizes().HeroRewardTaken.SetValue(true);
    EXPECT_FALSE(isHigh());
}

TEST_F(RewardPlaces, AMissionNeverPromisesAHeroWhoHasComeInAnotherWay) {
    MissionRewardGenerator& missions = assets.missionRewardGenerator;
    CompleteMissions(3);
    const auto promise = [&](RewardType type) {
        const RewardPtr reward = missions.GenerateRewards().rewardsByDifficulty[2];
        const RewardItem* item = RewardExtensions::GetItemOfType(*reward, type);
        return item ? *item : RewardItem{};
    };
    while (promise(RewardType::Hero).hero == kNoHero) MissionRewardGenerator::ClearRewards();
    const HeroType first = promise(RewardType::Hero).hero;
    roster->Unlock(first, "boss");
    const HeroType second = promise(RewardType::Hero).hero;
    EXPECT_FALSE(roster->IsUnlocked(second));
    EXPECT_EQ(promise(RewardType::Hero).hero, second) << "this one is kept";

    UnlockAllHeroes();
    const RewardPtr reward = missions.GenerateRewards().rewardsByDifficulty[2];
    EXPECT_FALSE(RewardExtensions::GetItemOfType(*reward, RewardType::Hero));
    EXPECT_EQ(reward->items.back().type, RewardType::Tokens);
    EXPECT_GE(reward->items.back().amount, BeautifyNumber(missions.firstRewardPacks[2].bigTokensRange[0]));
    EXPECT_EQ(missions.GenerateRewards().rewardsByDifficulty[2]->items, reward->items);
}

TEST_F(RewardPlaces, BrokenPromisesAreDrawnAnew) {
    ExpectErrors();
    for (const std::string broken :
         {"", "{", R"({"rewards":[]})", R"({"rewards":["{}","{}","{}"]})", R"({"rewards":["x"]})"}) {
        KeyValueStore::Shared().Set("G_MissionsReward", broken);
        const auto [rewards, params] = assets.missionRewardGenerator.GenerateRewards();
        for (const RewardPtr& reward : rewards) EXPECT_FALSE(reward->items.empty()) << broken;
        EXPECT_NE(KeyValueStore::Shared().Get("G_MissionsReward", std::string()), broken);
    }
}

TEST_F(RewardPlaces, TheLastSlotOfAWheelIsTheHeros) {
    Random::Seed(4);
    const RouletteRewardGenerator& wheel =
        assets.GetEventGenerators(EventType::Tesla).rouletteRewardGenerator;
    const float weights = std::accumulate(wheel.dropChances.begin(), wheel.dropChances.end(), 0.0f);
    std::vector<int> hits(static_cast<size_t>(wheel.rouletteSize));
    int heroes = 0;
    constexpr int kSpins = 10'000;
    for (int i = 0; i < kSpins; ++i) {
        KeyValueStore::Shared().DeleteAll();
        const auto [slots, chosen, rerollCost] = Chooser::GenerateEventRouletteSpinReward(EventType::Tesla);
        ASSERT_EQ(slots->items.size(), hits.size());
        const RewardItem& last = slots->items.back();
        heroes += last.type == RewardType::Hero;
        EXPECT_TRUE(last.type == RewardType::Hero || last.type == wheel.rewardTypeWhenNoHeroes);
        for (const RewardItem& item : slots->items)
            if (item.type == RewardType::Shards) EXPECT_EQ(item.hero, HeroType::outfit_blackgoo);
        EXPECT_EQ(Prizes().RouletteHeroRewardTaken.Value(), chosen == wheel.rouletteSize - 1);
        EXPECT_NE(Chooser::GenerateEventRouletteReroll(EventType::Tesla, *slots, chosen), chosen);
        ++hits[static_cast<size_t>(chosen)];
    }
    EXPECT_NEAR(heroes, kSpins * wheel.cycleRewardPack.bestPrize.probability, 200);
    for (size_t slot = 0; slot < hits.size(); ++slot)
        EXPECT_NEAR(hits[slot], kSpins * wheel.dropChances[slot] / weights, 200) << slot;
}

TEST_F(RewardPlaces, ARerollEndsOnEveryWheel) {
    RouletteRewardGenerator& wheel = assets.GetEventGenerators(EventType::Tesla).rouletteRewardGenerator;
    const std::vector<float> chances = std::exchange(wheel.dropChancesReroll, {0, 1, 0, 0, 0, 0});
    const auto reroll = [](int slots, int chosenBefore) {
        const RewardPtr reward = Reward::Make(
            true, "wheel", std::vector<RewardItem>(static_cast<size_t>(slots), {RewardType::Money, 10}));
        return Chooser::GenerateEventRouletteReroll(EventType::Tesla, *reward, chosenBefore);
    };
    EXPECT_EQ(reroll(6, 0), 1);
    EXPECT_NE(reroll(6, 1), 1);  // slot 1 is the only one with a weight
    EXPECT_EQ(reroll(2, 1), 0);  // fewer slots than weights
    EXPECT_EQ(reroll(1, 0), 0);
    wheel.dropChancesReroll = chances;
}
