#include <algorithm>
#include <cmath>
#include <functional>
#include <map>

#include "game/core/play/gameplay.h"
#include "game/core/save/states_flow.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/road/progression/core_loop_pack.h"
#include "support/fair_game.h"
#include "templates/level_shop/level_shop.h"

namespace game {
namespace {

using Levels = std::vector<std::string>;

struct Contract {
    int number;  // from 0, the tutorial
    Levels levels;
};

// The contracts of the first lap, each with its levels; FAIR_LAP=2 takes the second, which plays the same
// floors again. FAIR_LEVELS picks those with a level whose name begins so.
std::vector<Contract> Contracts() {
    const char *wanted = std::getenv("FAIR_LEVELS"), *lap = std::getenv("FAIR_LAP");
    const CoreLoopPack& road = CoreLoopPack::Shared();
    const int all = road.GetDifferentPacksCount();
    const int second = CoreLoopPack::GetTotalPacksCount(road.tutorLocationPacks) + road.cycleOffset;
    const bool isSecond = lap && std::string_view(lap) == "2";
    std::vector<Contract> contracts;
    for (int number = isSecond ? second : 0; number < (isSecond ? all : second); ++number) {
        const LevelPack& pack = road.GetLevelPack(number);
        Contract contract{number, {}};
        for (const LevelInfo& level : pack.levelsQueue)
            if (!IsShop(level.overrideLevelType)) contract.levels.push_back(level.scene.scenePath);
        const auto isWanted = [&](const std::string& level) { return !wanted || level.starts_with(wanted); };
        if (std::ranges::any_of(contract.levels, isWanted)) contracts.push_back(contract);
    }
    return contracts;
}

class FairPlay : public FairGame {
protected:
    // The next game goes on with this contract: as FAIR_HERO with FAIR_STARS, or on the second lap with what
    // players own by then, after a good week: some heroes who have all their stars, and the first whom a live
    // event gave. Each player takes another of them.
    static void BeginWith(int contract, int seed) {
        GoOnAt(contract);
        if (const char* hero = std::getenv("FAIR_HERO")) return PlayAs(hero, Number("FAIR_STARS", 6), 5);
        if (contract < kSecondLap) return;
        constexpr std::pair<const char*, int> kHeroes[] = {{"outfit_agirl", 10},
                                                           {"outfit_trooper", 10},
                                                           {"outfit_blackgoo", 20},
                                                           {"outfit_trigoggle", 10},
                                                           {"outfit_shadow", 10}};
        const auto& [hero, stars] = kHeroes[static_cast<size_t>(seed) % std::size(kHeroes)];
        PlayAs(hero, stars, 8);
    }

    // What many players met in a level the first time that they came to it.
    struct Record {
        int visits = 0, won = 0;
        float seconds = 0, before = 0, after = 0;
        int coins = 0;
        std::map<std::string, int> killers;

