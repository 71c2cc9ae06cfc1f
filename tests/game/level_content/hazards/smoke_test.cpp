#include "game/level_content/hazards/smoke_platforms.h"

#include "engine/navigation/navigation_agent.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "game/character/skin_host.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/kinds/non_enemy.h"
#include "support/furnished_floor.h"

// Who sees whom when smoke lies over a part of the floor.
namespace game {
namespace {

class SmokeTest : public FurnishedFloor {
protected:
    static constexpr Vec3 kSmoke{10, 0, 10};
};

TEST_F(SmokeTest, HidesWhoeverStandsInItFromThoseOutside) {
    struct Situation {
        const char* what;
        Vec3 hero, guard;  // from the middle of the smoke
        bool heroIsSeen, guardIsShown;
        Vec3 otherSmoke{20, 0, 0};
        bool withWall = false;
    };
    const Situation situations[] = {
        {"both in it", {0, 0, 0.8f}, {0, 0, -0.8f}, true, true},
        {"the guard alone", {0, 0, 3}, {0, 0, 0}, true, false},
        {"the hero alone", {0, 0, 0}, {0, 0, -3}, false, false},
        {"each in smoke of his own", {0, 0, 0}, {0, 0, -3.5f}, false, true, {0, 0, -3.5f}},
        {"a wall between the two", {0, 0, 0}, {0, 0, -3.5f}, false, false, {0, 0, -3.5f}, true},
        {"too far from each other", {0, 0, 0}, {0, 0, -4.5f}, false, false, {0, 0, -4.5f}},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        Put("smoke", kSmoke);
        Put("smoke", kSmoke + situation.otherSmoke);
        Create("cover").AddComponent<SmokePlatformsController>([](SmokePlatformsController& cover) {
            cover.playerVision = 4;
            cover.enemyVision = 2;
        });
        PutHero(kSmoke + situation.hero);
        Pass(0.1f);
        AddBox(kSmoke + (situation.withWall ? situation.guard / 2.0f : kAway), {3, 3, 0.1f});
        EnemyFSM& guard = AddGuard(kSmoke + situation.guard);
        Pass(0.3f);
        EXPECT_EQ(Sees(guard), situation.heroIsSeen);
        EXPECT_EQ(SmokeCover::IsVisibleInSmoke(guard), situation.guardIsShown);

        PutHero(kAway);
        Pass(0.1f);
    }
}

TEST_F(SmokeTest, IsWhereNobodySearches) {
    constexpr Vec3 kAlarm = kSmoke - kForward * 7.0f;
    PutHero(kAway);
    for (float x = -4; x <= 4; x += 2) Put("smoke", kSmoke + kRight * x);
    Create("cover").AddComponent<SmokePlatformsController>();
    const EnemyFSM& guard = AddGuard(kAlarm);
    Pass(0.1f);
    for (int alarm = 0; alarm < 100; ++alarm) {
        AlertEnabler::instance->Alert(kAlarm);
        ASSERT_TRUE(PassUntil([&] { return guard.HearMod()->IsOnTheWay(); }, 5));
        EXPECT_FALSE(SmokeCover::IsPositionOnPlatform(guard.GetComponent<NavigationAgent>()->Destination()));
    }
}

TEST_F(SmokeTest, ShowsWhoTurnsIntoAFriendInIt) {
    PutHero(kAway);
    Put("smoke", kSmoke);
    Create("cover").AddComponent<SmokePlatformsController>();
    EnemyFSM& guard = AddGuard(kSmoke);
    SceneObject& object = guard.Object();
    const auto isShown = [&] { return object.GetComponent<SkinHost>()->BodyRenderer().Enabled(); };
    Pass(0.2f);
    EXPECT_FALSE(isShown());
    object.AddComponent<NonEnemyFSM>().Init(guard, {}, UnitRole::Enemy, 1);
    Pass(0.2f);
    EXPECT_TRUE(isShown());
}

TEST_F(SmokeTest, IsThinForTheHeroWithinWhoCanAimAtAGuardThere) {
    PutHero(kAway);
    const SmokePlatform& smoke = Put<SmokePlatform>("smoke", kSmoke);
    Create("cover").AddComponent<SmokePlatformsController>();
    const EnemyFSM& guard = AddGuard(kSmoke);
    for (const bool isThere : {false, true, false}) {
        PutHero(isThere ? kSmoke - kForward * 0.8f : kAway);
        Pass(0.2f);
        EXPECT_EQ(guard.IsTargetable(), isThere);
        EXPECT_EQ(smoke.particleSystem->SharedMaterial() == smoke.fadeMaterial, isThere);
    }
}

TEST_F(SmokeTest, HidesWhoLeavesOneCloudForTheNext) {
    Put("smoke", kSmoke);
    Put("smoke", kSmoke + kForward * 2.0f);
    Create("cover").AddComponent<SmokePlatformsController>();
    for (float z = 0; z < 2; z += 0.1f) {
        PutHero(kSmoke + kForward * z);
        Pass(0.1f);
        EXPECT_TRUE(PlayerTargetUnit::instance->InSmoke()) << z;
    }
    PutHero(kAway);
    Pass(0.1f);
    EXPECT_FALSE(PlayerTargetUnit::instance->InSmoke());
}

}  // namespace
}  // namespace game
