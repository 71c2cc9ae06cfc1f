#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/world_text.h"
#include "game/character/held_weapon.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/enemies/harm/sliced_enemies.h"
#include "game/player/perks/companion_perks.h"
#include "game/player/perks/goo_trap.h"
#include "game/player/perks/hacker_turret.h"
#include "game/player/perks/hide_bodies_perk.h"
#include "game/player/perks/perks_test.h"
#include "game/player/perks/reflection_perk.h"
#include "game/player/perks/retaliation_perks.h"
#include "game/player/perks/trap_perk.h"
#include "game/projectiles/bullets.h"
#include "game/weapons/companions/mini_burger.h"
#include "support/silent_sounds.h"
#include "templates/core/models.h"
#include "templates/player/perks/goo_things.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
namespace {

TEST_F(PerksTest, AHotTemperSurroundsHimWithEmbers) {
    auto& perk = Take<EmberRevengePerk>("perk_embers");
    HurtHero(1);
    EXPECT_TRUE(Find<BulletProjectile>().empty()) << "not ready yet";
    Pass(perk.revengeCooldown);
    HurtHero(1, HitType::Indirect);
    EXPECT_TRUE(Find<BulletProjectile>().empty()) << "nobody hit him";
    HurtHero(1);
    EXPECT_EQ(std::ssize(Find<BulletProjectile>()), perk.emberAmount);
}

TEST_F(PerksTest, WhoHitsHimMayFreezeUntilSomebodyHurtsHim) {
    Take<FreezePerk>("perk_freeze").freezeChance = 1;
    EnemyFSM& guard = AddEnemy("enemy_heavyjohnny", {0, 0, 8}, 0);
    world.Tick(2);
    EnemyBuffHost& buffs = *guard.GetComponent<EnemyBuffHost>();
    HurtHero(1, HitType::Melee, &guard);
    EXPECT_TRUE(buffs.ContainsBuff(kFreezeBuff));
    EXPECT_EQ(guard.GetSkinHost()->BodyRenderer().SharedMaterial(), IcePaint()) << "as in a weapon's ice";
    HurtHero(1, HitType::Melee, &guard);
    guard.GetHit(HitType::Indirect, nullptr, 0.1f, kZero);
    EXPECT_FALSE(buffs.ContainsBuff(kFreezeBuff));
}

TEST_F(PerksTest, SlimeDoesNotThawWhoIsFrozen) {
    Take<FreezePerk>("perk_freeze").freezeChance = 1;
    Take<SlowPerk>("perk_slow");
    EnemyFSM& guard = AddEnemy("enemy_heavyjohnny", {0, 0, 8}, 0);
    world.Tick(2);
    HurtHero(1, HitType::Melee, &guard);
    EXPECT_TRUE(guard.Stunned());
    guard.GetHit(HitType::Indirect, nullptr, 0.1f, kZero);
    EXPECT_FALSE(guard.Stunned());

    EnemyFreezeBuff ice;
    ice.id = kFreezeBuff;
    guard.GetComponent<EnemyBuffHost>()->AddBuff(ice);
    guard.GetHit(HitType::Indirect, nullptr, 0.1f, kZero);
    EXPECT_TRUE(guard.Stunned()) << "the ice of a bomb is none of their business";
}

TEST_F(PerksTest, ABulletSlowsWhoShotIt) {
    Take<SlowPerk>("perk_slow");
    EnemyFSM& guard = AddGuard({0, 0, 8});
    world.Tick(2);
    auto& bullet =
        *Instantiate(kEnemyBullet, nullptr, {{0, 1, 30}, kNoRotation}).GetComponent<BulletProjectile>();
    bullet.Launch(&guard.Object(), kForward, 1, 1, UnitRole::Player);
    HurtHero(1, HitType::Projectile, &bullet);
    EXPECT_TRUE(guard.GetComponent<EnemyBuffHost>()->ContainsBuff("buff_enemyslow"));
}

TEST_F(PerksTest, BodiesAreSweptAway) {
    EnemyFSM& guard = AddGuard({3, 0, 3});
    world.Tick(2);
    Take<HideBodiesPerk>("perk_hidebodies");
    Kill(guard, kForward * 12.0f);
    Pass(1);
    EXPECT_FALSE(guard.TryGetRagdoll()->CanBodyBeSeen());
    EXPECT_FALSE(guard.TryGetRagdoll()->IsCollidersEnabled());
    const Vec3 lies = guard.HitBone().Position();
    Pass(1);
    EXPECT_LT(guard.HitBone().Position().z - lies.z, 0.5f) << "who wants his clothes finds him";
}

TEST_F(PerksTest, TheDeadWhoRiseAreNotSweptAway) {
    EnemyFSM& zombie = AddEnemy("enemy_zombie", {3, 0, 3});
    world.Tick(2);
    Take<HideBodiesPerk>("perk_hidebodies");
    Kill(zombie);
    Pass(1);
    EXPECT_TRUE(zombie.TryGetRagdoll()->IsCollidersEnabled());
}

TEST_F(PerksTest, ACloudHidesEachHalfOfWhoeverWasCut) {
    HeldWeapon::id = "katana";
    HeldWeapon::canSlice = true;
    EnemyFSM& guard = AddGuard({0, 0, 2});
    world.Tick(2);
    Take<HideBodiesPerk>("perk_hidebodies");
    Strike(guard, 5);
    Pass(0.7f);
    const std::vector<SceneObject*> halves = SlicedEnemiesController::GetSlicedParts(guard);
    ASSERT_EQ(halves.size(), 2u);
    for (const SceneObject* half : halves)
        EXPECT_TRUE(std::ranges::any_of(Find<ParticleSystem>(), [&](const ParticleSystem* cloud) {
            return cloud->Object().Name() == "Hidden body" &&
                   glm::distance(ToXZ(cloud->Object().Position()), ToXZ(half->Position())) < 0.5f;
        }));
    HeldWeapon::id.clear();
    HeldWeapon::canSlice = false;
}

TEST_F(PerksTest, APocketTurretShootsWhoIsNear) {
    const auto& perk = Take<TurretSpawnPerk>("perk_turret");
    EnemyFSM& guard = AddGuard({0, 0, 5});
    Pass(perk.initialCooldown + 0.1f);
    HurtHero(1);
    HurtHero(1);
    ASSERT_EQ(Find<HackerTurretAI>().size(), 1u);
    EXPECT_GT(glm::distance(Find<HackerTurretAI>()[0]->Object().Position(), hero.Position()), 0.7f);
    EXPECT_TRUE(PassUntil([&] { return guard.Died(); }, 6));
    EXPECT_TRUE(PassUntil([&] { return Find<HackerTurretAI>().empty(); }, 10)) << "it fades";
}

TEST_F(PerksTest, APocketTurretTakesItsTimeAndSeesNoWallThrough) {
    const auto& perk = Take<TurretSpawnPerk>("perk_turret");
    AddBox({0, 1, -2}, {8, 2, 0.3f});
    EnemyFSM &open = AddGuard({4, 0, 3}), &walled = AddGuard({0, 0, -3.5f});
    for (EnemyFSM* guard : {&open, &walled}) {
        guard->GetDamageable().SetHealth(20);
        guard->Stun(HitType::Indirect, kUp);
        guard->SetEnabled(true);  // Stun() disables the guard, and the turret spares disabled enemies
    }
    Pass(perk.initialCooldown + 0.1f);
    HurtHero(1);
    const HackerTurretAI& turret = *Find<HackerTurretAI>()[0];
    const float period = turret.shootPeriod;
    ASSERT_TRUE(PassUntil([&] { return open.GetDamageable().Health() < 20; }, 4));
    EXPECT_LT(Angle(turret.Object().Forward(), open.Position() - turret.Object().Position()), 10);
    Pass(5.5f * period);
    EXPECT_NEAR(open.GetDamageable().Health(), 20 - 6, 1);
    EXPECT_EQ(walled.GetDamageable().Health(), 20);
}

TEST_F(PerksTest, ABurgerJumpsOutWhenHeIsHit) {
    auto& perk = Take<MiniBurgersPerk>("perk_miniburgers");
    Pass(perk.burgerCooldown);
    const int before = MiniBurgerAI::Amount;
    HurtHero(1);
    Pass(0.1f);
    EXPECT_EQ(MiniBurgerAI::Amount, before + 1);
    const SceneObject& burger = Find<MiniBurgerAI>()[0]->Object();
    const float size = burger.LocalScale().x;
    Pass(0.45f);
    EXPECT_NEAR(glm::distance(burger.Position(), hero.Position()), perk.spawnDistance, 0.3f);
    Pass(0.8f);
    EXPECT_FLOAT_EQ(burger.LocalScale().x, 2 * size);
}

TEST_F(PerksTest, AMirrorSendsHitsBack) {
    auto& perk = Take<ReflectionPerk>("perk_reflection");
    perk.reflectionChance = 1;
    perk.chanceToReflectinOwnerInstant = 1;
    EnemyFSM& guard = AddGuard({0, 0, 5});
    world.Tick(2);

    auto& bullet =
        *Instantiate(kEnemyBullet, nullptr, {{0, 1, 2}, kNoRotation}).GetComponent<BulletProjectile>();
    bullet.Launch(&guard.Object(), -kForward, 1, 5, UnitRole::Player);
    HurtHero(1, HitType::Projectile, &bullet);
    EXPECT_FLOAT_EQ(bullet.FlightSpeed, 5 * perk.projectileSpeedIncrease);
    EXPECT_EQ(bullet.TargetRoleMask, UnitRole::Enemy);
    EXPECT_GT(bullet.GetFlightDirection().z, 0.5f);
    const auto words = [&] {
        return std::ranges::count_if(Find<ReflectionText>(),
                                     [](const auto* word) { return word->text->color.a > 0; });
    };
    EXPECT_EQ(words(), 1);

    HurtHero(1, HitType::Instant);  // a ray without a shooter
    HurtHero(1, HitType::Instant, &guard);
    EXPECT_TRUE(guard.Died());
    EXPECT_TRUE(world.ActiveScene().Find("Reflected strike"));
    EXPECT_FLOAT_EQ(Stats().Health(), Stats().HealthMax());
    HurtHero(1, HitType::Indirect);
    EXPECT_FLOAT_EQ(Stats().Health(), Stats().HealthMax() - 1) << "an explosion is not sent back";
    Pass(1);
    EXPECT_EQ(words(), 0);
}

TEST_F(PerksTest, AMirroredBulletHurtsWhoShotIt) {
    auto& perk = Take<ReflectionPerk>("perk_reflection");
    perk.reflectionChance = perk.chanceToReflectInOwnerProjectile = 1;
    EnemyFSM& guard = AddGuard({0, 0, 5});
    world.Tick(2);
    SceneObject& shot = Instantiate(kEnemyBullet, nullptr, {{0, 1, 4}, kNoRotation});
    shot.GetComponent<BulletProjectile>()->Launch(&guard.Object(), -kForward, 1, 10, UnitRole::Player);
    EXPECT_TRUE(PassUntil([&] { return guard.Died(); }, 2));
    EXPECT_FLOAT_EQ(Stats().Health(), Stats().HealthMax());
}

TEST_F(PerksTest, GooBitesEnemiesAndArmorsTheHero) {
    PlaceTrapPerk& perk = Take<PlaceTrapPerk>("perk_trap");
    perk.distance = Vec2(4);
    perk.circleArea = 0;
    EnemyFSM& guard = AddGuard({0, 0, 5}, 0);
    world.Tick(2);
    HurtHero(1, HitType::Melee, &guard);
    EXPECT_TRUE(world.ActiveScene().Find("Flying goo"));
    ASSERT_TRUE(PassUntil([&] { return !Find<BlackgooTrapAI>().empty(); }, 1));
    world.Tick();
    EXPECT_FALSE(world.ActiveScene().Find("Flying goo"));
    EXPECT_TRUE(PassUntil([&] { return guard.Died(); }, 4));

    Pass(5);
    HurtHero(1);
    ASSERT_TRUE(PassUntil([&] { return !Find<BlackgooTrapAI>().empty(); }, 1));
    const BlackgooTrapAI& trap = *Find<BlackgooTrapAI>().front();
    const float armor = trap.armorAmount;
    PutHero(trap.Object().Position());
    Pass(1.5f);
    EXPECT_FLOAT_EQ(Stats().Armor(), armor);
    EXPECT_TRUE(Find<BlackgooTrapAI>().empty());
}

TEST_F(PerksTest, GooDoesNotLandInTheFurniture) {
    PlaceTrapPerk& perk = Take<PlaceTrapPerk>("perk_trap");
    perk.distance = Vec2(4);
    perk.circleArea = 0;
    const Vec3 desk{0, 0, 4};
    AddBox(desk + kUp * 0.3f, {1, 0.6f, 1});
    HurtHero(1, HitType::Melee, &AddGuard({0, 0, 9}));
    ASSERT_TRUE(PassUntil([&] { return !Find<BlackgooTrapAI>().empty(); }, 1));
    EXPECT_GT(glm::distance(Find<BlackgooTrapAI>()[0]->Object().Position(), desk), 0.7f);
}

TEST_F(PerksTest, GooOnItsWayToSomebodyWhoDiesBurstsInTheAir) {
    const SilentSounds sounds({AudioPlace::Blackgoo_Trap_Attack});
    EnemyFSM& guard = AddGuard({20, 0, 22}, 0);
    world.Tick(2);
    auto& trap = *Instantiate(kGooTrap, nullptr, {{20, 0, 20}, kNoRotation}).GetComponent<BlackgooTrapAI>();
    trap.attackTime = 2;
    trap.ActivateTrap();
    ASSERT_TRUE(PassUntil([&] { return trap.airParticle->ActiveSelf(); }, 1));
    Kill(guard);
    world.Tick(2);
    EXPECT_TRUE(Find<BlackgooTrapAI>().empty());
    EXPECT_FALSE(sounds.IsHeard(AudioPlace::Blackgoo_Trap_Attack)) << "it bites nobody";
}

}  // namespace
}  // namespace game
