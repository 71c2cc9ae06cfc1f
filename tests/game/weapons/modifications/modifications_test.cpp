#include "engine/animation/animator.h"
#include "engine/core/enum_names.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "game/character/skin_host.h"
#include "game/enemies/brain/module_kinds.h"
#include "game/enemies/kinds/non_enemy.h"
#include "game/enemies/kinds/zombies.h"
#include "game/weapons/modifications/drag.h"
#include "game/weapons/modifications/hero_blow.h"
#include "game/weapons/modifications/shock_mod.h"
#include "game/weapons/modifications/upgrades_test.h"
#include "support/silent_sounds.h"

// What every modification of a weapon keeps to.
namespace game {
namespace {

using modifications::Modification;

constexpr float kLongest = 60;  // seconds; a shrunk enemy runs in circles for 18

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

// --- tables of what single upgrades do beside their effect on health

TEST_F(UpgradesTest, SomeTakeThePlaceOfWhatTheWeaponOrItsShotDoes) {
    using namespace modifications;
    struct Situation {
        const char* what;
        Modification upgrade;
        bool replaces = false, disarms = false;
    };
    const Situation situations[] = {
        {.what = "explodes", .upgrade = Explodes(2)},
        {.what = "panic bomb", .upgrade = PanicBomb(), .replaces = true, .disarms = true},
        {.what = "fattens", .upgrade = Fattens()},
        {.what = "fattens, better", .upgrade = Fattens(true), .replaces = true},
        {.what = "poisons", .upgrade = Poisons()},
        {.what = "poisons, better", .upgrade = Poisons(true), .replaces = true},
        {.what = "ice bomb", .upgrade = IceBomb(), .replaces = true},
        {.what = "charms", .upgrade = Charms()},
        {.what = "charms, better", .upgrade = Charms(true), .replaces = true},
        {.what = "zombifies", .upgrade = Zombifies()},
        {.what = "zombifies, better", .upgrade = Zombifies(true), .replaces = true},
        {.what = "shocks", .upgrade = Shocks(), .disarms = true},
        {.what = "chain lightning", .upgrade = ChainLightning(2), .replaces = true, .disarms = true}};
    const Modification own = Explodes(2);
    PlayerProjectile& shot = AddShot(kPlace);
    for (const Situation& now : situations) {
        const TableRow row(now.what);
        weapon.upgrader->intrinsicMods = {own.get()};
        now.upgrade->OnUpgradeApply(weapon);
        EXPECT_EQ(weapon.upgrader->intrinsicMods.empty(), now.replaces);
        shot.damage = 1;
        now.upgrade->OnProjectileLaunch(weapon, &shot);
        EXPECT_EQ(shot.damage == 0, now.disarms);
    }
}

TEST_F(UpgradesTest, WhatTheyDoIsSeenForAWhile) {
    using namespace modifications;
    struct Situation {
        const char* effect;
        Modification upgrade;
        float longest;  // seconds
        bool onTheDead = false;
    };
    for (const Situation& now : {Situation{"Flames", Burns(), 4, true},
                                 {"Electricity", Shocks(), 2},
                                 {"Lightning", ChainLightning(2), 1},
                                 {"Whirlwind", ForceWhirlwind(), 5},
                                 {"Frost hit", IceBomb(), 3},
                                 {"Frost ring", IceBomb(), 6},
                                 {"Ice smoke", Frost(), 4}}) {
        const TableRow row(now.effect);
        const auto seen = [&] {
            return std::ranges::any_of(world.FindAll<ParticleSystem>(),
                                       [&](const ParticleSystem* part) {
                                           return part->IsPlaying() && part->Object().Name() == now.effect;
                                       }) ||
                   std::ranges::any_of(world.FindAll<SpriteRenderer>(), [&](const SpriteRenderer* part) {
                       return part->sprite && part->Object().Name() == now.effect;
                   });
        };
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
        AddAwake(kBeside);
        if (now.onTheDead) Kill(enemy);
        Strike(now.upgrade, enemy);
        EXPECT_TRUE(PassUntil(seen, 1));
        EXPECT_TRUE(PassUntil([&] { return !seen(); }, now.longest)) << "too long";
    }
}

TEST_F(UpgradesTest, EachIsHeard) {
    using namespace modifications;
    using enum AudioPlace;
    struct Situation {
        Modification upgrade;
        float health;  // 0: the enemy is dead before the hit
        AudioPlace sound;
    };
    const Situation situations[] = {{Explodes(2), 4, Explosion},
                                    {Fattens(), 1, Crispy_Fries_Hit},
                                    {Poisons(), 4, Plague_Poison_Impact},
                                    {Poisons(), 1, Crispy_Fries_Hit},
                                    {Frost(), 4, Enemy_Freeze},
                                    {Frost(), 1, Enemy_Crack},
                                    {IceBomb(), 4, Enemy_Freeze},
                                    {Charms(), 4, Plague_Zombify},
                                    {Zombifies(), 0, Plague_Zombify},
                                    {Shocks(), 1, MP5_Electrify},
                                    {Burns(), 0, Fireball_Burn},
                                    {ForceWhirlwind(), 4, Glowbrand_Force},
                                    {ForceWhirlwind(), 4, Strike_glowbrand}};
    std::vector<AudioPlace> played;
    for (const Situation& now : situations) played.push_back(now.sound);
    const SilentSounds sounds(played);
    for (const Situation& now : situations) {
        const TableRow row(std::string(NameOf(now.sound)));
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", std::max(now.health, 1.0f));
        if (now.health == 0) Kill(enemy);
        Pass(1.1f);  // until the previous sound is over
        Strike(now.upgrade, enemy);
        EXPECT_TRUE(PassUntil([&] { return sounds.IsHeard(now.sound); }, 2));
    }
}

TEST_F(UpgradesTest, WhoIsLostPanics) {
    using namespace modifications;
    for (const auto& [name, upgrade] : {std::pair("panic bomb", PanicBomb()),
                                        {"fattens", Fattens()},
                                        {"poisons", Poisons()},
                                        {"shrinks", Shrinks()},
                                        {"whirlwind", ForceWhirlwind()}}) {
        const TableRow row(name);
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
        Strike(upgrade, enemy);
        EXPECT_TRUE(PassUntil([&] { return enemy.GetComponent<Animator>()->IsInState("Panic"); }, 0.5f));
    }
}

TEST_F(UpgradesTest, AWideSwingReachesAllAround) {
    for (const bool wide : {false, true}) {
        const TableRow row(wide ? "wide" : "plain");
        WeaponGameplayController& sword = Take("weapon_quannkatana");
        if (wide) modifications::WideSwing(3.4f, 360)->OnUpgradeApply(sword);
        AttackerModule::instance->SetPaused(false);
        const EnemyFSM &before = AddEnemy({0, 0, 1.2f}), &behind = AddEnemy({0, 0, -2}, 9),
                       &aside = AddEnemy({2.8f, 0, 0}, 9);
        EXPECT_TRUE(PassUntil([&] { return before.Died(); }, 3));
        Pass(0.2f);
        EXPECT_EQ(Health(behind) < 9, wide);
        EXPECT_EQ(Health(aside) < 9, wide);
        AttackerModule::instance->SetPaused(true);
    }
}

}  // namespace
}  // namespace game
