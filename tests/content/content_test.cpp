#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "content/pack_check.h"
#include "engine/data/record.h"
#include "engine/scene/world.h"
#include "game/level/layout/thing_catalogue.h"
#include "support/level_check.h"
#include "templates/boot/things.h"
#include "templates/level_shop/level_shop.h"
#include "templates/ui/icons/game_icons.h"

using namespace game;
using testing::HasSubstr;

namespace {

const char* const kSoundLevel = R"({
  "title": "Sound",
  "legend": { "s": { "thing": "shelf", "turn": 180, "shift": [0, 0.25] }, "k": "key" },
  "plan": [ "##########",
            "####  ####",
            "####  ####",
            "#s.......#",
            "#........#",
            "#........#",
            "####..####",
            "#........#",
            "#..k.....#",
            "#........#",
            "#........#",
            "#........#",
            "#........#",
            "#........#",
            "#........#",
            "#........#",
            "#~~......#",
            "####  ####",
            "####  ####",
            "##########" ],
  "things": [
    { "thing": "entrance", "at": [5, 2] },
    { "thing": "exit", "at": [5, 17] },
    { "thing": "door", "at": [5, 13.5], "lock": "key" },
    { "thing": "enemy", "at": [2.5, 5.5], "way": [[2.5, 5.5], [7.5, 5.5]] },
    { "thing": "laser", "at": [4.1, 13.5], "way": [[4.1, 13.5], [5.9, 13.5]], "circuit": "blue" },
    { "thing": "button", "at": [8, 7.5], "circuit": "blue" } ] })";

class Content : public testing::Test {
protected:
    Content() {
        AddAllThings(ThingCatalogue::Shared());
        RegisterGameIcons();
    }
};

}  // namespace

TEST_F(Content, EveryLevelOfEveryPackCanBePlayed) {
    const std::filesystem::path folder = PROJECT_FOLDER "/content/levels";
    std::set<std::string> levels;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
        if (file.path().extension() == ".json")
            levels.insert(file.path().lexically_relative(folder).replace_extension().string());
    for (const std::string& level : levels) {
        const LevelLayout layout = LevelLayout::Load(level);
        if (!layout.Has("exit")) continue;  // a place to try things out, or a mech's level
        World world;
        EXPECT_THAT(FaultsOf(layout), testing::IsEmpty());
    }
}

TEST_F(Content, ThePacksKeepTheRulesOfTheRoad) {
    EXPECT_THAT(FaultsOf(CoreLoopPack::Shared()), testing::IsEmpty());
}

TEST_F(Content, TheSecondLapIsAnotherGame) {
    const CoreLoopPack& road = CoreLoopPack::Shared();
    const int begins = CoreLoopPack::GetTotalPacksCount(road.tutorLocationPacks) + road.cycleOffset;
    EXPECT_EQ(begins, kSecondLap) << "its shops open with it";
    const auto scenes = [&](int contract) {
        std::set<std::string> names;
        for (const LevelInfo& level : road.GetLevelPack(contract).levelsQueue)
            names.insert(level.scene.scenePath);
        return names;
    };
    for (int contract = 1; contract < begins; ++contract) {
        EXPECT_FALSE(road.GetLevelPack(begins + contract - 1).relief.empty()) << contract;
        EXPECT_NE(scenes(begins + contract - 1), scenes(contract)) << contract;
    }
}

