#include <cstdlib>
#include <iostream>
#include <map>
#include <sstream>

#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "game/base/math_ext.h"
#include "game/core/save/states_flow.h"
#include "game/core/types/hero_type.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_adder.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/kinds/golden_johnny.h"
#include "game/level/flow/before_play.h"
#include "game/level/progression/core_loop_pack.h"
#include "game/level_content/devices/device_disabler.h"
#include "game/level_content/devices/lasers_trap.h"
#include "game/level_content/devices/mini_game_terminal.h"
#include "game/level_content/minigames/code_mini_game.h"
#include "game/level_content/props/doors.h"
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
                    if (!IsShop(pack->GetLevelInfo(i).overrideLevelType))
                        levels.push_back(std::filesystem::path(pack->GetScene(i).scenePath).stem());
    return levels;
}

std::vector<std::string> Split(const std::string& names) {
    std::vector<std::string> parts;
    std::stringstream list(names);
    for (std::string name; std::getline(list, name, ',');) parts.push_back(name);
    return parts;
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
    enum class Style { Fair, Runs };
    static constexpr uint64_t kHeroes = 15;

    static int Number(const char* name, int otherwise) {
        const char* text = std::getenv(name);
        return text ? std::atoi(text) : otherwise;
    }

    // Where something is switched off that still is in the way: a button, or the terminal of a puzzle.
    static std::optional<Vec3> WantedSwitch() {
        const auto doors = Find<ElectricDoor>();
        const auto lasers = Find<LasersTrap>();
        const bool blocked =
            !LevelEndNode::instance->IsOpen() ||
            std::ranges::any_of(doors, [](const ElectricDoor* door) { return !door->IsOpened(); }) ||
            std::ranges::any_of(lasers, [](const LasersTrap* laser) { return laser->IsActive(); });
        if (!blocked) return std::nullopt;
        std::vector<Vec3> places;
        for (const DeviceDisabler* button : Find<DeviceDisabler>())
            if (button->GetComponent<Collider>()->Enabled()) places.push_back(button->Object().Position());
        for (const DeviceDisablerMiniGame* terminal : Find<DeviceDisablerMiniGame>())
            if (!terminal->IsCompleted()) places.push_back(terminal->Object().Position());
        std::optional<Vec3> nearest;
        float shortest = 1000;
        for (const Vec3 place : places) {
            const NavigationPath path = Navigation::Current().CalculatePath(HeroPlace(), place);
            if (path.status != PathStatus::Complete || path.Length() >= shortest) continue;
            nearest = place;
            shortest = path.Length();
        }
        return nearest;
    }
    static Vec3 Goal() {
        for (const WalkingBossFSM* miniBoss : Find<WalkingBossFSM>())
            if (!miniBoss->Died()) return miniBoss->Position();
        for (const GoldenJohnnyFSM* golden : Find<GoldenJohnnyFSM>())
            if (!golden->Died()) return golden->Position();
        const std::optional<Vec3> place = WantedSwitch();
        return place ? *place : NextGoal();
    }

    // Types what is written on the note, after a moment to read it. True while the keypad is open.
    bool TypeCode() {
        constexpr int kRead = 180, kDigit = 30;  // ticks
        UICodeMiniGame* keypad = UICodeMiniGame::instance.Get();
        if (!keypad || !keypad->IsOpen()) return typing_ = 0, false;
        LetGo();
        const int digit = (++typing_ - kRead) / kDigit;
        if (typing_ < kRead || (typing_ - kRead) % kDigit != 0) return true;
        const std::string code = "4711";
        for (const UICodeMiniGame::Button& button : keypad->buttons) {
            if (button.digit[0] != code[static_cast<size_t>(digit) % code.size()]) continue;
            const Vec3 pixel = keypad->camera->WorldToScreenPoint(button.collider->WorldBounds().Center());
            Input::Press(0, {pixel.x / Input::ScreenSize().x, 1 - pixel.y / Input::ScreenSize().y});
            Pass(0.05f);
            Input::Release(0);
        }
        return true;
    }

    Outcome Try(const std::string& level, uint64_t seed, Style style) {
        Random::Seed(seed);
        if (Number("FAIR_HEROES", 0) != 0) {  // each player is another hero
            const auto hero = static_cast<HeroType>(seed % kHeroes);
            KeyValueStore::Shared().Set("G_SelectedOutfit", HeroTypeExtensions::GetId(hero));
        }
        Start(level);
        FairPlayer player(seed);
        Outcome outcome;
        int played = 0;
        const int start = static_cast<int>(seed * 37 % 250);  // ticks; who runs may meet any part of a round
        bool listening = false;
        Vec3 goal{0};
        for (int tick = 0; tick < 90 * 150; ++tick) {
            Game().Tick();
            BeforePlay::news = {};  // he comes to play
            if (!InLevel() || !Character::instance) continue;
            const PlayerStatsHandler& hero = *PlayerStatsHandler::instance;
            if (!std::exchange(listening, true))
                PlayerStatsHandler::instance->EventDamage.Add(
                    PlayerStatsHandler::instance.Get(), [&](HitType, Component* source, float) {
                        if (source) outcome.killer = source->Object().Name();
                        if (std::getenv("FAIR_TRACE"))
                            std::printf(
                                "  %.1f s: %s at %.1f %.1f hits the hero at %.1f %.1f\n", played / 90.0,
                                outcome.killer.c_str(), source ? source->Object().Position().x : 0,
                                source ? source->Object().Position().z : 0, HeroPlace().x, HeroPlace().z);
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
            if (tick % 10 == 0) TapTheWayOn();
            if (PassMenuAndShop() || TypeCode()) continue;
            if (tick % 9 == 0 || goal == kZero) goal = Goal();
            std::optional<Vec3> way;
            if (style == Style::Fair) {
                way = player.Play(goal);
            } else if (played == 0 || played > start) {
                way = RunTo(goal);
            }
            if (way || !Playing()) {
                Steer(way.value_or(kForward));
            } else {
                LetGo();
            }
        }
        outcome.seconds = static_cast<float>(played) / Time::kTicksPerSecond;
        outcome.stuck = !outcome.won && !PlayerStatsHandler::instance->Dead();
        if (outcome.stuck) stuckAt_ = HeroPlace();
        End();
        return outcome;
    }

    static Vec3 RunTo(Vec3 goal) {
        for (const Vec3& corner : Navigation::Current().CalculatePath(HeroPlace(), goal).corners)
            if (glm::length(ToXZ(corner - HeroPlace())) > 0.4f) return corner - HeroPlace();
        return goal - HeroPlace();
    }

    Vec3 stuckAt_{0};
    int typing_ = 0;  // ticks since the keypad opened
};

TEST_F(FairPlay, EveryLevelCanBeWonByWhoSeesWhatTheScreenShows) {
    constexpr int kEnoughToJudge = 4;
    const int seeds = Number("FAIR_SEEDS", 1);
    const char* wanted = std::getenv("FAIR_LEVELS");
    std::printf("%-16s %5s %8s %6s %7s %5s %4s  %s\n", "level", "won", "seconds", "coins", "health", "run",
                "left", "died of");
    std::vector<std::string> levels = LevelsOfAllPacks();
    if (wanted) {
        std::erase_if(levels, [&](const std::string& level) { return !level.starts_with(wanted); });
        if (levels.empty()) levels = Split(wanted);  // they are in no pack yet
    }
    for (const std::string& level : levels) {
        int won = 0, run = 0;
        float seconds = 0, coins = 0, health = 0, runHealth = 0;
        std::map<std::string, int> killers;
        for (int seed = 1; seed <= seeds; ++seed) {
            const Outcome outcome = Try(level, seed, Style::Fair);
            EXPECT_FALSE(outcome.stuck)
                << level << " with seed " << seed << " at " << stuckAt_.x << " " << stuckAt_.z;
            seconds += outcome.seconds;
            if (outcome.won) {
                ++won;
                coins += outcome.coins;
                health += outcome.health;
            } else {
                ++killers[outcome.stuck ? "stuck" : outcome.killer];
            }
            const Outcome rushed = Try(level, seed, Style::Runs);
            run += rushed.won;
            if (rushed.won) runHealth += rushed.health;
        }
        if (seeds >= kEnoughToJudge) EXPECT_GE(won * 2, seeds) << level << " is too hard";
        std::string deaths;
        for (const auto& [killer, count] : killers) deaths += killer + " " + std::to_string(count) + "  ";
        const float wins = std::max(1, won);
        std::printf("%-16s %4d%% %8.0f %6.0f %6.0f%% %4d%% %3.0f%%  %s\n", level.c_str(), won * 100 / seeds,
                    seconds / seeds, coins / wins, 100 * health / wins, run * 100 / seeds,
                    100 * runHealth / std::max(1, run), deaths.c_str());
        std::fflush(stdout);
    }
}

// From a new save, with the health that each level leaves him, and without buying anything.
TEST_F(FairPlay, ANewcomerGetsFromContractToContract) {
    const int minutes = Number("FAIR_MINUTES", 6);
    const bool runs = Number("FAIR_RUNS", 0) != 0;  // and looks at nobody
    const int first = Number("FAIR_FIRST", 1);
    for (int seed = first; seed < first + Number("FAIR_SEEDS", 1); ++seed) {
        Random::Seed(static_cast<uint64_t>(seed));
        Start();
        FairPlayer player(static_cast<uint64_t>(seed));
        int deaths = 0;
        bool dead = false;
        Vec3 goal{0};
        std::map<std::string, int> deathsIn;
        for (int tick = 0; tick < 90 * 60 * minutes; ++tick) {
            Game().Tick();
            if (tick % 10 == 0) TapTheWayOn();
            if (!InLevel() || !Character::instance || !PlayerStatsHandler::instance) {
                LetGo();
                continue;
            }
            const bool isDead = PlayerStatsHandler::instance->Dead();
            if (isDead && !dead) ++deaths, ++deathsIn[Level()];
            dead = isDead;
            if (dead || PassMenuAndShop() || TypeCode()) continue;
            if (tick % 9 == 0) goal = Goal();
            const std::optional<Vec3> way = runs ? RunTo(goal) : player.Play(goal);
            if (way || !Playing()) {
                Steer(way.value_or(kForward));
            } else {
                LetGo();
            }
        }
        const int contracts = CoreLoopFlowState::instance->CurrentPackIndex.Value();
        std::printf("seed %d: %d contracts and %d deaths in %d minutes;", seed, contracts, deaths, minutes);
        for (const auto& [level, count] : deathsIn) std::printf(" %s %d", level.c_str(), count);
        std::printf(" now in %s\n", Level().c_str());
        EXPECT_GE(contracts, 1);
        End();
    }
}

}  // namespace
}  // namespace game
