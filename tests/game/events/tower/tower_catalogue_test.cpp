#include <gtest/gtest.h>

#include "engine/canvas/icons.h"
#include "engine/core/enum_names.h"
#include "game/events/tower/event_flow_pack.h"
#include "game/events/tower/floor_panel.h"
#include "game/events/tower/tower_builder.h"
#include "game/level/layout/level_layout.h"
#include "support/world_test.h"
#include "templates/events/tower/tower_parts.h"
#include "templates/ui/icons/game_icons.h"

namespace game {
namespace {

class TowerCatalogue : public LoggedTest {
protected:
    TowerCatalogue() { RegisterGameIcons(); }

    // Two towers that come once, then three that come again and again. Each has four floors.
    static std::unique_ptr<EventFlowPack> Towers() {
        const std::string tower =
            R"({"relief": {"enemy_johnny": "enemy_visor"}, "levels": [{"scene": "a"}, {"scene": "a"}, {"scene": "a"},
                                                 {"scene": "b", "mode": "EventBoss"}]})";
        return EventFlowPack::Read(R"({"towers": [)" + tower + "," + tower + R"(], "cycle": [)" + tower +
                                       "," + tower + "," + tower +
                                       R"(], "scenes": [{"id": "hall", "scene": "far/hall"}]})",
                                   "test");
    }
    static std::string Tower(const std::vector<int>& modes, const std::string& scene = "hall") {
        std::string levels;
        for (const int mode : modes)
            levels += (levels.empty() ? "" : ",") +
                      (R"({"Mode": )" + std::to_string(mode) + R"(, "Scene": ")" + scene + "\"}");
        return R"({"Levels": [)" + levels + "]}";
    }
    static std::string List(const std::string& towers) { return R"({"Towers": [)" + towers + "]}"; }
};

TEST_F(TowerCatalogue, TowersFromAfarCountOnlyWhenAllCanBeClimbed) {
    struct Case {
        std::string text;
        bool accepted;
    };
    const Case cases[] = {
        {List(Tower({0, 0, 12})), true},
        {List(Tower({12, 0, 12})), false},
        {List(Tower({12})), false},
        {List(Tower({0, 0})), false},
        {List(""), false},
        {"", false},
        {"{broken", false},
        {List(Tower({0, 12}, "nowhere")), false},  // a scene that the game does not have
        {List(Tower({14, 12})), false},            // no floor for a mech
        {List(Tower({99, 12})), false},
        {List(Tower({0, 12}) + "," + Tower({0, 0})), false},
    };
    for (const Case& test : cases) {
        const auto towers = Towers();
        towers->InitEventTowers(test.text);
        EXPECT_EQ(towers->GetTowerPack(0).GetSceneReference(0).scenePath, test.accepted ? "far/hall" : "a")
            << test.text;
    }
}

TEST_F(TowerCatalogue, TowersFromAfarStandOverTheOwnOnes) {
    const auto few = Towers(), many = Towers();
    few->InitEventTowers(List(Tower({0, 0, 12})));
    EXPECT_EQ(few->GetTowerPack(0).LevelCount(), 3);
    for (const int tower : {1, 2, 3, 4, 5}) EXPECT_EQ(few->GetTowerPack(tower).LevelCount(), 4);

    std::string seven;
    for (int length = 2; length < 9; ++length) {
        std::vector<int> modes(static_cast<size_t>(length), 0);
        modes.back() = 12;
        seven += (seven.empty() ? "" : ",") + Tower(modes);
    }
    many->InitEventTowers(List(seven));
    for (int tower = 0; tower < 7; ++tower) EXPECT_EQ(many->GetTowerPack(tower).LevelCount(), tower + 2);
    EXPECT_EQ(&many->GetTowerPack(9), &many->GetTowerPack(4));
    EXPECT_THROW(many->GetTowerPack(0).GetSceneReference(2), std::exception);

    many->InitEventTowers(List(Tower({0, 0, 12})));
    EXPECT_EQ(&many->GetTowerPack(5), &many->GetTowerPack(2)) << "the two that were added are gone again";
}

TEST_F(TowerCatalogue, TheGuardsOfATowerAreNotSentToLevelsFromAfar) {
    const auto towers = Towers();
    EXPECT_EQ(towers->GetTowerPack(0).Relief().at("enemy_johnny"), "enemy_visor");
    towers->InitEventTowers(List(Tower({0, 0, 12})));
    EXPECT_TRUE(towers->GetTowerPack(0).Relief().empty());
    EXPECT_FALSE(towers->GetTowerPack(1).Relief().empty());
}

TEST_F(TowerCatalogue, EveryTowerOfTheGameCanBeClimbed) {
    EventFlowPack& towers = EventFlowPack::Shared();
    std::set<GameModeType> floors;
    for (const auto& floor : tower::FloorTemplates()) floors.insert(floor.Type);
    for (int mode = 0; mode <= static_cast<int>(GameModeType::Frozen); ++mode)
        EXPECT_EQ(floors.contains(static_cast<GameModeType>(mode)),
                  CanBeFloor(static_cast<GameModeType>(mode)));
    EXPECT_TRUE(Icons::Has(towers.metaData.cardImage));
    const int count = static_cast<int>(towers.towerPacks.size() + towers.cyclicTowerPacks.size());
    EXPECT_GE(count, 3);
    for (int tower = 0; tower < count; ++tower) {
        const TowerPack& pack = towers.GetTowerPack(tower);
        EXPECT_GE(pack.LevelCount(), 4);
        EXPECT_LE(pack.LevelCount(), 12);
        for (int level = 0; level < pack.LevelCount(); ++level) {
            const LevelLayout layout = LevelLayout::Load(pack.GetSceneReference(level));
            const std::string mode = layout.settings.Text("mode", "");
            if (!mode.empty()) EXPECT_EQ(mode, NameOf(pack.GetLevelGameMode(level))) << layout.file;
        }
    }
    for (const EventLevels::SceneId& scene : towers.levelParser.eventLevels.sceneIds)
        EXPECT_TRUE(LevelLayout::Load(scene.SceneReference).Has("entrance")) << scene.Id;
}

}  // namespace
}  // namespace game
