#pragma once
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdio>
#include <source_location>
#include <vector>

#include "engine/core/log.h"
#include "engine/input/input.h"
#include "engine/scene/world.h"

// The fixtures that several folders use stand here in support/. Each stands on the one that it is indented
// under; take the lowest that has what the test needs, as every step down costs time.
//
//     LoggedTest              fails when an error is logged
//         WorldTest           an empty scene
//             CanvasTest      a screen and a finger
//                 UiTest      in the game of a new player
//                 HudTest     under the HUD of a level
//             SavedGameTest   the state of a new player
//                 EconomyTest prices and rewards
//                 MenuTest    every window, over a level in which nothing happens
//                 HeroTest    a hero on a floor, who can be steered
//                     GuardedFloor                and enemies
//                         FightTest               who can't hurt him
//                         FurnishedFloor          and whatever a level file can place
//                     ArmedHeroTest, ThrowerTest  and weapons, or projectiles alone
//                     ShopFloor                   and a shop
//         PlayedGame          the whole game, steered by touches
//             FairGame        by somebody who sees no more than the screen shows
//             BegunContract   by somebody who has come as far as the live events
//                 TowerTest   into the tower

// An error in the log fails the test, unless the test has said with ExpectErrors that some will come. Each
// failure tells where the game stood.
class LoggedTest : public testing::Test {
protected:
    LoggedTest() {
        engine::Log::ForgetErrors();
        testing::UnitTest::GetInstance()->listeners().Append(&failures_);
    }
    ~LoggedTest() override {
        engine::Log::SetQuiet(false);
        if (errorsExpected_) {
            EXPECT_GT(engine::Log::ErrorCount(), 0) << "the expected errors did not come";
        } else {
            EXPECT_EQ(engine::Log::ErrorCount(), 0) << engine::Log::Errors().front();
        }
        engine::Log::ForgetErrors();
        testing::UnitTest::GetInstance()->listeners().Release(&failures_);
    }

    void ExpectErrors() {
        errorsExpected_ = true;
        engine::Log::SetQuiet(true);
    }
    // Prints where the game stands: the time, the level, the hero's place.
    virtual void TellWhere() {}
    static int InTicks(float seconds) {
        return static_cast<int>(seconds * engine::Time::kTicksPerSecond + 0.5f);
    }

private:
    struct FailureListener : testing::EmptyTestEventListener {
        explicit FailureListener(LoggedTest& test) : test(test) {}
        void OnTestPartResult(const testing::TestPartResult& result) override {
            if (result.failed()) test.TellWhere();
        }
        LoggedTest& test;
    };

    bool errorsExpected_ = false;
    FailureListener failures_{*this};
};

// Strikes a key of the keyboard in the world that runs.
inline void TapKey(const std::string& key) {
    engine::Input::PressKey(key);
    engine::World::Current().Tick();
    engine::Input::ReleaseKey(key);
    engine::World::Current().Tick();
}

// A fresh world for each test, with an empty scene to build in.
class WorldTest : public LoggedTest {
protected:
    engine::SceneObject& Create(const std::string& name = "object") {
        return world.ActiveScene().Create(name);
    }
    // The game advances by less than `seconds` where it is slowed down.
    void Pass(float seconds) { world.Tick(InTicks(seconds)); }
    // Lets time pass until the condition holds; false when it never did.
    template <typename Condition>
    bool PassUntil(Condition condition, float seconds = 30) {
        for (int ticks = InTicks(seconds); ticks > 0 && !condition(); --ticks) world.Tick();
        return condition();
    }
    void TellWhere() override { std::printf("  after %.2f s\n", engine::Time::Now()); }

    // One row of a table: a failure tells its words, and whatever the test has put into the scene for it is
    // gone at its end.
    class TableRow {
    public:
        explicit TableRow(const std::string& words, std::source_location at = std::source_location::current())
            : trace_(at.file_name(), static_cast<int>(at.line()), words) {
            for (engine::SceneObject* object : Scene().Roots()) before_.emplace_back(object);
        }
        ~TableRow() {
            for (engine::SceneObject* object : Scene().Roots())
                if (std::ranges::find(before_, object) == before_.end()) engine::Destroy(*object);
            // The row's variables are gone already, but callbacks may refer to them: no time passes here.
            const float pace = engine::Time::Scale();
            engine::Time::SetScale(0);
            engine::World::Current().Tick();
            engine::Time::SetScale(pace);
        }
        TableRow(const TableRow&) = delete;
        TableRow& operator=(const TableRow&) = delete;

    private:
        static engine::Scene& Scene() { return engine::World::Current().ActiveScene(); }

        testing::ScopedTrace trace_;
        std::vector<engine::Ref<engine::SceneObject>> before_;
    };

    engine::World world;
};
