#include "game/level_content/hostages/hostage.h"
#include "support/furnished_floor.h"

namespace game {
namespace {
using State = HostageAI::HostageState;

class FreedHostage : public FurnishedFloor {
protected:
    static constexpr Vec3 kCage{20, 0, 0};
};

TEST_F(FreedHostage, FollowsWhoStoodBesideHisCageForAMoment) {
    const HostageAI& hostage = Put<HostageAI>("hostage", kCage);
    const struct {
        const char* what;
        float distance, seconds;
        bool free, target;  // whether the hostage follows the hero; whether guards shoot at him
    } moments[] = {{"he passes by", 1.7f, 1, false, false},
                   {"he opens the cage", 1.5f, 0.4f, false, false},
                   {"it is open", 1.5f, 0.1f, true, true}};
    for (const auto& moment : moments) {
        SCOPED_TRACE(moment.what);
        PutHero(kCage - kRight * moment.distance);
        Pass(moment.seconds);
        EXPECT_EQ(hostage.State() == State::Free, moment.free);
        EXPECT_EQ(hostage.Role() == UnitRole::Hostage, moment.target);
    }
    Steer({0.15f, 0}, 3);
    EXPECT_LT(glm::distance(hostage.Position(), hero.Position()), 3);
    EXPECT_GT(glm::distance(hostage.Position(), kCage), 5);
}

TEST_F(FreedHostage, RunsToAndFroInPanicUntilTheHeroComes) {
    const HostageAI& hostage = Put<HostageAI>("hostage", kCage, R"({"way": [[20, 0], [20, 4]]})");
    float farthest = 0;
    for (int tick = 0; tick < 270; ++tick) {
        world.Tick();
        farthest = std::max(farthest, glm::distance(hostage.Position(), kCage));
    }
    EXPECT_GT(farthest, 3);
    EXPECT_EQ(hostage.State(), State::Panic);
    PutHero(hostage.Position() - kRight);
    Pass(0.6f);
    EXPECT_EQ(hostage.State(), State::Free);
}

}  // namespace
}  // namespace game
