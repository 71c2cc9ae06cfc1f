#include "game/road/progression/core_loop_pack.h"

#include <gtest/gtest.h>

using namespace game;

namespace {
// A road with these entries. Each pack has one level, which has the pack's name.
std::unique_ptr<CoreLoopPack> Road(const std::string& tutorial, const std::string& cycle, int offset) {
    std::string packs;
    for (const char* name : {"t0", "t1", "c0", "c1", "c2", "c3", "c4"})
        packs += std::string(packs.empty() ? "" : ",") + "\"" + name +
                 R"(":{"boss":"b","levels":[{"scene":")" + name + "\"}]}";
    return CoreLoopPack::Read("{\"cycleOffset\":" + std::to_string(offset) + ",\"tutorial\":" + tutorial +
                                  ",\"cycle\":" + cycle + ",\"packs\":{" + packs +
                                  R"(},"bosses":{"b":{"levelNodePreview":"skull","cardImage":"skull"}}})",
                              "road.json");
}
std::string Entry(const std::string& packs, const std::string& location = "office") {
    return R"({"location":")" + location + R"(","packs":[)" + packs + "]}";
}
}  // namespace

TEST(CoreLoopPack, CycledPacksComeAgainForEver) {
    const auto road =
        Road("[" + Entry(R"("t0","t1")") + "]",
             "[" + Entry(R"("c0","c1")") + "," + Entry(R"("c2","c3","c4")", "ice_base") + "]", 2);
    std::vector<std::string> names;
    for (int contract = 0; contract < 13; ++contract) names.push_back(road->GetLevelPack(contract).name);
    EXPECT_EQ(names, (std::vector<std::string>{"t0", "t1", "c0", "c1", "c2", "c3", "c4", "c2", "c3", "c4",
                                               "c2", "c3", "c4"}));
    EXPECT_EQ(road->GetPackIndexInLocation(8), 1);
    EXPECT_EQ(road->GetNextLocationSettings(0), road->GetLocationSettings(2));
    // From now on all packs share one entry: the search for another one ends all the same.
    EXPECT_EQ(road->GetNextLocationSettings(7), road->GetLocationSettings(7));
}

TEST(CoreLoopPack, LevelsHurtMoreInPacksThatComeAgain) {
    const auto road = CoreLoopPack::Read(
        R"({"harmAgain":1.5,"cycle":[{"location":"office","packs":["a"]}],)"
        R"("packs":{"a":{"boss":"b","harm":2,"levels":[{"scene":"1"},{"scene":"2","harm":3}]}},)"
        R"("bosses":{"b":{"levelNodePreview":"skull","cardImage":"skull"}}})",
        "road.json");
    EXPECT_FLOAT_EQ(road->GetHarm(0, 0), 2);
    EXPECT_FLOAT_EQ(road->GetHarm(0, 1), 6);
    EXPECT_FLOAT_EQ(road->GetHarm(1, 1), 9);
}

TEST(CoreLoopPack, RoadsThatCannotBeWalkedAreRefused) {
    const std::string cycle = "[" + Entry(R"("c0")") + "]";
    EXPECT_THROW(Road("[]", "[]", 0), DataError);
    EXPECT_THROW(Road("[]", cycle, 1), DataError);
    EXPECT_THROW(Road("[]", "[" + Entry(R"("c9")") + "]", 0), DataError);
}
