#include "game/weapons/companions/player_drone.h"

#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/skin_host.h"
#include "game/core/play/hero_place.h"
#include "game/core/play/level_exit.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/weapons/visuals/reach_rings.h"
#include "support/armed_hero_test.h"
#include "support/thrower_test.h"
#include "templates/weapons/companions/companions.h"

namespace game {
namespace {

class DroneTest : public ThrowerTest {
protected:
    static float FromHero(const SceneObject& object) {
        const Vec3 way = object.Position() - HeroPlace();
        return glm::length(Vec2(way.x, way.z));
    }
    static bool ShowsItsReach(const PlayerDrone& drone) {
        const auto rings = drone.radius->Object().GetComponentsInChildren<MeshRenderer>();
        return std::ranges::any_of(rings, [](const MeshRenderer* ring) { return ring->Enabled(); });
    }
};

TEST_F(DroneTest, WhomTheDroneShoots) {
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
        const TableRow row(situation.what);
        Instantiate(kPlayerDrone);
        Pass(1);
        Dummy& enemy = AddEnemy(situation.place, 100);
        situation.make(enemy);
        Pass(2.5f);
        EXPECT_EQ(enemy.GetDamageable().Health() < 100, situation.shoots);
        if (Stats().Dead()) Stats().Revive();
    }
}

TEST_F(DroneTest, TheDroneCirclesAndShootsWhoComesNear) {
    PlayerDrone& drone = *Instantiate(kPlayerDrone).GetComponent<PlayerDrone>();
    EnemyFSM& far = AddEnemy({0, 0, 30});
    Pass(4);
    EXPECT_GT(FromHero(drone.Object()), 1.5f);
    EXPECT_LT(FromHero(drone.Object()), 3.5f);

    EnemyFSM& near = AddEnemy({0, 0, 3}, 2);
    const float first = TimeUntil([&] { return near.GetDamageable().Health() < 2; });
    EXPECT_GT(first, drone.beforeAttackDelay - 0.1f);
    const float second = TimeUntil([&] { return near.Died(); });
    EXPECT_NEAR(second, drone.betweenAttackDelay, 0.1f);
    Pass(3);
    EXPECT_FALSE(far.Died());
    EXPECT_LT(FromHero(drone.Object()), 3.5f);
}

TEST_F(DroneTest, TheDroneFollowsHimOverWallsAndShootsNobodyBehindThem) {
    const PlayerDrone& drone = *Instantiate(kPlayerDrone).GetComponent<PlayerDrone>();
    Pass(2);
    SceneObject& wall = AddBox({0, 1.25f, 7}, {30, 2.5f, 1});
    Mover().Body().Teleport({0, 0, 9});
    Pass(4);
    EXPECT_LT(FromHero(drone.Object()), 3.5f);

    EnemyFSM& hidden = AddEnemy({0, 0, 5.5f});
    Pass(6);
    EXPECT_FALSE(hidden.Died());
    EXPECT_LT(FromHero(drone.Object()), 3.5f) << "it waits for him at the wall";
    EnemyFSM& seen = AddEnemy({0, 0, 12});
    EXPECT_LT(TimeUntil([&] { return seen.Died(); }), 5);
    Destroy(wall);
    EXPECT_LT(TimeUntil([&] { return hidden.Died(); }), 5);
}

TEST_F(DroneTest, TheDroneGoesWithItsWeaponAndFightsOnWhenBothAreBack) {
    Take("weapon_dronebaton");
    Pass(2);
    const Ref<PlayerDrone> drone = world.FindAll<PlayerDrone>().front();
    EnemyFSM& enemy = AddEnemy({0, 0, 3}, 2);
    TimeUntil([&] { return enemy.GetDamageable().Health() < 2; });
    Mover().SkinHost().weapon->Show(false);
    EXPECT_FALSE(drone->ActiveAndEnabled());
    Pass(2);
    EXPECT_FALSE(enemy.Died());
    Mover().SkinHost().weapon->Show(true);
    EXPECT_LT(TimeUntil([&] { return enemy.Died(); }), 5);
}

TEST_F(DroneTest, TheDroneHoldsItsFireAtWallsAndWhenPlayStops) {
    PlayerDrone& drone = *Instantiate(kPlayerDrone).GetComponent<PlayerDrone>();
    Pass(2);
    SceneObject& wall = AddBox({0, 2, 1.2f}, {30, 8, 0.2f});
    EnemyFSM& enemy = AddEnemy({0, 0, 3});
    Gameplay::Stop();
    Pass(3);
    EXPECT_FALSE(enemy.Died());
    Destroy(wall);
    Pass(3);
    EXPECT_FALSE(enemy.Died());
    Gameplay::Resume();
    EXPECT_LT(TimeUntil([&] { return enemy.Died(); }), 5);
    AttackerModule::instance->EventWeaponChanged(nullptr);
    const Ref<PlayerDrone> gone = &drone;
    world.Tick();
    EXPECT_FALSE(gone);
}

TEST_F(DroneTest, TheDroneShowsItsReachUntilTheHeroIsInTheExit) {
    PlayerDrone& drone = *Instantiate(kPlayerDrone).GetComponent<PlayerDrone>();
    world.Tick(2);
    EXPECT_TRUE(ShowsItsReach(drone));
    LevelExit::EventPlayerEnterStarted();
    EXPECT_FALSE(ShowsItsReach(drone));
}

TEST_F(DroneTest, TheDroneShowsItsReachUntilItHasKilledTheBoss) {
    PlayerDrone& drone = *Instantiate(kPlayerDrone).GetComponent<PlayerDrone>();
    EnemyFSM& boss = AddGuard({0, 0, 3}, "boss_ak");
    EXPECT_LT(TimeUntil([&] { return boss.Died(); }), 5);
    EXPECT_TRUE(ShowsItsReach(drone));
    Pass(1.2f);
    EXPECT_FALSE(ShowsItsReach(drone));
}

TEST_F(DroneTest, TheDroneShootsABossUntilHeIsDead) {
    Instantiate(kPlayerDrone);
    EnemyFSM& boss = AddGuard({0, 0, 3}, "boss_ak", 2);
    boss.GetDamageable().DisableImmunity();
    boss.Unstun();
    EXPECT_LT(TimeUntil([&] { return boss.Died(); }, 10), 10);
}

TEST_F(DroneTest, AnUpgradedDroneShootsFurtherAndShowsIt) {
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
TEST_F(DroneTest, EachHitOfTheDroneIsAnnounced) {
    std::vector<float> healths;
    EnemyCollection::instance->EventPreHit.Add(
        &hero, [&](EnemyFSM& enemy) { healths.push_back(enemy.GetDamageable().Health()); });
    Instantiate(kPlayerDrone);
    const Dummy& enemy = AddEnemy({0, 0, 3}, 2);
    ASSERT_LT(TimeUntil([&] { return enemy.Died(); }), 5);
    EXPECT_EQ(healths, (std::vector<float>{2, 1}));
}

}  // namespace
}  // namespace game
