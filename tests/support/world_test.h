#pragma once
#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/scene/world.h"

// An error in the log fails the test, unless it said with ExpectErrors that some will come.
class LoggedTest : public testing::Test {
protected:
    LoggedTest() { engine::Log::ForgetErrors(); }
    ~LoggedTest() override {
        engine::Log::SetQuiet(false);
        if (errorsExpected_) {
            EXPECT_GT(engine::Log::ErrorCount(), 0) << "the expected errors did not come";
        } else {
            EXPECT_EQ(engine::Log::ErrorCount(), 0) << engine::Log::Errors().front();
        }
        engine::Log::ForgetErrors();
    }

    void ExpectErrors() {
        errorsExpected_ = true;
        engine::Log::SetQuiet(true);
    }

private:
    bool errorsExpected_ = false;
};

// A fresh world for each test, with an empty scene to build in.
class WorldTest : public LoggedTest {
protected:
    engine::SceneObject& Create(const std::string& name = "object") {
        return world.ActiveScene().Create(name);
    }
    // Lets scaled game time pass.
    void Pass(float seconds) { world.Tick(static_cast<int>(seconds * engine::Time::kTicksPerSecond + 0.5f)); }

    engine::World world;
};
