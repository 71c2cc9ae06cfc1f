#include "app/game_run.h"

#include <fstream>

#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/store/key_value_store.h"
#include "game/base/device_random.h"
#include "support/temporary_folder.h"
#include "support/world_test.h"

using namespace game;

namespace {
class GameRunTest : public LoggedTest {
protected:
    ~GameRunTest() override { SetPlayerFolder({}); }

    std::string Write(const std::string& name, const std::string& text) {
        std::ofstream(folder_ / name) << text;
        return folder_ / name;
    }
    RunOptions Options(std::string level = "room") {
        RunOptions options;
        options.level = std::move(level);
        options.ticks = 10;
        options.data = folder_ / "player";
        return options;
    }

    TemporaryFolder folder_;
};
}  // namespace

TEST_F(GameRunTest, PlaysItsTicksAndKeepsThePlayersFiles) {
    EXPECT_EQ(RunGame(Options()), 0);
    EXPECT_TRUE(std::filesystem::exists(folder_ / "player/saves.db"));
}

TEST_F(GameRunTest, WhatIsBrokenIsToldOnceWithItsPlaceAndTheRunFails) {
    ExpectErrors();
    const std::string aFile = Write("a file", "");
    // A level's name is a path from the folder of the levels.
    const std::string outside = std::filesystem::relative(folder_.Path(), ContentFile("levels"));
    Write("torn.json", "{\n\"plan\": [ \"#.\",\n");
    Write("odd.json", R"({"plan": ["##"], "things": [{"thing": "unicorn", "at": [1, 1]}]})");
    Write("tall.json", R"({"plan": ["##"], "things": [{"thing": "entrance", "at": [1, 1]},
                                                       {"thing": "enemy", "kind": "giraffe", "at": [1, 1]}]})");

    RunOptions badInput = Options(), noInput = Options(), badPicture = Options(), badFolder = Options();
    badInput.input = Write("steps", "5 press 0.5 0.5\n10 jump\n");
    noInput.input = folder_ / "none";
    badPicture.picture = folder_ / "none/picture.png";
    badFolder.data = aFile;
    const std::pair<RunOptions, std::string> cases[] = {
        {Options("nowhere"), "levels/nowhere.json: the file: expected a level of this name"},
        {Options(outside + "/torn"), "torn.json: line 3: syntax error"},
        {Options(outside + "/odd"), "odd.json: things[0]"},
        {Options(outside + "/tall"), "tall.json: things[1] (enemy): kind"},
        {badInput, "steps: line 2: expected press, move, release or key, not 'jump'"},
        {noInput, "none: input file: cannot be read"},
        {badPicture, "none/picture.png: the picture cannot be written"},
        {badFolder, "a file"},
    };
    for (const auto& [options, message] : cases) {
        Log::ForgetErrors();
        EXPECT_EQ(RunGame(options), 1) << message;
        ASSERT_EQ(Log::ErrorCount(), 1) << message;
        EXPECT_NE(Log::Errors().front().find(message), std::string::npos) << Log::Errors().front();
    }
}

TEST_F(GameRunTest, ALevelThatCannotBeReadEndsTheGame) {
    ExpectErrors();
    RunOptions endless = Options("nowhere");
    endless.ticks = 1'000'000;
    EXPECT_EQ(RunGame(endless), 1);
    EXPECT_LT(Time::Tick(), 100);
}

TEST_F(GameRunTest, LookingAtALevelLeavesThePlayerWhereHeIs) {
    const std::filesystem::path file = folder_ / "player/saves.db";
    {
        KeyValueStore store(file);
        store.Set("G_Current_Level", 2);
        store.Flush();
    }
    RunOptions options = Options("board_room_2");
    options.ticks = 300;
    EXPECT_EQ(RunGame(options), 0);
    const KeyValueStore store(file);
    EXPECT_EQ(store.Get("G_Current_Level", -1), 2);
    EXPECT_EQ(store.Get("G_Current_Pack", 0), 0);
    EXPECT_GT(store.Count(), 5) << "the rest is saved as always";
}

TEST_F(GameRunTest, WithoutAWindowDayAndDeviceAreTheSameEverywhere) {
    const auto play = [&](const std::string& player, std::optional<Moment> date = {}) {
        RunOptions options = Options("board_room_2");
        options.ticks = 300;
        options.data = folder_ / player;
        options.date = date;
        EXPECT_EQ(RunGame(options), 0);
        std::ifstream reported(options.data / "analytics.log");
        return std::string(std::istreambuf_iterator(reported), {});
    };
    const std::string first = play("first");
    EXPECT_NE(first.find("\"time\":"), std::string::npos);
    EXPECT_EQ(play("second"), first);
    EXPECT_NE(play("another day", std::chrono::sys_days(std::chrono::year(2031) / 2 / 3)), first);

    DeviceRandom::UseForNewGames(1);
    KeyValueStore::Shared().Close();
    EXPECT_EQ(DeviceRandom::Seed(), 1);
    DeviceRandom::UseForNewGames({});
    KeyValueStore::Shared().Close();
}
