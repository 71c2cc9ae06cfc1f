#include "engine/render/effects/sprite_renderer.h"
#include "engine/tweens/object_tweens.h"
#include "game/enemies/body/area_drawings.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/enemies/modules/melee_attack.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/weapon_controller.h"
#include "support/guarded_floor.h"
#include "templates/weapons/hero_attack.h"
#include "templates/weapons/weapon_kinds.h"

namespace game {
namespace {

class MeleeTest : public GuardedFloor {
protected:
    // Adds an enemy, and waits until he crouches to leap at the hero.
    MeleeAttackModFSM& AddAttacker(Vec3 place) {
        EnemyFSM& enemy = AddEnemy("enemy_melee", place);
        MeleeAttackModFSM& attack = *enemy.GetComponent<MeleeAttackModFSM>();
        EXPECT_TRUE(PassUntil([&] { return attack.IsAttacking(); }, 5));
        return attack;
    }
};

TEST_F(MeleeTest, AStripWarnsWhereHeWillLandAndWhoStepsAsideIsSafe) {
    PutHero({0, 0, 4});
    MeleeAttackModFSM& attack = AddAttacker(kZero);
    const SpriteRenderer& strip = *attack.areaVisual->GetComponent<SpriteRenderer>();
    const float healthy = Stats().Health();
    Pass(0.3f);
    EXPECT_FALSE(attack.IsJumping());
    EXPECT_TRUE(strip.Enabled());
    EXPECT_GT(strip.color.a, 0.3f);
    EXPECT_GT(strip.WorldBounds().Size().z, 3);
    PutHero({4, 0, 2});
    ASSERT_TRUE(PassUntil([&] { return attack.IsJumping(); }, 1));
    Pass(1);
    EXPECT_EQ(Stats().Health(), healthy);
}

TEST_F(MeleeTest, HisBlowReachesAsFarAsTheStrip) {
    // Metres from the strip's edge: the hero has one shoulder on the strip, or stands just beside it.
    constexpr float kOn = 0.2f, kOff = 0.4f;
    for (const float away : {kOff, kOn})
        for (const bool ahead : {false, true}) {
            SCOPED_TRACE((ahead ? "beyond its end by " : "beside it by ") + std::to_string(away));
            PutHero({0, 0, 3});
            MeleeAttackModFSM& attack = AddAttacker(kZero);
            ASSERT_TRUE(PassUntil([&] { return attack.IsJumping(); }, 1));
            const Vec3 edge = attack.areaVisual->GetComponent<SpriteRenderer>()->WorldBounds().max;
            PutHero(ahead ? Vec3{0, 0, edge.z + away} : Vec3{edge.x + away, 0, 3});
            const float healthy = Stats().Health();
            Pass(0.4f);
            EXPECT_EQ(Stats().Health() < healthy, away == kOn);
            Destroy(attack.Object());
            Pass(2);  // until the hero can be hurt again
        }
}

TEST_F(MeleeTest, WhoIsStillPushedAsHeLeapsStaysWhereHeLands) {
    PutHero({0, 0, 4});
    MeleeAttackModFSM& attack = AddAttacker(kZero);
    tween::Move(attack.Object(), kForward * -2.0f, 1.2f);
    ASSERT_TRUE(PassUntil([&] { return attack.IsJumping(); }, 1));
    ASSERT_TRUE(PassUntil([&] { return !attack.IsJumping(); }, 0.6f));
    const Vec3 landed = attack.Object().Position();
    EXPECT_GT(landed.z, 2);
    Pass(0.2f);
    EXPECT_LT(glm::distance(attack.Object().Position(), landed), 0.1f);
}

TEST_F(MeleeTest, HeFollowsForAMomentWhomHeLosesBeforeHisFirstBlow) {
    PutHero({0, 0, 5});
    EnemyFSM& enemy = AddEnemy("enemy_melee", kZero);
    ASSERT_TRUE(PassUntil([&] { return Attacks(enemy); }, 5));
    Pass(0.05f);
    PutHero({0, 0, -60});
    Pass(0.6f);
    EXPECT_TRUE(Attacks(enemy));
    EXPECT_TRUE(PassUntil([&] { return !Attacks(enemy); }, 3));
}

// Otherwise the enemy would hold a hero without a weapon in his corner for ever.
TEST_F(MeleeTest, HeStrikesWhomHeHasDrivenAgainstAWall) {
    AddBox({0, 1, 4.8f}, {4, 2, 1}, layers::kWalls[0]);
    PutHero({0, 0, 4});
    AddEnemy("enemy_melee", kZero);
    const float healthy = Stats().Health();
    EXPECT_TRUE(PassUntil([&] { return Stats().Health() < healthy; }, 6));
}

TEST_F(MeleeTest, HeStopsBeforeWhatHisLeapWouldMeet) {
    // A wall's corner, beside the straight line of the leap, but in the way of the enemy's shoulder.
    AddBox({1.15f, 1, 5}, {2, 2, 1}, layers::kWalls[0]);
    PutHero({0, 0, 3});
    MeleeAttackModFSM& attack = AddAttacker(kZero);
    ASSERT_TRUE(PassUntil([&] { return attack.IsJumping(); }, 2));
    const auto place = [&] { return attack.Object().Position().z; };
    float farthest = 0;
    for (; attack.IsJumping(); world.Tick()) farthest = std::max(farthest, place());
    EXPECT_GT(farthest, 3.5f);
    EXPECT_LT(farthest, 4.6f);
    world.Tick();
    EXPECT_NEAR(place(), farthest, 0.1f) << "and is not taken back";
}

TEST_F(MeleeTest, HeRunsRoundADeskToStrike) {
    // A leap over the narrow desk would miss the hero by no more than a hand's breadth.
    for (const auto& [depth, behind] : {std::pair(0.8f, 3.0f), {0.4f, 2.02f}}) {
        SCOPED_TRACE(depth);
        const Vec3 size{1.8f, 0.8f, depth}, middle{0, 0.4f, 1.5f};
        SceneObject& desk = AddBox(middle, size, layers::kDefault);
        PutHero({0, 0, behind});
        EnemyFSM& enemy = AddEnemy("enemy_melee", kZero);
        const float healthy = Stats().Health();
        EXPECT_TRUE(PassUntil(
            [&] {
                const Vec3 away = glm::abs(enemy.Position() - middle) - size / 2.0f;
                EXPECT_GT(std::max(away.x, away.z), 0) << "he is in it";
                return Stats().Health() < healthy;
            },
            6));
        Destroy(enemy.Object());
        Destroy(desk);
        world.Tick(2);
    }
}

TEST_F(MeleeTest, NoWeaponAimsAtHimInTheAir) {
    PutHero({0, 0, 4});
    EnemyFSM& enemy = AddEnemy("enemy_melee", kZero);
    Pass(0.1f);
    EnemyFreezeBuff ice;  // until it melts, weapons can aim at the enemy even in the air
    ice.existTime = 0.5f;
    ice.ice.frozenMaterial = std::make_shared<Material>("surface");
    enemy.GetComponent<EnemyBuffHost>()->AddBuff(ice);
    ASSERT_TRUE(PassUntil([&] { return enemy.GetComponent<MeleeAttackModFSM>()->IsJumping(); }, 5));
    EXPECT_FALSE(enemy.IsTargetable());
}

TEST_F(MeleeTest, NoBlowMeetsHimInTheAir) {
    if (!AttackerModule::instance) AddAttack(hero);
    AttackerModule::instance->holdsFire = [] { return true; };  // the test strikes in the hero's place
    auto& weapon = *GiveWeapon(WeaponKindOf("weapon_katana")).GetComponent<WeaponGameplayController>();
    PutHero({0, 0, 4});
    MeleeAttackModFSM& attack = AddAttacker(kZero);
    EnemyFSM& enemy = *attack.GetComponent<EnemyFSM>();
    ASSERT_TRUE(PassUntil([&] { return attack.IsJumping(); }, 2));
    const float healthy = enemy.GetDamageable().Health();
    weapon.attacker.StartAttack(enemy, 0, 0.5f);
    ASSERT_TRUE(PassUntil([&] { return !weapon.attacker.IsHitComing(); }, 1));
    world.Tick();
    EXPECT_TRUE(attack.IsJumping());
    EXPECT_EQ(enemy.GetDamageable().Health(), healthy);
}

}  // namespace
}  // namespace game
