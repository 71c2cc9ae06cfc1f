#include "templates/weapons/companions/companions.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/skin_host.h"
#include "game/core/play/hero_place.h"
#include "game/core/play/level_exit.h"
#include "game/weapons/companions/mini_burger.h"
#include "game/weapons/companions/player_drone.h"
#include "game/weapons/visuals/reach_rings.h"
#include "support/thrower_test.h"

namespace game {
namespace {

class CompanionsTest : public ThrowerTest {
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

TEST_F(CompanionsTest, TheDroneCirclesAndShootsWhoComesNear) {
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

TEST_F(CompanionsTest, TheDroneFollowsHimOverWallsAndShootsNobodyBehindThem) {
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

TEST_F(CompanionsTest, TheDroneGoesWithItsWeaponAndFightsOnWhenBothAreBack) {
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

TEST_F(CompanionsTest, TheDroneHoldsItsFireAtWallsAndWhenPlayStops) {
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

TEST_F(CompanionsTest, TheDroneShowsItsReachUntilTheHeroIsInTheExit) {
    PlayerDrone& drone = *Instantiate(kPlayerDrone).GetComponent<PlayerDrone>();
    world.Tick(2);
    EXPECT_TRUE(ShowsItsReach(drone));
    LevelExit::EventPlayerEnterStarted();
    EXPECT_FALSE(ShowsItsReach(drone));
}

TEST_F(CompanionsTest, TheDroneShowsItsReachUntilItHasKilledTheBoss) {
    PlayerDrone& drone = *Instantiate(kPlayerDrone).GetComponent<PlayerDrone>();
    EnemyFSM& boss = AddGuard({0, 0, 3}, "boss_ak");
    EXPECT_LT(TimeUntil([&] { return boss.Died(); }), 5);
    EXPECT_TRUE(ShowsItsReach(drone));
    Pass(1.2f);
    EXPECT_FALSE(ShowsItsReach(drone));
}

TEST_F(CompanionsTest, TheDroneShootsABossUntilHeIsDead) {
    Instantiate(kPlayerDrone);
    EnemyFSM& boss = AddGuard({0, 0, 3}, "boss_ak", 2);
    boss.GetDamageable().DisableImmunity();
    boss.Unstun();
    EXPECT_LT(TimeUntil([&] { return boss.Died(); }, 10), 10);
}

TEST_F(CompanionsTest, AMiniBurgerFollowsTheHeroAndExplodesAmongEnemies) {
    const int before = MiniBurgerAI::Amount;
    const Ref<MiniBurgerAI> burger =
        Instantiate(kMiniBurger, nullptr, {Vec3(1, 0, 0)}).GetComponent<MiniBurgerAI>();
    EXPECT_EQ(MiniBurgerAI::Amount, before + 1);
    Pass(1.2f);
    Mover().Body().Teleport({6, 0, 0});
    Pass(3);
    EXPECT_LT(FromHero(burger->Object()), 2);

    EnemyFSM& first = AddEnemy({6, 0, 4});
    EnemyFSM& beside = AddEnemy({6.8f, 0, 4});
    EXPECT_LT(TimeUntil([&] { return !burger; }), 5);
    EXPECT_TRUE(first.Died());
    EXPECT_TRUE(beside.Died());
    EXPECT_EQ(MiniBurgerAI::Amount, before);

    const Ref<MiniBurgerAI> last = Instantiate(kMiniBurger).GetComponent<MiniBurgerAI>();
    world.Tick(2);
    Gameplay::EventFinished();
    world.Tick();
    EXPECT_FALSE(last);
}

}  // namespace
}  // namespace game
