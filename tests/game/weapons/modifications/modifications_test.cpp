#include "engine/animation/animator.h"
#include "engine/render/body_renderer.h"
#include "game/character/skin_host.h"
#include "game/enemies/brain/module_kinds.h"
#include "game/enemies/kinds/non_enemy.h"
#include "game/enemies/kinds/zombies.h"
#include "game/weapons/modifications/drag.h"
#include "game/weapons/modifications/hero_blow.h"
#include "game/weapons/modifications/shock_mod.h"
#include "support/thrower_test.h"
#include "templates/weapons/modifications/weapon_modifications.h"

namespace game {
namespace {

using modifications::Modification;

constexpr float kLongest = 40;  // seconds; a shrunk enemy runs in circles for 18

// What a weapon's modification does, without waiting for the automatic attack.
class ModificationsTest : public ThrowerTest {
protected:
    ModificationsTest() {
        weapon = &Take("weapon_katana");
        Pass(0.3f);
        AttackerModule::instance->SetPaused(true);
    }

    void HitWith(const Modification& modification, const Template& source, EnemyFSM& enemy) {
        modification->OnUpgradeApply(*weapon);
        PlayerProjectile& shot = Throw(source, {&enemy});
        modification->OnProjectileLaunch(*weapon, &shot);
        shot.EventHit.Add(weapon, [=, this](PlayerProjectile* from, IHittable* target) {
            modification->OnHit(*weapon, from, target);
        });
    }

    // Whether no modification acts on the enemy any more: he stands on the floor, thinks, and can be found.
    static bool IsHimself(const EnemyFSM& enemy, Vec3 scale) {
        return enemy.Enabled() && !enemy.Stunned() && std::abs(enemy.Position().y) < 0.1f &&
               enemy.Object().LocalScale() == scale && enemy.GetSkinHost()->BodyRenderer().Enabled() &&
               !enemy.GetComponent<Animator>()->IsInState("Panic") &&
               (!IsMarked(enemy) || dynamic_cast<const NonEnemyFSM*>(&enemy));
    }

