#include <gmock/gmock.h>

#include "engine/scene/world.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/road/progression/missions_pack.h"
#include "support/level_check.h"
#include "templates/boot/things.h"
#include "templates/ui/icons/game_icons.h"

using namespace game;

namespace {
std::set<std::string> LevelsOf(GameModeType mode) {
    const MissionsPack& missions = MissionsPack::Shared();
    std::set<std::string> levels;
    const auto add = [&](const LevelPack& pack) {
        for (const LevelInfo& level : pack.levelsQueue) levels.insert(level.scene.scenePath);
    };
    for (int i = 0; i < missions.GetMissionCount(); ++i) {
        if (missions.GetGameModeType(i) != mode) continue;
        add(missions.GetTutorPack(i));
        for (const LevelPack& pack : missions.GetMission(i).LevelPacks) add(pack);
    }
    return levels;
}
}  // namespace

TEST(MissionLevels, AllCanBePlayed) {
    AddAllThings(ThingCatalogue::Shared());
    RegisterGameIcons();
    for (const GameModeType mode : {GameModeType::Stealth, GameModeType::Sniper})
        for (const std::string& level : LevelsOf(mode)) {
            World world;
            EXPECT_THAT(FaultsOf(LevelLayout::Load(level)), testing::IsEmpty()) << level;
        }
}
