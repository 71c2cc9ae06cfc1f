#include <gmock/gmock.h>

#include "engine/scene/world.h"
#include "game/road/layout/thing_catalogue.h"
#include "game/road/progression/missions_pack.h"
#include "support/fair_game.h"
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

// Without a weapon, by somebody who looks where he goes.
class Heists : public FairGame {};

TEST_F(Heists, AFairPlayerComesThrough) {
    const int seeds = Number("FAIR_SEEDS", 3);
    for (const std::string& level : LevelsOf(GameModeType::Stealth)) {
        int won = 0;
        for (int seed = 1; seed <= seeds; ++seed) {
            const Visit visit = PlayLevelOnce(level, static_cast<uint64_t>(seed), Style::Fair);
            won += visit.won;
            if (seeds > 3)
                printf("%-24s %s after %3.0f s, health %3.0f%% %s\n", level.c_str(),
                       visit.won     ? "won "
                       : visit.stuck ? "stuck"
                                     : "lost",
                       visit.seconds, 100 * visit.healthAfter, visit.killer.c_str());
        }
        EXPECT_GT(won, 0) << level;
    }
}