        void Add(const Visit& visit) {
            ++visits;
            before += visit.healthBefore;
            if (!visit.won) {
                ++killers[visit.killer];
                return;
            }
            ++won;
            seconds += visit.seconds;
            after += visit.healthAfter;
            coins += visit.coins;
        }
        void Print(const std::string& level) const {
            const auto part = [](float sum, int of) {
                return static_cast<int>(std::lround(sum / std::max(1, of)));
            };
            std::printf("%-16s %4d %4d%% %8d %6d %5d%% %5d%% ", level.c_str(), visits,
                        part(100.0f * won, visits), part(seconds, won), part(coins, won),
                        part(100 * before, visits), part(100 * after, won));
            for (const auto& [killer, count] : killers) std::printf(" %s %d ", killer.c_str(), count);
            std::printf("\n");
            std::fflush(stdout);
        }
    };
};

// A test for each contract, so that they run side by side.
class FairContract : public FairPlay, public testing::WithParamInterface<size_t> {
protected:
    // Calls `play` for each level of the contract FAIR_SEEDS times, each time with another seed.
    static void ForEachLevel(const std::function<void(const std::string&, uint64_t)>& play) {
        const int first = Number("FAIR_FIRST", 1), seeds = Number("FAIR_SEEDS", 1);
        const char* wanted = std::getenv("FAIR_LEVELS");
        const std::vector<Contract> contracts = Contracts();
        uint64_t place = 0;  // the level's place in these contracts, so that each has its own seeds
        for (size_t i = 0; i < GetParam(); ++i) place += contracts[i].levels.size();
        for (const std::string& level : contracts[GetParam()].levels) {
            ++place;
            if (wanted && !level.starts_with(wanted)) continue;
            for (int n = first; n < first + seeds; ++n) play(level, static_cast<uint64_t>(n) + place * 4);
        }
    }
};

}  // namespace

INSTANTIATE_TEST_SUITE_P(Road, FairContract, testing::Range<size_t>(0, Contracts().size()),
                         [](const auto& info) {
                             std::string name = Contracts()[info.param].levels.front();
                             std::ranges::replace(name, '/', '_');
                             return std::to_string(info.param + 1) + "_" + name;
                         });

// Each seed plays as another hero, with what that hero carries.
TEST_P(FairContract, WhoeverLooksWhereHeGoesIsNeverStuck) {
    ForEachLevel([&](const std::string& level, uint64_t seed) {
        const Visit visit = PlayLevelOnce(level, seed, Style::Fair);
        EXPECT_FALSE(visit.stuck) << level << " with seed " << seed << " at " << visit.end.x << " "
                                  << visit.end.z << " " << visit.killer;
    });
}

TEST_P(FairContract, AfterTheTutorialNobodyWinsByRunningToTheExit) {
    if (GetParam() == 0) GTEST_SKIP() << "whoever learns the game may run";
    ForEachLevel([&](const std::string& level, uint64_t seed) {
        const Visit run = PlayLevelOnce(level, seed, Style::OnCarpet);
        if (Gameplay::mode == GameModeType::GemRush) return;  // there is nothing to lose
        // Among zombies the exit opens after a fight. They come to the hero, and his weapon does the rest.
        if (Gameplay::mode == GameModeType::ZombieSurvival || Gameplay::mode == GameModeType::ZombieInfection)
            return;
        // A boss, too, comes to the hero now and then and is beaten, but not in passing.
        constexpr float kFight = 15;  // seconds
        if (Gameplay::mode == GameModeType::Boss && run.seconds > kFight) return;
        EXPECT_FALSE(run.won) << level << " with seed " << seed << " after " << run.seconds << " seconds";
    });
}

// Somebody who does all that the levels want, but looks at nobody, beside one who does. Both go on whatever
// hits them. FAIR_SEEDS says how often each plays each ordinary level.
TEST_P(FairContract, WhoeverLooksAtNobodyIsHitTwiceAsOften) {
    constexpr int kEnough = 15;  // hits; nobody stands more
    const int contract = Contracts()[GetParam()].number, seeds = Number("FAIR_SEEDS", 32);
    if (contract == 0) GTEST_SKIP() << "whoever learns the game may run";
    const LevelPack& pack = CoreLoopPack::Shared().GetLevelPack(contract);
    feelsNothing_ = true;
    longest_ = 60;
    std::map<Style, int> hits;
    for (const LevelInfo& level : pack.levelsQueue) {
        if (&level == &pack.levelsQueue.back() || level.overrideLevelType != GameModeType::Default) continue;
        const std::string name = std::filesystem::path(level.scene.scenePath).stem();
        std::printf("%-14s", name.c_str());
        for (const Style style : {Style::Fair, Style::Runs}) {
            int hit = 0;
            float seconds = 0;
            for (int seed = 1; seed <= seeds; ++seed) {
                const Visit visit = PlayOnTheRoad(name, static_cast<uint64_t>(seed), style, kFirstHero,
                                                  std::min(contract, 6));
                hit += std::min(visit.hits, kEnough);
                seconds += visit.seconds;
            }
            hits[style] += hit;
            std::printf(" %s: %4.1f hits in %2.0f seconds", style == Style::Fair ? "looks" : " runs",
                        static_cast<float>(hit) / static_cast<float>(seeds),
                        seconds / static_cast<float>(seeds));
        }
        std::printf("\n");
    }
    EXPECT_GE(hits[Style::Runs], 2 * hits[Style::Fair]);
}

// The road from its beginning, as it is played: with the health that the last level left, what the rewards
// made of the hero, and what money buys in the lift. FAIR_LEVELS begins with a later contract, FAIR_SEEDS
// says how many play.
TEST_F(FairPlay, ContractsAreWonNarrowly) {
    constexpr int kEnoughToJudge = 10;
    const int first = Number("FAIR_FIRST", 1), seeds = Number("FAIR_SEEDS", 0);
    if (seeds == 0) GTEST_SKIP() << "FAIR_SEEDS says how many players are to judge";
    const int ticks = Number("FAIR_MINUTES", 10) * 60 * Time::kTicksPerSecond;  // for each contract
    const Style style = Number("FAIR_RUNS", 0) != 0 ? Style::Runs : Style::Fair;
    const std::vector<Contract> contracts = Contracts();
    ASSERT_FALSE(contracts.empty()) << "no contract has a level that FAIR_LEVELS names";
    std::map<std::string, Record> records;
    std::map<int, int> finished, deaths;
    for (int seed = first; seed < first + seeds; ++seed) {
        Random::Seed(static_cast<uint64_t>(seed));
        const int begun = contracts.front().number;
        if (begun > 0) BeginWith(begun, seed);
        Start();
        FairPlayer player(static_cast<uint64_t>(seed));
        std::set<std::string> known;
        while (!CurrencyManager::instance) PlayOn(player, style);
        if (begun > 0) CurrencyManager::instance->ChangeAmount(RewardType::Money, 400, "won before");
        const auto pack = [] { return CoreLoopFlowState::instance->CurrentPackIndex.Value(); };
        for (int contract = 0; contract < std::ssize(contracts); ++contract) {
            for (int tick = 0; tick < ticks && pack() <= begun + contract; ++tick) {
                PlayOn(player, style);
                const std::optional<Visit> visit = Ended();
                if (!visit) continue;
                deaths[contract] += !visit->won;
                EXPECT_FALSE(visit->stuck)
                    << visit->level << " with seed " << seed << " at " << visit->end.x << " " << visit->end.z;
                if (known.insert(visit->level).second) records[visit->level].Add(*visit);
            }
            if (pack() <= begun + contract) break;
            ++finished[contract];
        }
        End();
    }
    std::printf("%-16s %4s %5s %8s %6s %6s %6s  %s\n", "level", "came", "won", "seconds", "coins", "health",
                "left", "died of");
    for (int contract = 0; contract < std::ssize(contracts); ++contract) {
        for (const std::string& level : contracts[static_cast<size_t>(contract)].levels) {
            const std::string name = std::filesystem::path(level).stem();
            records[name].Print(name);
        }
        std::printf("%d finished it, with %.1f deaths each\n\n", finished[contract],
                    static_cast<float>(deaths[contract]) / static_cast<float>(seeds));
    }
    if (seeds < kEnoughToJudge || style != Style::Fair) return;
    for (const auto& [level, record] : records)
        EXPECT_GE(record.won * 2, record.visits) << level << " is too hard";
}

}  // namespace game
