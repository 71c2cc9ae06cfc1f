#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/weapons/companions/mini_burger.h"
#include "game/weapons/companions/player_drone.h"
#include "game/weapons/visuals/reach_rings.h"
#include "support/armed_hero_test.h"
#include "templates/weapons/companions/companions.h"

namespace game {
namespace {

class CompanionRulesTest : public ArmedHeroTest {};

TEST_F(CompanionRulesTest, WhomTheDroneShoots) {
    struct Situation {
        const char* what;
        Vec3 place;
        void (*make)(Dummy& enemy);
        bool shoots;
    };
    const auto nothing = [](Dummy&) {};
    const Situation situations[] = {
        {"who comes near the hero", {0, 0, 3}, nothing, true},
        {"not who is far away", {0, 0, 9}, nothing, false},
        {"nor whom smoke hides", {0, 0, 3}, [](Dummy& enemy) { enemy.SetInSmoke(true); }, false},
        {"nor who sleeps", {0, 0, 3}, [](Dummy& enemy) { enemy.SetEnabled(false); }, false},
        {"nobody once the hero is dead",
         {0, 0, 3},
         [](Dummy&) { PlayerStatsHandler::instance->Death(kZero, true); },
         false},
        {"nobody once the level is won", {0, 0, 3}, [](Dummy&) { Gameplay::EventFinished(); }, false},
        {"nobody once it is lost", {0, 0, 3}, [](Dummy&) { Gameplay::EventLost(); }, false},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        SceneObject& drone = Instantiate(kPlayerDrone);
        Pass(1);
        Dummy& enemy = AddEnemy(situation.place, 100);
        situation.make(enemy);
        Pass(2.5f);
        EXPECT_EQ(enemy.GetDamageable().Health() < 100, situation.shoots);
        if (Stats().Dead()) Stats().Revive();
        Destroy(drone);
        Destroy(enemy.Object());
        world.Tick();
    }
}

TEST_F(CompanionRulesTest, AnUpgradedDroneShootsFurtherAndShowsIt) {
    PlayerDrone& drone = *Instantiate(kPlayerDrone).GetComponent<PlayerDrone>();
    Pass(1);
    Dummy& enemy = AddEnemy({0, 0, 9}, 100);
    Pass(2);
    EXPECT_EQ(enemy.GetDamageable().Health(), 100);
    constexpr float kReach = 9.5f;
    drone.SetDroneAttackRange(kReach);
    const Bounds ring = drone.radius->ring->GetComponent<MeshRenderer>()->WorldBounds();
    EXPECT_NEAR(ring.max.x - ring.min.x, 2 * kReach, 0.2f);
    EXPECT_GT(drone.radius->fov->ViewRadius(), kReach) << "the light within it";
    EXPECT_LT(TimeUntil([&] { return enemy.GetDamageable().Health() < 100; }), 3);
    EXPECT_TRUE(drone.psShoot->IsPlaying()) << "its shot is not seen";
}

// The exit stays shut during a fight, and the last hit of a level is shown slowly, because both hear of a hit
// before it hurts.
TEST_F(CompanionRulesTest, EachHitOfTheDroneIsAnnounced) {
    std::vector<float> healths;
    EnemyCollection::instance->EventPreHit.Add(
        &hero, [&](EnemyFSM& enemy) { healths.push_back(enemy.GetDamageable().Health()); });
    Instantiate(kPlayerDrone);
    const Dummy& enemy = AddEnemy({0, 0, 3}, 2);
    ASSERT_LT(TimeUntil([&] { return enemy.Died(); }), 5);
    EXPECT_EQ(healths, (std::vector<float>{2, 1}));
}

// The burger runs at enemies whom it sees, and at whoever hurts the hero.
TEST_F(CompanionRulesTest, WhomAMiniBurgerRunsAt) {
    constexpr Vec3 kNear{0, 0, 4}, kFar{0, 0, 9};
    struct Situation {
        const char* what;
        Vec3 place;
        bool wall;
        void (*make)(Dummy& enemy);
        bool explodes;
    };
    const auto nothing = [](Dummy&) {};
    const auto hurtsHim = [](Dummy& enemy) {
        PlayerStatsHandler::instance->GetHit(HitType::Projectile, &enemy, 1, kZero);
    };
    const auto trapHurtsHim = [](Dummy& enemy) {
        PlayerStatsHandler::instance->GetHit(HitType::Indirect, &enemy, 1, kZero);
    };
    const auto hurtsHimBehindAShield = [](Dummy& enemy) {
        PlayerStatsHandler::instance->GetHit(HitType::Projectile, &enemy, 1, kZero);
        enemy.GetDamageable().SetEnabled(false);
    };
    const Situation situations[] = {
        {"an enemy near it", kNear, false, nothing, true},
        {"one behind a wall", kNear, true, nothing, false},
        {"one far away", kFar, false, nothing, false},
        {"unless he shoots at the hero", kFar, false, hurtsHim, true},
        {"but not for what he laid on the floor", kFar, false, trapHurtsHim, false},
        {"nor while nothing can hurt him", kFar, false, hurtsHimBehindAShield, false},
    };
    Pass(2);  // until the hero can be hurt
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        const Ref<SceneObject> burger = &Instantiate(kMiniBurger, nullptr, {Vec3(1, 0, 0)});
        SceneObject* wall = situation.wall ? &AddBox({0, 1, 3.3f}, {12, 2, 0.1f}) : nullptr;
        Dummy& enemy = AddEnemy(situation.place, 100);
        Pass(0.8f);
        EXPECT_TRUE(burger) << "at first it only looks about";
        trapHurtsHim(enemy);  // the burger ignores further hits on the hero, but only for a second
        Pass(1.3f);
        situation.make(enemy);
        Pass(2.5f);
        EXPECT_EQ(!burger, situation.explodes);
        Stats().AddHealthArmor(10, 0);
        if (burger) Destroy(*burger);
        if (wall) Destroy(*wall);
        Destroy(enemy.Object());
        world.Tick();
    }
}

}  // namespace
}  // namespace game
