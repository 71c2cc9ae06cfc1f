#include <filesystem>

#include "engine/data/files.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/enemies/modules/patrol.h"
#include "support/played_game.h"

namespace game {
namespace {

class RoundsTest : public PlayedGame {
protected:
    ~RoundsTest() override { SniperModeEnemyFSM::gameplayActive.SetValue(false); }
};

// Guards walk straight from point to point: nothing may stand between.
TEST_F(RoundsTest, EveryRoundOfEveryLevelCanBeWalked) {
    int rounds = 0;
    for (const auto& file : std::filesystem::directory_iterator(ContentFile("levels"))) {
        if (file.path().extension() != ".json") continue;
        const std::string level = file.path().stem();
        SCOPED_TRACE(level);
        Start(level);
        Pass(0.1f);
        for (const PatrolModFSM* patrol : Game().FindAll<PatrolModFSM>()) {
            if (patrol->points.size() < 2) continue;
            ++rounds;
            Vec3 from = patrol->Object().Position();
            for (const Vec3& to : patrol->points) {
                NavigationEdge edge;
                EXPECT_TRUE(Navigation::Current().IsStraightWay(from, to, &edge))
                    << patrol->Object().Name() << " from " << from.x << ", " << from.z << " to " << to.x
                    << ", " << to.z << " is stopped at " << edge.point.x << ", " << edge.point.z;
                from = to;
            }
        }
        End();
    }
    EXPECT_GT(rounds, 10);
}

TEST_F(RoundsTest, WhoeverWasDrawnBehindACornerFindsBackToHisRound) {
    Start("sniper/penthouse");
    ASSERT_TRUE(SteerIntoPlay());
    LetGo();
    const std::vector<SniperModeEnemyFSM*> guards = Game().FindAll<SniperModeEnemyFSM>();
    const auto guard = std::ranges::find_if(guards, [](const SniperModeEnemyFSM* one) {
        return one->GetComponent<PatrolModFSM>()->points.size() > 1;
    });
    ASSERT_NE(guard, guards.end());
    constexpr Vec3 kRound{6.5f, 0, 23.6f};
    (*guard)->GetComponent<PatrolModFSM>()->SetNewPoints({kRound, kRound}, false);
    (*guard)->Object().SetPosition({6.5f, 0, 21.4f});  // a pillar stands between
    SniperModeEnemyFSM::gameplayActive.SetValue(true);
    (*guard)->MakeCalm();
    EXPECT_TRUE(PassUntil([&] { return glm::distance((*guard)->Position(), kRound) < 0.5f; }, 90 * 10));
}

}  // namespace
}  // namespace game
