#include "game/level/flow/level_end_node.h"
#include "support/furnished_floor.h"

namespace game {
namespace {

class ExitTest : public FurnishedFloor {};

TEST_F(ExitTest, LetsTheHeroInWhenHeHasDoneEverythingAndFightsNobody) {
    constexpr Vec3 kExit{20, 0, 0}, kFarAway{-30, 0, 0};
    const LocalizedString task;
    struct Case {
        const char* what;
        std::function<void(LevelEndNode& exit, EnemyFSM& guard)> before;
        float seconds;
        bool letsIn;
    };
    const auto strikesAt = [](LevelEndNode&, EnemyFSM& guard) {
        EnemyCollection::instance->RaisePrehitEvent(guard);
    };
    const Case cases[] = {
        {"in peace", [](auto&, auto&) {}, 0.1f, true},
        {"in the middle of a fight", strikesAt, 0.9f, false},
        {"a moment after it", strikesAt, 1.1f, true},
        {"with the last blow",
         [&](auto& exit, auto& guard) {
             strikesAt(exit, guard);
             Kill(guard);
         },
         0.1f, true},
        {"with something left to do", [&](auto& exit, auto& guard) { exit.AddRestriction(guard, task); },
         0.1f, false},
        {"while a guard stands there and he does not",
         [&](auto&, auto& guard) {
             guard.Object().SetPosition(hero.Position());
             PutHero(kFarAway);
         },
         0.2f, false},
    };
    for (const Case& now : cases) {
        SCOPED_TRACE(now.what);
        LevelEndNode& exit = Put<LevelEndNode>("exit", kExit);
        EnemyFSM& guard = AddGuard(kFarAway, 180);
        PutHero(kFarAway + kForward * 20.0f);
        world.Tick(2);
        int entered = 0;
        exit.EventPlayerEnterStarted.Add(&guard, [&] { ++entered; });
        PutHero(kExit - kForward * 0.5f);
        now.before(exit, guard);
        Pass(now.seconds);
        EXPECT_EQ(entered, now.letsIn);
        Destroy(exit.Object());
        Destroy(guard.Object());
        world.Tick();
    }
}

}  // namespace
}  // namespace game
