#include <filesystem>
#include <map>

#include "engine/data/files.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/enemies/modules/patrol.h"
#include "game/level/layout/level_layout.h"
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

// Neither other guards on their rounds nor blocks that move on rails may push a guard.
TEST_F(RoundsTest, NobodyIsPushedAboutWhileAllIsQuiet) {
    constexpr float kTouch = 0.62f, kAside = 0.3f;  // metres
    constexpr int kTenths = 300;                    // of a second
    const std::filesystem::path folder = ContentFile("levels");
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        if (file.path().extension() != ".json") continue;
        const std::string level = file.path().lexically_relative(folder).replace_extension();
        const LevelLayout layout = LevelLayout::Load(level);
        if (!layout.Has("exit") && !layout.Has("mech")) continue;  // a level to try things out in
        SCOPED_TRACE(level);
        Start(level);
        ASSERT_TRUE(SteerIntoPlay());
        LetGo();
        SniperModeEnemyFSM::gameplayActive.SetValue(true);  // as if the hero held his rifle
        std::map<const PatrolModFSM*, Vec3> posts;
        for (const PatrolModFSM* guard : Game().FindAll<PatrolModFSM>())
            posts[guard] = guard->Object().Position();
        for (int i = 0; i < kTenths; ++i) {
            PlayerTargetUnit::instance->SetRole(UnitRole::None);
            Pass(0.1f);
            for (const auto& [guard, post] : posts) {
                const Vec3 place = guard->Object().Position();
                if (guard->points.size() < 2)
                    ASSERT_LT(glm::distance(place, post), kAside) << "from " << post.x << ", " << post.z;
                for (const auto& [other, _] : posts)
                    if (other != guard)
                        ASSERT_GT(glm::distance(place, other->Object().Position()), kTouch)
                            << "at " << place.x << ", " << place.z;
            }
        }
        End();
    }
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
    (*guard)->Object().SetPosition({6.5f, 0, 21.4f});  // a pillar stands between here and kRound
    SniperModeEnemyFSM::gameplayActive.SetValue(true);
    (*guard)->MakeCalm();
    EXPECT_TRUE(PassUntil([&] { return glm::distance((*guard)->Position(), kRound) < 0.5f; }, 10));
}

}  // namespace
}  // namespace game
