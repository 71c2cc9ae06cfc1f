#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "game/character/character_animations.h"
#include "game/character/player_stats_handler.h"
#include "game/character/skin_host.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/harm/sliced_enemies.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/modifications/drag.h"
#include "support/played_game.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/weapons/hero_attack.h"
#include "templates/weapons/weapon_kinds.h"

namespace game {
namespace {

// Levels are won and left in the middle of an attack, also with weapons that move or hide the hero.
class AttackInLevelsTest : public PlayedGame, public testing::WithParamInterface<const char*> {
protected:
    void StartArmed() {
        Start("first_steps_1");
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        SteerIntoPlay();
        GiveWeapon(WeaponKindOf(GetParam()));
        ProtectHero();
    }
    static void AddGuard(Vec3 place) {
        EnemyFSM* const added[] = {
            Instantiate(FindEnemyKind("enemy_johnny")->prefab, nullptr, {place}).GetComponent<EnemyFSM>()};
        EnemyCollection::AddEnemies(added);
    }
    static void ExpectACleanStart() {
        const Character& hero = *Character::instance;
        EXPECT_TRUE(hero.SkinHost().BodyRenderer().Enabled()) << "he cannot be seen";
        EXPECT_FLOAT_EQ(hero.Animations().AnimatorSpeed(), 1);
        EXPECT_TRUE(AttackerModule::instance->Weapon()) << "he has no weapon";
        EXPECT_FALSE(AttackerModule::instance->Attacking());
    }
};

TEST_P(AttackInLevelsTest, HeWinsWhileHeFights) {
    StartArmed();
    const Vec3 exit = LevelEndNode::instance->Object().Position();
    for (const float before : {9.0f, 6.0f, 4.0f, 2.5f, 1.5f}) AddGuard(exit - kForward * before);
    ASSERT_TRUE(PlayLevel()) << "he never got out";
    ExpectACleanStart();
}

TEST_P(AttackInLevelsTest, TheLevelIsLeftInTheMiddleOfAnAttack) {
    for (const float moment : {0.1f, 0.3f, 0.5f}) {
        StartArmed();
        AddGuard(HeroPlace() + kForward * 1.5f);
        EXPECT_TRUE(PassUntil([] { return AttackerModule::instance->Attacking(); }, 10));
        Pass(moment);
        const Ref<LevelFlowController> left = LevelFlowController::instance;
        Game().LoadScene(Level());
        LetGo();
        ASSERT_TRUE(PassUntil([&] { return !left && InLevel(); }));
        ExpectACleanStart();
        End();
    }
}

INSTANTIATE_TEST_SUITE_P(Weapons, AttackInLevelsTest,
                         testing::Values("weapon_stomp", "weapon_blinkdagger", "weapon_blackgoosymbiont",
                                         "weapon_jaws", "weapon_chain", "weapon_duskwing",
                                         "weapon_sleekhandawp"),
                         [](const auto& info) { return std::string(info.param); });

// With weapons that pull an enemy to the hero.
class PulledInLevelsTest : public AttackInLevelsTest {};

TEST_P(PulledInLevelsTest, FallsWhenHeDies) {
    StartArmed();
    AddGuard(HeroPlace() + kForward * 1.5f);
    const Ref<EnemyFSM> guard = EnemyCollection::AllEnemies().back();
    ASSERT_TRUE(PassUntil([&] { return guard->Died(); }, 10));
    Pass(2);
    EXPECT_LT(guard->HitBone().Position().y, 0.7f) << "he still stands";
}

// Behind the exit's doors the hero could no longer reach the enemy.
TEST_P(PulledInLevelsTest, StaysBeforeTheExit) {
    StartArmed();
    const Vec3 threshold = LevelEndNode::instance->Object().Position();
    AddGuard(threshold - kForward);
    EnemyFSM& guard = *EnemyCollection::AllEnemies().back();
    Pull pull(8, 0.2f);
    for (int tick = 0; tick < 45; ++tick) {
        Game().Tick();
        pull.Step(guard, threshold + kForward);
    }
    EXPECT_LT(guard.Position().z, threshold.z);
}

// The hero runs into an enemy who has a wall behind him.
TEST_P(PulledInLevelsTest, IsNotPressedIntoAWall) {
    StartArmed();
    constexpr float kWall = 1;
    constexpr float kShoved = 0.14f;  // metres from the wall that a guard keeps even when he is shoved
    AddGuard({kWall + 0.4f, 0, 6.5f});
    EnemyFSM& guard = *EnemyCollection::AllEnemies().back();
    guard.GetDamageable().health = 1000;
    float least = guard.Position().x;
    for (int tick = 0; tick < 90 * 15; ++tick) {
        Steer(guard.Position() - HeroPlace());
        Game().Tick();
        least = std::min(least, guard.Position().x);
    }
    EXPECT_GT(least, kWall + kShoved);
}

INSTANTIATE_TEST_SUITE_P(Weapons, PulledInLevelsTest, testing::Values("weapon_chain"));

// With weapons that let the hero leap to where an enemy stands.
class LeapsInLevelsTest : public AttackInLevelsTest {};

TEST_P(LeapsInLevelsTest, PressNobodyIntoAWall) {
    StartArmed();
    constexpr float kAtWall = 1.3f;
    AddGuard({kAtWall, 0, 6.5f});
    EnemyFSM& guard = *EnemyCollection::AllEnemies().back();
    guard.GetDamageable().health = 1000;
    float least = kAtWall;
    for (int leap = 0; leap < 40; ++leap) {
        const float side = 0.4f * static_cast<float>(leap % 5 - 2);
        Character::instance->Object().SetPosition(guard.Position() + Vec3(1.5f, 0, side));
        for (int tick = 0; tick < 130; ++tick) {
            Game().Tick();
            least = std::min(least, guard.Position().x);
        }
    }
    EXPECT_NEAR(least, kAtWall, 0.1f);
}

INSTANTIATE_TEST_SUITE_P(Weapons, LeapsInLevelsTest,
                         testing::Values("weapon_stomp", "weapon_blackgoosymbiont"),
                         [](const auto& info) { return std::string(info.param); });

// With weapons that let the hero take a killed enemy's form. The enemy's own body is hidden until the hero
// leaves the form.
class FormsInLevelsTest : public AttackInLevelsTest {};

TEST_P(FormsInLevelsTest, TheirBodiesComeOutOfTheHeroAndLieOnTheFloor) {
    StartArmed();
    AddGuard(HeroPlace() + kForward * 1.5f);
    const EnemyFSM& guard = *EnemyCollection::AllEnemies().back();
    const SceneObject& hips = guard.GetSkinHost()->RootBone().Object();
    const auto isSeen = [&] { return guard.GetSkinHost()->BodyRenderer().Enabled(); };
    ASSERT_TRUE(PassUntil([&] { return guard.Died() && !isSeen(); }, 10));
    Gameplay::Stop();
    Pass(10);
    EXPECT_FALSE(isSeen()) << "he solves a puzzle";
    Gameplay::Resume();
    ASSERT_TRUE(PassUntil(isSeen, 10));
    EXPECT_LT(glm::length(ToXZ(hips.Position() - HeroPlace())), 0.3f);
    Pass(3);
    EXPECT_NEAR(hips.Position().y, 0.15f, 0.15f);
}

INSTANTIATE_TEST_SUITE_P(Weapons, FormsInLevelsTest, testing::Values("weapon_blackgoosymbiont"));

// With weapons whose victims end in a way of their own: burnt, eaten or flat, for example.
class BodiesInLevelsTest : public AttackInLevelsTest {};

TEST_P(BodiesInLevelsTest, AreNotCutInTwoAsWell) {
    StartArmed();
    const Ref<EnemyFSM> zombie =
        Instantiate(FindEnemyKind("enemy_zombie")->prefab, nullptr, {HeroPlace() + kForward * 1.5f})
            .GetComponent<EnemyFSM>();
    EnemyFSM* const added[] = {zombie.Get()};
    EnemyCollection::AddEnemies(added);
    ASSERT_TRUE(SlicedEnemiesController::TryGetSlicedEnemy(*zombie));
    ASSERT_TRUE(PassUntil([&] { return zombie->Died(); }, 10));
    EXPECT_FALSE(SlicedEnemiesController::TryGetSlicedEnemy(*zombie));
}

INSTANTIATE_TEST_SUITE_P(Weapons, BodiesInLevelsTest,
                         testing::Values("weapon_fireball", "weapon_frostball", "weapon_mustard",
                                         "weapon_jaws", "weapon_stomp"),
                         [](const auto& info) { return std::string(info.param); });

}  // namespace
}  // namespace game