TEST_F(Content, ALevelCheckNamesFilePlaceAndWhatWasExpected) {
    {
        World world;
        ASSERT_THAT(FaultsOf(LevelLayout::Parse(kSoundLevel, "a.json")), testing::IsEmpty());
    }
    const struct {
        const char* part;
        const char* instead;
        const char* fault;
    } cases[] = {
        {R"({ "thing": "exit", "at": [5, 17] },)", "", "a.json: things: expected one exit, not 0"},
        {R"("title")", R"("mdoe": "Hostages", "title")", "a.json: expected no setting 'mdoe'"},
        {R"("at": [5, 2])", R"("at": [5, 3])",
         "row 17, sign 5: expected a blank for the cabin of the entrance"},
        {R"("#........#",
            "####..####")",
         R"("#........#",
            "##########")",
         "a.json: plan: expected a way from the entrance to the exit"},
        {R"("#~~......#")", R"("#~~..... ")",
         "row 17, sign 8: expected a wall between the floor and the outside"},
        {R"("k": "key")", R"("k": "kex")", "sign 4 'k' (kex): thing: expected a known thing, not 'kex'"},
        {R"("k": "key")", R"("k": "chair")", "things[2] (door): expected a key in the level"},
        {R"("#..k.....#")", R"("#..#.....#")", "things[2] (door): expected a key in the level"},
        {R"("lock": "key")", R"("lock": "magic")", "things[2] (door): lock: expected key or power"},
        {R"("lock": "key")", R"("lock": "key", "colour": 1)",
         "things[2] (door): expected no setting 'colour'"},
        {R"("lock": "key")", R"("lock": "key", "width": 4)",
         "things[2] (door): expected a doorway as wide as the door"},
        {R"("lock": "key")", R"("lock": "key", "width": 1)", "things[2] (door): expected walls at both ends"},
        {R"("####..####")", R"("#%##..####")",
         "things[2] (door): expected no way past it through a window or by a leap"},
        {R"([7.5, 5.5]])", R"([7.5, 16.5]])",
         "things[3] (enemy).way[1]: expected a point to which one can walk"},
        {R"([7.5, 5.5]])", R"([1.5, 3.5]])", "things[3] (enemy).way[1]: expected a point on floor"},
        {R"("at": [5, 17] },)", R"("at": [5, 17] }, { "thing": "enemy", "at": [6, 6] },)",
         "(enemy).at: expected a place beside a.json"},
        {R"("at": [5, 17] },)", R"("at": [5, 17] }, { "thing": "enemy", "at": [1.1, 12] },)",
         "(enemy).at: expected a place with room to walk"},
        {R"(#s.......#)", R"(#s...,...#)",
         "row 4, sign 6: expected a carpet that leads into the middle of the exit"},
        {R"([0, 0.25])", R"([-0.5, 0.25])", "(shelf): expected room for it: there is a wall"},
        {R"("at": [5, 17] },)",
         R"("at": [5, 17] }, { "thing": "moving_block", "at": [5, 9.5], "way": [[5, 9.5], [8, 9.5]] },)",
         "(moving_block).way: expected ends with room between it and the wall"},
        {R"("at": [5, 17] },)", R"("at": [5, 17] }, { "thing": "statue", "at": [2.5, 9] },)",
         "(statue): expected a wider gap beside it, or none"},
        {R"("at": [5, 17] },)",
         R"("at": [5, 17] }, { "thing": "coins", "at": [1.5, 16.5], "way": [[1.5, 16.8], [4.5, 16.8]] },)",
         "(coins): expected coins beside the furniture"},
        {R"("at": [5, 17] },)", R"("at": [5, 17] }, { "thing": "sofa", "at": [1.6, 9], "turn": 270 },)",
         "(sofa).turn: expected room before its front"},
        {R"("at": [5, 17] },)",
         R"("at": [5, 17] }, { "thing": "table", "at": [5, 9] }, { "thing": "chair", "at": [5, 10] },)",
         "(chair).turn: expected a chair that looks at its table"},
        {R"("at": [5, 17] },)",
         R"("at": [5, 17] }, { "thing": "desk", "at": [5, 9], "turn": 180 }, { "thing": "chair", "at": [5, 8.2] },)",
         "(chair).turn: expected a chair that looks at its table"},
        {R"("at": [5, 17] },)", R"("at": [5, 17] }, { "thing": "hatch", "at": [2.5, 11.5] },)",
         "(hatch).turn: expected room to roll out"},
        {R"([[4.1, 13.5])", R"([[4.6, 13.5])", "(laser).way: expected ends at walls"},
        {R"("#..k.....#",
            "#........#",
            "#........#")",
         R"("#..####..#",
            "#..#  #..#",
            "#..####..#")",
         "row 10, sign 5: expected floor or a wall below a cable"},
        {R"("at": [5, 17] },)",
         R"("at": [5, 17] }, { "thing": "terminal", "at": [2.5, 9.5], "note": [[2.5, 7]] },)",
         "(terminal).note: expected a place on the wall above a floor"},
        {R"("at": [5, 17] },)", R"("at": [5, 17] }, { "thing": "terminal", "at": [2.5, 9.5] },)",
         "(terminal).note: expected a place that tells the code of the keypad"},
    };
    for (const auto& [part, instead, fault] : cases) {
        std::string text = kSoundLevel;
        const size_t at = text.find(part);
        ASSERT_NE(at, std::string::npos) << part;
        text.replace(at, std::string(part).size(), instead);
        World world;
        EXPECT_THAT(FaultsOf(LevelLayout::Parse(text, "a.json")), testing::Contains(HasSubstr(fault)));
    }
}

TEST_F(Content, APackCheckFindsWhatWouldStopThePlayerLater) {
    const auto road = CoreLoopPack::Read(R"({
        "cycle": [ { "location": "office", "packs": ["a", "b"] }, { "location": "ice_base", "packs": ["b"] } ],
        "cycleOffset": 2,
        "packs": { "a": { "boss": "m", "levels": [ { "scene": "night_shift_5" }, { "scene": "night_shift_1" } ] },
                   "b": { "boss": "m", "levels": [ { "scene": "night_shift_5", "mode": "MiniBoss" } ] } },
        "bosses": { "m": { "levelNodePreview": "nobody", "cardImage": "skull" } } })",
                                         "a.json");
    const std::vector<std::string> faults = FaultsOf(*road);
    for (const char* fault : {"cycle: expected two locations or more in the part that repeats",
                              "cycle, ice_base: expected two packs or more", "packs.a.boss: expected a name",
                              "packs.a.boss: expected a known icon, not 'nobody'",
                              "packs.a, night_shift_5: expected no boss before the last level",
                              "packs.a, night_shift_1: expected one boss",
                              "packs.b, night_shift_5: expected a boss or hostages in the last level"})
        EXPECT_THAT(faults, testing::Contains(HasSubstr(fault)));
}
