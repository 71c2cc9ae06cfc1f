#include "app/run_options.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>
#include <map>

#include "engine/core/error.h"
#include "support/temporary_folder.h"

using game::RunOptions;

TEST(RunOptions, ReadsEachOption) {
    const RunOptions options =
        RunOptions::Parse({"--level", "room", "--ticks", "90", "--input", "in.txt", "--picture", "out.png",
                           "--data", "d", "--seed", "7", "--date", "2031-02-03T04:05", "--size", "300x700"});
    EXPECT_EQ(options.level, "room");
    EXPECT_EQ(options.ticks, 90);
    EXPECT_EQ(options.picture, "out.png");
    EXPECT_EQ(options.seed, 7u);
    EXPECT_EQ(options.width, 300);
    EXPECT_EQ(options.height, 700);
    EXPECT_EQ(options.date,
              std::chrono::sys_days(std::chrono::year(2031) / 2 / 3) + std::chrono::minutes(245));
    EXPECT_TRUE(options.WithoutWindow());
    EXPECT_FALSE(RunOptions::Parse({"--level", "room"}).WithoutWindow());
}

TEST(RunOptions, SaysWhatIsWrong) {
    const std::pair<std::vector<std::string>, const char*> cases[] = {
        {{"--ticks", "many"}, "--ticks expects a whole number, not 'many'"},
        {{"--ticks", "-1"}, "--ticks expects a whole number, not '-1'"},
        {{"--level"}, "--level expects a value"},
        {{"--data", ""}, "--data expects a folder, not ''"},
        {{"--date", "2031-02-30"},
         "--date expects a date like 2030-01-31 or 2030-01-31T18:30, not '2031-02-30'"},
        {{"--date", "2031-02-03T4"},
         "--date expects a date like 2030-01-31 or 2030-01-31T18:30, not '2031-02-03T4'"},
        {{"--size", "300x700px"}, "--size expects one like 540x1260, not '300x700px'"},
        {{"--levle", "x"}, "unknown option '--levle'"},
    };
    for (const auto& [arguments, message] : cases) {
        try {
            RunOptions::Parse(arguments);
            ADD_FAILURE() << arguments.front();
        } catch (const engine::Error& error) {
            EXPECT_STREQ(error.what(), message);
        }
    }
}

TEST(RunOptions, WhatIsPlayedUnseenLeavesThePlayersFilesAlone) {
    const auto own = RunOptions::Parse({}).data;
    EXPECT_NE(RunOptions::Parse({"--ticks", "9"}).data, own);
    EXPECT_EQ(RunOptions::Parse({"--level", "room"}).data, own);
    EXPECT_EQ(RunOptions::Parse({"--ticks", "9", "--data", "d"}).data, "d");
}

TEST(RunOptions, ThePlayersFilesStayInOnePlaceWithoutAnEnvironment) {
    std::map<std::string, std::string> before;
    for (const char* name : {"XDG_DATA_HOME", "HOME"}) {
        if (const char* set = std::getenv(name)) before[name] = set;
        unsetenv(name);
    }
    const std::filesystem::path folder = RunOptions::Parse({}).data;
    EXPECT_TRUE(folder.is_absolute()) << folder;
    EXPECT_EQ(folder.filename(), "sneak-out");

    const std::filesystem::path here = std::filesystem::current_path();
    const TemporaryFolder earlier;
    std::filesystem::create_directory(earlier / "player");
    std::ofstream(earlier / "player/saves.db") << "a game that was begun long ago";
    std::filesystem::current_path(earlier.Path());
    EXPECT_EQ(RunOptions::Parse({}).data, "player");
    std::filesystem::current_path(here);
    for (const auto& [name, value] : before) setenv(name.c_str(), value.c_str(), 1);
}
