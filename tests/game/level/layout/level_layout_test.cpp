#include "game/level/layout/level_layout.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

using namespace game;

TEST(LevelLayout, PlanIsSeenFromAboveAndSignsPlaceThings) {
    const LevelLayout layout = LevelLayout::Parse(R"({
        "title": "Hall", "legend": { "P": "hero" },
        "plan": [ "####", "#.%#", "#P.#", "####" ],
        "things": [ { "thing": "guard", "at": [2.5, 1.5], "turn": 90, "way": [[1, 2], [2, 2]], "speed": 3 } ] })",
                                                  "hall.json");
    EXPECT_EQ(layout.width, 4);
    EXPECT_EQ(layout.At(2, 2), Tile::Glass);
    EXPECT_TRUE(layout.Walkable(1, 1));
    ASSERT_EQ(layout.things.size(), 2u);
    EXPECT_EQ(layout.things[0].thing, "hero");
    EXPECT_EQ(layout.things[0].pose.position, Vec3(1.5f, 0, 1.5f));
    const ThingSettings& guard = layout.things[1].settings;
    EXPECT_EQ(guard.Points("way").at(1), Vec3(2, 0, 2));
    EXPECT_EQ(guard.Unread(), std::vector<std::string>{"speed"});
    EXPECT_EQ(guard.Number("speed", 1), 3);
}

TEST(LevelLayout, ALegendGivesSettingsAndThingsStandOnWhatIsAroundThem) {
    const LevelLayout layout = LevelLayout::Parse(R"({
        "legend": { "s": { "thing": "shelf", "turn": 180, "shift": [0, 0.25], "books": 3 }, "c": "crate" },
        "plan": [ "#s.,c,c.#" ] })",
                                                  "hall.json");
    ASSERT_EQ(layout.things.size(), 3u);
    const PlacedThing& shelf = layout.things[0];
    EXPECT_EQ(shelf.thing, "shelf");
    EXPECT_EQ(shelf.pose.position, Vec3(1.5f, 0, 0.75f));
    EXPECT_NEAR(ToEuler(shelf.pose.rotation).y, 180, 1e-3f);
    EXPECT_EQ(shelf.settings.Integer("books", 0), 3);
    EXPECT_EQ(layout.At(1, 0), Tile::Floor);
    EXPECT_EQ(layout.At(4, 0), Tile::Carpet);
    EXPECT_EQ(layout.At(6, 0), Tile::Floor) << "only between two pieces of carpet";
}

TEST(LevelLayout, ErrorsNameFilePlaceAndWhatWasExpected) {
    const struct {
        const char* text;
        const char* message;
    } cases[] = {
        {"{\n\"plan\": [ \"#\",\n}", "a.json: line 3: syntax error"},
        {"{\n\"plan\": [1e999]}", "a.json: line 2: expected a smaller number than 1e999"},
        {R"({"title": "x"})", "a.json: plan: expected a list of rows"},
        {R"({"plan": ["#?#"]})", "a.json: plan, row 1, sign 2 '?': expected a sign that the legend names"},
        {R"({"plan": ["#"], "things": [{"thing": "crate"}]})",
         "a.json: things[0].at: expected a point [x, z] in metres"},
        {R"({"plan": ["#"], "legend": {"#": "crate"}})",
         "a.json: legend \"#\": expected one free sign and the name of a thing"},
        {R"({"plan": ["#"], "legend": {"c": {"turn": 90}}})",
         "a.json: legend \"c\": expected { \"thing\": \"name\", \"shift\": [x, z] }"},
    };
    for (const auto& [text, message] : cases) {
        try {
            LevelLayout::Parse(text, "a.json");
            ADD_FAILURE() << "accepted: " << text;
        } catch (const DataError& error) {
            EXPECT_TRUE(std::string_view(error.what()).starts_with(message)) << error.what();
        }
    }
    EXPECT_THROW(LevelLayout::Parse(std::string(50'000, '['), "a.json"), DataError);
    const ThingSettings settings("a.json: things[2] (door)", {{"speed", "fast"}});
    EXPECT_THROW(settings.Number("speed", 1), DataError);
}

TEST(LevelLayout, EverySecondGuardOfAKindAndTheBossCanBeRelieved) {
    LevelLayout layout = LevelLayout::Parse(R"({
        "legend": { "g": "enemy", "s": { "thing": "enemy", "kind": "enemy_sniper" }, "b": "boss",
                    "c": { "thing": "boss", "kind": "boss_ice" } },
        "plan": [ "#gsgbgc#" ] })",
                                            "hall.json");
    layout.RelieveGuards({{"enemy_johnny", "enemy_diver"}, {"boss_ice", "boss_ak"}});
    std::vector<std::string> kinds;
    for (const PlacedThing& placed : layout.things) kinds.push_back(placed.settings.Text("kind", "as ever"));
    EXPECT_EQ(kinds, (std::vector<std::string>{"enemy_diver", "enemy_sniper", "as ever", "as ever",
                                               "enemy_diver", "boss_ak"}));
}
