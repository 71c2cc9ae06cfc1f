#include "game/level_content/props/explosive_barrel.h"

#include "support/furnished_floor.h"

// Whom a barrel hurts, and who hears it.
namespace game {
namespace {

using ExplosiveBarrelTest = FurnishedFloor;

TEST_F(ExplosiveBarrelTest, HurtsEnemiesAroundItAndAlarmsGuardsFartherOff) {
    constexpr Vec3 kBarrel{10, 0, 10};
    struct Situation {
        const char* what;
        const char* kind;
        float distance;
        bool isHurt, comes;
        bool withWall = false;
    };
    const Situation situations[] = {
        {"beside it", "enemy_johnny", 2.9f, true, true},
        {"behind a wall", "enemy_johnny", 2, true, true, true},
        {"farther off", "enemy_johnny", 3.1f, false, true},
        {"just in earshot", "enemy_johnny", 11.8f, false, true},
        {"too far", "enemy_johnny", 12.2f, false, false},
        {"who doesn't care for noise", "enemy_melee", 5, false, false},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        PutHero(kAway);
        ExplosiveBarrel& barrel = Put<ExplosiveBarrel>("explosive", kBarrel);
        EnemyFSM& enemy = AddEnemy(situation.kind, kBarrel + kForward * situation.distance);
        SceneObject& wall = AddBox(kBarrel + (situation.withWall ? kForward : kAway), {3, 3, 0.1f});
        Pass(0.2f);
        enemy.GetDamageable().SetHealth(10);
        barrel.GetHit(HitType::Projectile, nullptr, 0, kZero);
        EXPECT_EQ(enemy.GetDamageable().Health() < 10, situation.isHurt);
        EXPECT_EQ(Investigates(enemy), situation.comes);
        Destroy(enemy.Object());
        Destroy(wall);
        world.Tick();
    }
}

TEST_F(ExplosiveBarrelTest, TheHeroForgetsItWhenTheEnemyBesideItHasWalkedOn) {
    PutHero(kAway);
    const ExplosiveBarrel& barrel = Put<ExplosiveBarrel>("explosive", {10, 0, 10});
    EnemyFSM& guard = AddGuard({10, 0, 12});
    const auto isTarget = [&] {
        return std::ranges::any_of(EnemyCollection::AllTargetables(),
                                   [&](const auto& target) { return target.Get() == &barrel; });
    };
    Pass(0.2f);
    EXPECT_TRUE(isTarget());
    guard.Object().SetPosition({10, 0, 20});
    Pass(0.2f);
    EXPECT_FALSE(isTarget());
}

}  // namespace
}  // namespace game
