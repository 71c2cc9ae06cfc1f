#include "game/enemies/tuning/google_doc_parser.h"

#include <gtest/gtest.h>

#include "game/base/game.h"
#include "game/enemies/tuning/data_provider.h"
#include "game/spare/play/adaptive_mode_links.h"

using namespace game;

namespace {

std::string Rows(const std::string& row) {
    std::string rows;
    for (int i = 0; i < GoogleDocParser::kDifficulties; ++i) rows += row + "\n";
    return rows;
}

struct Numbers : DataProvider {
    float speed = 3;
    bool brave = true;
    void Read(const TuningRow& row) override {
        row.Read("Speed", speed);
        row.Read("Brave", brave);
    }
};

}  // namespace

TEST(GoogleDocParser, FindsTheCellOfADifficulty) {
    std::string text = "notes\r\nenemy_a, Speed ,Brave\r\n";
    for (int i = 0; i < 12; ++i) text += std::to_string(i) + "," + std::to_string(i * 2) + ",true\r\n";
    GoogleDocParser parser(text);
    parser.ParseTables({"enemy_a", "enemy_b"});
    EXPECT_EQ(parser.GetValue("enemy_a", "Speed", 0), "0");
    EXPECT_EQ(parser.GetValue("enemy_a", "Speed", 11), "22");
    EXPECT_EQ(parser.GetValue("enemy_a", "Strength", 0), "");
    EXPECT_FALSE(parser.HasTable("enemy_b"));
    EXPECT_EQ(parser.GetValue("enemy_b", "Speed", 0), "");
    EXPECT_THROW(parser.GetValue("enemy_a", "Speed", 12), OutOfRangeError);
}

TEST(GoogleDocParser, ReadsLinesAsSpreadsheetsWriteThem) {
    const struct {
        const char* row;
        const char* speed;
        const char* brave;
    } cases[] = {
        {"0,\"1,5\",true", "1.5", "true"},  // a decimal comma
        {"0,2,,true", "2", nullptr},        // a gap ends the line
        {"0,2,\"true", nullptr, nullptr},   // a lost quote takes the rest with it
        {"0, 7,false", " 7", "false"},
    };
    for (const auto& [row, speed, brave] : cases) {
        SCOPED_TRACE(row);
        GoogleDocParser parser("enemy_a,Speed,Brave\n" + Rows(row));
        parser.ParseTables({"enemy_a"});
        for (const auto& [column, expected] : {std::pair("Speed", speed), std::pair("Brave", brave)}) {
            if (expected)
                EXPECT_EQ(parser.GetValue("enemy_a", column, 3), expected);
            else
                EXPECT_THROW(parser.GetValue("enemy_a", column, 3), OutOfRangeError);
        }
    }
}

TEST(GoogleDocParser, RefusesATableThatIsBroken) {
    for (const std::string& text : {"enemy_a,Speed, Speed\n" + Rows("0,1,2"),
                                    "enemy_a,Speed\n" + Rows("0,1,2"), std::string("enemy_a,Speed\n0,1\n")}) {
        GoogleDocParser parser(text);
        EXPECT_THROW(parser.ParseTables({"enemy_a"}), Error) << text;
        EXPECT_FALSE(parser.HasTable("enemy_a"));
    }
}

TEST(TuningRecord, KeepsWhatTheTextDoesNotSayAndTakesNonsenseAsNothing) {
    GoogleDocParser parser("enemy_a,Speed\n" + Rows("0,fast") + "enemy_b,Brave\n" + Rows("0,FALSE"));
    parser.ParseTables({"enemy_a", "enemy_b"});
    Numbers a, b;
    a.id = "enemy_a", b.id = "enemy_b";
    a.InitFromGoogleDocData(parser, 5);
    b.InitFromGoogleDocData(parser, 5);
    EXPECT_EQ(a.speed, 0);
    EXPECT_TRUE(a.brave);
    EXPECT_EQ(b.speed, 3);
    EXPECT_FALSE(b.brave);
}

TEST(TuningLinks, NameEachSheetOfTheSpreadsheet) {
    const AdaptiveModeGoogleDocLinks links{"https://sheets.test/enemies", {0, 814}};
    EXPECT_EQ(links.GetURLList(),
              (std::vector<std::string>{"https://sheets.test/enemies/export?format=csv&gid=0",
                                        "https://sheets.test/enemies/export?format=csv&gid=814"}));
}
