#include "game/core/config/remote_config.h"
#include "game/core/play/gameplay.h"
#include "game/core/save/states_hero.h"
#include "game/enemies/tuning/adaptive_difficulty_calculator.h"
#include "support/hero_test.h"

using namespace game;

namespace {

class AdaptiveDifficulty : public HeroTest {
protected:
    AdaptiveDifficulty() { RemoteConfigInitter::AdaptiveAvgPerLevel = 2; }
    ~AdaptiveDifficulty() override { RemoteConfigInitter::AdaptiveAvgPerLevel = 2; }

    AdaptiveDifficultyCalculator& Add(int saved, int level = 20) {
        State().Difficulty.SetValue(saved);
        AdaptiveDifficultyCalculator& made =
            Create("difficulty")
                .AddComponent<AdaptiveDifficultyCalculator>([&](AdaptiveDifficultyCalculator& difficulty) {
                    difficulty.levelNumber = [level] { return level; };
                    difficulty.highestHeroLevel = [this] { return heroLevel; };
                });
        world.Tick();
        return made;
    }
    // Plays a level that the hero begins with one part of his full health and ends with another.
    void PlayLevel(float from, float to) {
        SetHealth(from);
        Gameplay::EventStarted();
        SetHealth(to);
        Gameplay::EventFinished();
    }
    void SetHealth(float part) { Stats().AddHealthArmor(Stats().HealthMax() * part - Stats().Health(), 0); }
    static AdaptiveDifficultyState& State() { return *AdaptiveDifficultyState::instance; }

    int heroLevel = 7;
};

}  // namespace

TEST_F(AdaptiveDifficulty, FollowsTheAverageLossOfACycle) {
    const struct {
        float first, second;  // parts of the hero's health that two levels cost
        int before, after;
    } cases[] = {
        {0.05f, 0.4f, 3, 4},                                    // too easy
        {0.4f, 0.6f, 3, 3},                                     // as it should be
        {0.8f, 0.6f, 3, 2},  {0.8f, 0.6f, 0, 0}, {0, 0, 8, 8},  // the heroes are too weak for more
    };
    for (const auto& [first, second, before, after] : cases) {
        AdaptiveDifficultyCalculator& difficulty = Add(before);
        PlayLevel(1, 1 - first);
        EXPECT_EQ(State().Difficulty.Value(), before) << "in the middle of the cycle";
        PlayLevel(1, 1 - second);
        EXPECT_EQ(State().Difficulty.Value(), after) << first << " and " << second;
        Destroy(difficulty.Object());
        world.Tick();
    }
}

TEST_F(AdaptiveDifficulty, FallsWithALostLevelAndRestsBeforeItsFirstOne) {
    AdaptiveDifficultyCalculator& difficulty = Add(1);
    difficulty.diffLossDeath = 2;
    difficulty.OnLevelFailed();
    EXPECT_EQ(State().Difficulty.Value(), 0);

    Add(5, RemoteConfigInitter::AdaptiveStartLevel - 1).OnLevelFailed();
    EXPECT_EQ(State().Difficulty.Value(), 5);
}

TEST_F(AdaptiveDifficulty, StaysAsItIsAfterLevelsThatDoNotCount) {
    struct Situation {
        const char* what;
        int level, start;  // `start` is the first level that counts; -1: none does
        bool inMissions, ordinary, counts;
    };
    const Situation situations[] = {
        {"the first one that counts", 10, 10, false, true, true},
        {"one before it", 9, 10, false, true, false},
        {"switched off from afar", 99, -1, false, true, false},
        {"a mission is as hard as it says", 20, 10, true, true, false},
        {"a shop", 20, 10, false, false, false},
    };
    RemoteConfigInitter::AdaptiveAvgPerLevel = 1;
    const int usualStart = RemoteConfigInitter::AdaptiveStartLevel;
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        RemoteConfigInitter::AdaptiveStartLevel = situation.start;
        State().Difficulty.SetValue(5);
        AdaptiveDifficultyCalculator& difficulty =
            Create("difficulty").AddComponent<AdaptiveDifficultyCalculator>([&](auto& made) {
                made.levelNumber = [&] { return situation.level; };
                made.inMissions = [&] { return situation.inMissions; };
                made.missionDifficulty = [] { return 7; };
                made.countsToAverage = [&] { return situation.ordinary; };
                made.highestHeroLevel = [] { return 9; };
            });
        world.Tick();
        EXPECT_EQ(difficulty.Difficulty(), situation.inMissions ? 7 : 5);
        PlayLevel(1, 1);
        EXPECT_EQ(State().Difficulty.Value(), situation.counts ? 6 : 5);
        Destroy(difficulty.Object());
        world.Tick();
    }
    RemoteConfigInitter::AdaptiveStartLevel = usualStart;
}

TEST_F(AdaptiveDifficulty, ALevelThatIsLostEndsTheCycleAndTheNextBeginsAnew) {
    AdaptiveDifficultyCalculator& difficulty = Add(5);
    PlayLevel(1, 1);
    difficulty.OnLevelFailed();
    const int lowered = State().Difficulty.Value();
    EXPECT_LT(lowered, 5);
    PlayLevel(1, 1);
    EXPECT_EQ(State().Difficulty.Value(), lowered) << "the level before the lost one counts still";
    PlayLevel(1, 1);
    EXPECT_GT(State().Difficulty.Value(), lowered);
}

TEST_F(AdaptiveDifficulty, BadNumbersFromOutsideDoNoHarm) {
    RemoteConfigInitter::AdaptiveAvgPerLevel = 0;
    EXPECT_EQ(Add(99).Difficulty(), AdaptiveDifficultyCalculator::kHighest);
    EXPECT_EQ(Add(-1).Difficulty(), 0);
    PlayLevel(1, 0.7f);
    EXPECT_EQ(State().LevelCycle.Value(), 0);
}
