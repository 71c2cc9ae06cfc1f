#include <cstdlib>
#include <iostream>
#include <map>

#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_adder.h"
#include "game/level/progression/core_loop_pack.h"
#include "game/player/character/player_stats_handler.h"
#include "support/fair_player.h"
#include "support/played_game.h"

namespace game {
namespace {

std::vector<std::string> LevelsOfAllPacks() {
    std::vector<std::string> levels;
    const CoreLoopPack& road = CoreLoopPack::Shared();
    for (const auto* entries : {&road.tutorLocationPacks, &road.cycleLocationPacks})
        for (const CoreLoopPack::LocationPack& entry : *entries)
            for (const LevelPack* pack : entry.packsForLocation)
                for (int i = 0; i < pack->GetLevelsCount(); ++i)
                    levels.push_back(std::filesystem::path(pack->GetScene(i).scenePath).stem());
    return levels;
}

struct Outcome {
    bool won = false, stuck = false;
    std::string killer;
    float seconds = 0;
    int coins = 0;
    float health = 0;  // part that was left
};

// FAIR_SEEDS says how many players try each level, FAIR_LEVELS which levels: those whose name begins so.
class FairPlay : public PlayedGame {
protected:
    static int Number(const char* name, int otherwise) {
        const char* text = std::getenv(name);
        return text ? std::atoi(text) : otherwise;
    }

    Outcome Try(const std::string& level, uint64_t seed) {
        Random::Seed(seed);
        Start(level);
        FairPlayer player(seed);
        Outcome outcome;
        int played = 0;
        bool listening = false;
        for (int tick = 0; tick < 90 * 200; ++tick) {
            Game().Tick();
            if (!InLevel() || !Character::instance) continue;
            const PlayerStatsHandler& hero = *PlayerStatsHandler::instance;
            if (!std::exchange(listening, true))
                PlayerStatsHandler::instance->EventDamage.Add(
                    PlayerStatsHandler::instance.Get(), [&](HitType, Component* source, float) {
                        if (source) outcome.killer = source->Object().Name();
                    });
            if (Playing()) {
                ++played;
            } else if (played > 0) {
                outcome.won = !hero.Dead();
                outcome.health = hero.HealthPercentage();
                outcome.coins = RewardAdder::instance->GetCollected(RewardType::Money);
                break;
            }
            if (hero.Dead()) break;
            if (PassMenuAndShop()) continue;
            const std::optional<Vec3> way = player.Play(NextGoal());
            if (way || !Playing()) {
                Steer(way.value_or(kForward));
            } else {
                LetGo();
            }
        }
        outcome.seconds = static_cast<float>(played) / Time::kTicksPerSecond;
        outcome.stuck = !outcome.won && !PlayerStatsHandler::instance->Dead();
        End();
        return outcome;
    }
};

TEST_F(FairPlay, EveryLevelCanBeWonByWhoSeesWhatTheScreenShows) {
    const int seeds = Number("FAIR_SEEDS", 1);
    const char* wanted = std::getenv("FAIR_LEVELS");
    std::printf("%-16s %5s %8s %6s %7s  %s\n", "level", "won", "seconds", "coins", "health", "died of");
    for (const std::string& level : LevelsOfAllPacks()) {
        if (wanted && !level.starts_with(wanted)) continue;
        int won = 0;
        float seconds = 0, coins = 0, health = 0;
        std::map<std::string, int> killers;
        for (int seed = 1; seed <= seeds; ++seed) {
            const Outcome outcome = Try(level, seed);
            EXPECT_FALSE(outcome.stuck) << level << " with seed " << seed;
            seconds += outcome.seconds;
            if (outcome.won) {
                ++won;
                coins += outcome.coins;
                health += outcome.health;
            } else {
                ++killers[outcome.stuck ? "stuck" : outcome.killer];
            }
        }
        std::string deaths;
        for (const auto& [killer, count] : killers) deaths += killer + " " + std::to_string(count) + "  ";
        const float wins = std::max(1, won);
        std::printf("%-16s %4d%% %8.0f %6.0f %6.0f%%  %s\n", level.c_str(), won * 100 / seeds,
                    seconds / seeds, coins / wins, 100 * health / wins, deaths.c_str());
    }
}

}  // namespace
}  // namespace game
