#include "engine/data/record.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/sound/sound_patch.h"

using namespace engine;
using testing::ElementsAre;

namespace {
enum class Metal { Tin = 0, Gold = 7 };

struct Coin {
    Metal metal = Metal::Tin;
    int worth = 1;

    template <typename Visit>
    void Fields(Visit&& field) {
        field("metal", metal);
        field("worth", worth);
    }
};

struct Purse {
    std::string _owner = "nobody";
    float weight = 0.5f;
    bool open = false;
    std::vector<Coin> coins;
    std::array<int, 2> pockets{3, 4};
    std::map<std::string, Coin> named;
    std::set<std::string> marks;

    template <typename Visit>
    void Fields(Visit&& field) {
        field("_owner", _owner);
        field("weight", weight);
        field("open", open);
        field("coins", coins);
        field("pockets", pockets);
        field("named", named);
        field("marks", marks);
    }
};

std::string ErrorOf(const std::string& text) {
    try {
        ReadRecord<Purse>(text, "purse.json");
    } catch (const DataError& error) {
        return error.what();
    }
    return "no error";
}
}  // namespace

TEST(Record, WhatIsWrittenIsReadAgain) {
    Purse purse;
    purse._owner = "Ann \"the hand\"\n";
    purse.weight = 1.25f;
    purse.open = true;
    purse.coins = {{Metal::Gold, 100}, {}};
    purse.named["lucky"] = {Metal::Gold, -5};
    purse.marks = {"a", "b"};
    const std::string text = WriteRecord(purse);
    EXPECT_EQ(WriteRecord(ReadRecord<Purse>(text, "purse.json")), text);
    EXPECT_NE(text.find(R"("coins":[{"metal":7,"worth":100},{"metal":0,"worth":1}])"), std::string::npos)
        << text;
}

TEST(Record, UnknownMembersAreIgnoredAndMissingOnesKeepTheirDefaults) {
    const Purse purse = ReadRecord<Purse>(
        R"({"colour": "red", "coins": [{"metal": "Gold", "Worth": 9}], "pockets": [8], "weight": null})",
        "purse.json");
    EXPECT_EQ(purse._owner, "nobody");
    EXPECT_EQ(purse.weight, 0.5f);
    ASSERT_EQ(purse.coins.size(), 1u);
    EXPECT_EQ(purse.coins[0].metal, Metal::Gold);
    EXPECT_EQ(purse.coins[0].worth, 1);
    EXPECT_THAT(purse.pockets, ElementsAre(8, 4));
}

TEST(Record, InTheGamesOwnFilesUnknownMembersAreReported) {
    Log::SetQuiet(true);
    const auto purse = ReadOwnRecord<Purse>(
        R"({"weight": 2, "opne": true, "coins": [{"wroth": 9}], "named": {"lucky": {"worth": 3}}})",
        "purse.json");
    // A glide, such as this pitch, may be a list and is read by code of its own: it must not be reported.
    ReadOwnRecord<SoundLayer>(R"({"pitch": ["A4", 220], "cutof": 300})", "layer.json");
    Log::SetQuiet(false);
    EXPECT_EQ(purse.weight, 2);
    EXPECT_THAT(Log::Errors(), ElementsAre("purse.json: coins[0].wroth: expected the name of a setting",
                                           "purse.json: opne: expected the name of a setting",
                                           "layer.json: cutof: expected the name of a setting"));
    Log::ForgetErrors();
}

TEST(Record, AnErrorNamesFilePlaceAndWhatWasExpected) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"weight": "much"})", "purse.json: weight: expected a number"},
        {R"({"coins": [{}, {"worth": 1.5}]})", "purse.json: coins[1].worth: expected a whole number"},
        {R"({"coins": [{"worth": 3000000000}]})",
         "purse.json: coins[0].worth: expected a number from -2147483648 to 2147483647"},
        {R"({"named": {"x": {"metal": 3}}})", "purse.json: named.x.metal: expected one of Tin, Gold"},
        {R"({"coins": {}})", "purse.json: coins: expected a list"},
        {R"([])", "purse.json: the whole document: expected an object"},
    };
    for (const auto& [text, message] : cases) EXPECT_EQ(ErrorOf(text), message);
    EXPECT_THAT(ErrorOf("{\n\"open\": tru\n}"), testing::StartsWith("purse.json: line 2: "));
    EXPECT_THAT(ErrorOf(""), testing::StartsWith("purse.json: line 1: "));
}

TEST(RecordTest, WhatIsTooLargeOrTooDeepIsToldWithItsPlace) {
    const std::pair<std::string, std::string> cases[] = {
        {"{\n\"a\": 1e999}", "x.json: line 2: expected a smaller number than 1e999"},
        {"{\"a\":\n" + std::string(100000, '[') + std::string(100000, ']') + "}",
         "x.json: line 2: expected at most 100 lists inside each other"},
    };
    for (const auto& [text, message] : cases) {
        try {
            ParseJson(text, "x.json");
            ADD_FAILURE() << message;
        } catch (const DataError& error) {
            EXPECT_EQ(error.what(), message);
        }
    }
    EXPECT_NO_THROW(ParseJson("{ /* [[ */ \"[[{\\\"\": [1, // {{\n 2]}", "x.json"));
}
