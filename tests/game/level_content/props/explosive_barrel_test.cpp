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
        const char* kind = "enemy_johnny";
        float distance;
        bool isHurt, comes;
        bool withWall = false;
    };
    const Situation situations[] = {
        {.what = "beside it", .distance = 2.9f, .isHurt = true, .comes = true},
        {.what = "behind a wall", .distance = 2, .isHurt = true, .comes = true, .withWall = true},
        {.what = "farther off", .distance = 3.1f, .comes = true},
        {.what = "just in earshot", .distance = 11.8f, .comes = true},
        {.what = "too far", .distance = 12.2f},
        {.what = "who doesn't care for noise", .kind = "enemy_melee", .distance = 5},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        PutHero(kAway);
        ExplosiveBarrel& barrel = Put<ExplosiveBarrel>("explosive", kBarrel);
        EnemyFSM& enemy = AddEnemy(situation.kind, kBarrel + kForward * situation.distance);
        AddBox(kBarrel + (situation.withWall ? kForward : kAway), {3, 3, 0.1f});
        Pass(0.2f);
        enemy.GetDamageable().SetHealth(10);
        barrel.GetHit(HitType::Projectile, nullptr, 0, kZero);
        EXPECT_EQ(enemy.GetDamageable().Health() < 10, situation.isHurt);
        EXPECT_EQ(Investigates(enemy), situation.comes);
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