    WeaponGameplayController* weapon = nullptr;
};

TEST_F(ModificationsTest, LeaveWhoeverWasHitDeadOrFullyActive) {
    for (const modifications::Kind& now : modifications::OneOfEach())
        for (const auto& [kind, health] : {std::pair("enemy_johnny", 1.0f), std::pair("enemy_johnny", 4.0f),
                                           std::pair("enemy_melee", 2.0f), std::pair("enemy_zombie", 2.0f),
                                           std::pair("boss_tompson", 6.0f), std::pair("boss_mini", 6.0f)}) {
            SCOPED_TRACE(now.name + ", " + kind + ", health " + std::to_string(health));
            const Ref<EnemyFSM> enemies[] = {&AddGuard({0, 0, 3}, kind, health),
                                             &AddGuard({1.2f, 0, 3.5f}, "enemy_johnny", health)};
            const Vec3 scale = enemies[0]->Object().LocalScale();
            for (const auto& enemy : enemies) enemy->Unstun();
            HitWith(now.modification, *now.projectile, *enemies[0]);
            Pass(4);
            const auto settled = [&](const Ref<EnemyFSM>& enemy) {
                return !enemy || enemy->Died() || IsHimself(*enemy, enemy == enemies[0] ? scale : Vec3(1));
            };
            for (const Ref<EnemyFSM>& enemy : enemies) TimeUntil([&] { return settled(enemy); }, kLongest);
            for (const Ref<EnemyFSM>& enemy : enemies) EXPECT_TRUE(settled(enemy));
            if (now.projectile != &kSnowyBomb)  // the snowy bomb only freezes
                EXPECT_TRUE(!enemies[0] || enemies[0]->GetDamageable().Health() < health);
            for (const Ref<EnemyFSM>& enemy : enemies)
                if (enemy) Destroy(enemy->Object());
            Stats().AddHealthArmorMax();
        }
}

TEST_F(ModificationsTest, NoBossChangesSides) {
    for (const char* kind : {"boss_tompson", "boss_mini", "robot_red"}) {
        SCOPED_TRACE(kind);
        EnemyFSM& boss = AddGuard({0, 0, 3}, kind, 6);
        boss.Unstun();
        HitWith(modifications::Charms(), kMindDart, boss);
        Pass(1);
        EXPECT_EQ(boss.GetDamageable().Health(), 5);
        EXPECT_FALSE(boss.GetComponent<NonEnemyFSM>());
        Destroy(boss.Object());
    }
}

// Otherwise this friend would count for ever as an enemy who is left, and nobody could beat him.
TEST_F(ModificationsTest, AFriendWithManyLivesFallsInTheEnd) {
    const auto charms = modifications::Charms();  // kept here, as it goes on working when the dart is gone
    HitWith(charms, kMindDart, AddGuard({0, 0, 3}, "enemy_gemhoarder", 4));
    TimeUntil([&] { return EnemyCollection::instance->GetEnemiesLeft() == 0; }, kLongest);
    EXPECT_EQ(EnemyCollection::instance->GetEnemiesLeft(), 0);
}

TEST_F(ModificationsTest, TheRisenFallLaterWhenUpgraded) {
    int beaten = 0;
    EnemyCollection::instance->EventEnemyKill.Add(&hero, [&](EnemyFSM&) { ++beaten; });
    const auto lifeOfOne = [&](const Modification& plague) {
        HitWith(plague, kHeroBullet, AddGuard({0, 0, 3}));
        TimeUntil([&] { return world.FindFirst<MyZombieFSM>(); });
        const Ref<MyZombieFSM> risen = world.FindFirst<MyZombieFSM>();
        return TimeUntil([&] { return risen->Died(); }, kLongest);
    };
    const Modification plagues[] = {modifications::Zombifies(), modifications::Zombifies(true)};
    const float usual = lifeOfOne(plagues[0]);
    EXPECT_LT(usual, kLongest);
    for (MyZombieFSM* fallen : world.FindAll<MyZombieFSM>()) Destroy(fallen->Object());
    world.Tick();
    const float upgraded = lifeOfOne(plagues[1]);
    EXPECT_LT(upgraded, kLongest);
    EXPECT_GT(upgraded, 1.5f * usual);
    EXPECT_EQ(beaten, 2) << "nobody counts a second time when he falls as a friend";
}

TEST_F(ModificationsTest, WhomNothingHoldsDoesNotPanic) {
    EnemyFSM& boss = AddGuard({0, 0, 3}, "boss_toxic", 6);
    boss.Unstun();
    HitByHero(boss, HitType::Melee, 1, kForward);  // after a hit this boss is immune for a moment
    modifications::PanicBomb()->OnHit(*weapon, nullptr, &boss);
    EXPECT_FALSE(boss.Stunned());
    EXPECT_TRUE(boss.HearMod()->IsFinished()) << "nothing would end it";
}

// Each modification is built once, so it must go on working when a weapon, a life or a level ends while the
// modification is busy.
TEST_F(ModificationsTest, SurviveWhateverEndsInTheMiddle) {
    const std::vector<modifications::Kind> kinds = modifications::OneOfEach();
    const auto hit = [&](const modifications::Kind& now) {
        EnemyFSM& enemy = AddGuard({0, 0, 3}, "enemy_johnny", 2);
        enemy.Unstun();
        HitWith(now.modification, *now.projectile, enemy);
        return Ref<EnemyFSM>(&enemy);
    };
    const auto expectSettled = [&](const Ref<EnemyFSM>& enemy) {
        const auto settled = [&] { return !enemy || enemy->Died() || IsHimself(*enemy, Vec3(1)); };
        TimeUntil(settled, kLongest);
        EXPECT_TRUE(settled());
        if (enemy) Destroy(enemy->Object());
    };
    for (const modifications::Kind& now : kinds) {
        SCOPED_TRACE(now.name + ", another weapon");
        const Ref<EnemyFSM> enemy = hit(now);
        Pass(0.5f);
        weapon = &Take("weapon_katana");
        AttackerModule::instance->SetPaused(true);
        expectSettled(enemy);
    }
    for (const modifications::Kind& now : kinds) {
        SCOPED_TRACE(now.name + ", the hero dies");
        const Ref<EnemyFSM> enemy = hit(now);
        Pass(0.5f);
        Stats().Death(kForward, true);
        expectSettled(enemy);
        Stats().Revive();
        AttackerModule::instance->SetPaused(true);
    }
    for (const modifications::Kind& now : kinds) hit(now);
    Pass(0.4f);
    world.SetSceneSource([](const std::string&) {
        return SceneRecipe{[](Scene& scene) {
            AddManagers(scene);
            BuildHero(scene.Create("hero"));
        }};
    });
    world.LoadScene("next level");
    world.Tick(4);
    Gameplay::going = Gameplay::begun = true;
    AddBox({0, -0.5f, 0}, {200, 1, 200}, layers::kDefault);
    for (const modifications::Kind& now : kinds) {
        SCOPED_TRACE(now.name + ", the next level");
        weapon = &Take("weapon_katana");
        AttackerModule::instance->SetPaused(true);
        expectSettled(hit(now));
    }
}

TEST_F(ModificationsTest, WhoTwitchesDoesNotFlyOffAfterAPause) {
    HeldWeapon::canSlice = false;  // the sword in the hero's hand would cut the body in two
    EnemyFSM& enemy = AddGuard({0, 0, 3});
    HitWith(modifications::Shocks(), kShockBullet, enemy);
    TimeUntil([&] { return enemy.GetComponent<EnemyRagdollElectrifier>() != nullptr; });
    const SceneObject& body = enemy.GetSkinHost()->RootBone().Object();
    const Vec3 before = body.Position();
    Time::SetScale(0);
    Pass(10);
    Time::SetScale(1);
    Pass(0.5f);
    EXPECT_NEAR(glm::distance(body.Position(), before), 1, 0.9f);
}

// A boss who was flung out of his level could never be beaten.
TEST_F(ModificationsTest, NobodyIsDraggedThroughAWall) {
    constexpr float kWall = 6, kSpeed = 20;
    AddBox({0, 1, kWall}, {20, 2, 0.5f});
    EnemyFSM& enemy = AddGuard({0, 0, 4});
    enemy.StartRoutine(PushBack(enemy, kSpeed, 1));
    Pass(1.2f);
    EXPECT_GT(enemy.Position().z, 4.5f);
    EXPECT_LT(enemy.Position().z, kWall);
}

}  // namespace
}  // namespace game
