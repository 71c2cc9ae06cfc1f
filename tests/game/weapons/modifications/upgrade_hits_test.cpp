#include "engine/animation/animator.h"
#include "engine/animation/ragdoll.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/key_on_character.h"
#include "game/character/skin_host.h"
#include "game/core/play/gameplay.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/breakable.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/module_kinds.h"
#include "game/enemies/kinds/non_enemy.h"
#include "game/enemies/kinds/zombies.h"
#include "game/level_content/minigames/wire.h"
#include "game/weapons/attack/reloaders.h"
#include "game/weapons/modifications/shock_mod.h"
#include "support/thrower_test.h"
#include "templates/weapons/modifications/weapon_modifications.h"

namespace game {
namespace {

using modifications::Modification;

class Crate final : public Breakable {
    bool ShouldBreak(BreakSource) const override { return true; }
    void BreakVirtual(Vec3, Vec3) override {}
};

// What an upgrade's hit does to whom it strikes and to those around him. All of them look at the hero, but do
// not know him; what brings the hit to them does no harm of its own.
class UpgradeHitsTest : public ThrowerTest {
protected:
    static constexpr float kTough = 9;  // health of those around
    static constexpr Vec3 kPlace{0, 0, -4}, kBeside = kPlace + kRight * 1.3f;

    UpgradeHitsTest() {
        Pass(0.3f);
        AttackerModule::instance->SetPaused(true);
    }

    EnemyFSM& AddAwake(Vec3 place, const std::string& kind = "enemy_johnny", float health = kTough) {
        EnemyFSM& enemy = AddGuard(place, kind, health);
        enemy.GetDamageable().criticalDamage = Damageable::CriticalDamage::None;
        enemy.Unstun();
        return enemy;
    }
    // Something that flew there from the hero and stops.
    PlayerProjectile& AddShot(Vec3 place) {
        const Vec3 way = Normalized(place - hero.Position());
        SceneObject& object = Instantiate(kKnife, nullptr, {place - way * 0.3f + kUp});
        PlayerProjectile& shot = *object.GetComponent<PlayerProjectile>();
        shot.SetConstantFlightDirection(way);
        shot.SetTargetRoleMask(UnitRole::Enemy);
        return shot;
    }
    PlayerProjectile& Strike(const Modification& upgrade, EnemyFSM& enemy) {
        kept_.push_back(upgrade);
        upgrade->OnUpgradeApply(weapon);
        PlayerProjectile& shot = AddShot(enemy.Position());
        upgrade->OnHit(weapon, &shot, &enemy);
        return shot;
    }
    void Kill(EnemyFSM& enemy) {
        enemy.GetDamageable().DisableImmunity();
        enemy.GetHit(HitType::UnreflectableDirect, nullptr, 100, kZero);
    }
    void Clear() {
        for (const Ref<EnemyFSM>& enemy : std::vector(EnemyCollection::AllEnemies()))
            if (enemy) Destroy(enemy->Object());
        world.Tick();
    }

    static float Health(const EnemyFSM* enemy) {
        return enemy ? std::max(enemy->GetDamageable().Health(), 0.0f) : 0;
    }
    static bool Frozen(const EnemyFSM& enemy) {
        return enemy.GetComponent<EnemyBuffHost>()->ContainsBuff(kFreezeBuff);
    }
    const Renderer& ZoneUnderHero() {
        const auto parts = hero.GetComponentsInChildren<MeshRenderer>();
        return **std::ranges::find_if(
            parts, [](const MeshRenderer* part) { return part->Object().Name() == "Glowbrand zone"; });
    }
    float FromHero(const EnemyFSM& enemy) { return glm::distance(enemy.Position(), hero.Position()); }

    WeaponGameplayController& weapon = Take("weapon_pistol");

private:
    std::vector<Modification> kept_;  // some work on
};

TEST_F(UpgradeHitsTest, HurtAtOnceOrLaterAndHowFarAround) {
    struct Situation {
        const char* what;
        Modification upgrade;
        const char* kind;
        float health, after;  // seconds
        float struck, beside, stunned, away;
    };
    using namespace modifications;
    const Situation situations[] = {
        {"a blast leaves out whom it struck", Explodes(2), "enemy_johnny", 4, 0, 0, 1, 0, 0},
        {"a bomb in a body waits", StickyBomb(), "enemy_johnny", 4, 0.9f, 0, 0, 0, 0},
        {"and hurts him too", StickyBomb(), "enemy_johnny", 4, 1.1f, 1, 1, 0, 0},
        {"a running bomb waits", PanicBomb(), "enemy_johnny", 4, 1.9f, 0, 0, 0, 0},
        {"and hurts him too", PanicBomb(), "enemy_johnny", 4, 2.1f, 1, 1, 0, 0},

        {"fries let the weak swell", Fattens(), "enemy_johnny", 1, 0.5f, 0, 0, 0, 0},
        {"until they burst", Fattens(), "enemy_johnny", 1, 0.7f, 1, 1, 0, 0},
        {"the strong only feel them", Fattens(), "enemy_johnny", 2, 1, 1, 0, 0, 0},
        {"and so does gold", Fattens(), "enemy_goldenrunner", 1, 0, 1, 0, 0, 0},
        {"and a boss", Fattens(), "boss_tompson", 1, 0, 1, 0, 0, 0},
        {"and who has a shield", Fattens(), "enemy_withshield", 1, 0, 1, 0, 0, 0},
        {"a potion takes longer", Poisons(), "enemy_johnny", 1, 1.2f, 0, 0, 0, 0},
        {"and lets him run off to burst", Poisons(), "enemy_johnny", 1, 1.4f, 1, 0, 0, 0},
        {"the strong only taste it", Poisons(), "enemy_johnny", 2, 2, 1, 0, 0, 0},
        {"and so do the dead", Poisons(), "enemy_zombie", 1, 0, 1, 0, 0, 0},

        {"frost goes through a shield", Frost(), "enemy_withshield", 4, 0, 1, 0, 0, 0},
        {"a shock", Shocks(), "enemy_johnny", 4, 1, 1, 0, 0, 0},
        {"lightning jumps on", ChainLightning(2), "enemy_johnny", 1, 0, 1, 1, 0, 0},
        {"gold has no heart", Charms(), "enemy_goldenrunner", 4, 9, 1, 0, 0, 0},
        {"a whirlwind gathers", ForceWhirlwind(), "enemy_johnny", 4, 0.7f, 0, 0, 0, 0},
        {"and strikes all", ForceWhirlwind(), "enemy_johnny", 4, 0.9f, 2, 2, 0, 0},
    };
    for (const Situation& now : situations) {
        SCOPED_TRACE(std::string(now.what) + ", " + now.kind);
        const Ref<EnemyFSM> enemies[] = {&AddAwake(kPlace, now.kind, now.health), &AddAwake(kBeside),
                                         &AddGuard(kPlace - kRight * 1.3f, "enemy_johnny", kTough),
                                         &AddAwake(kPlace + kRight * 7.0f)};
        Strike(now.upgrade, *enemies[0]);
        Pass(now.after);
        EXPECT_EQ(now.health - Health(enemies[0].Get()), now.struck);
        EXPECT_EQ(kTough - Health(enemies[1].Get()), now.beside);
        EXPECT_EQ(kTough - Health(enemies[2].Get()), now.stunned);
        EXPECT_EQ(kTough - Health(enemies[3].Get()), now.away);
        Clear();
    }
}

TEST_F(UpgradeHitsTest, AnIceBombFreezesAllAroundButBossesAndGold) {
    struct Situation {
        const char* kind;
        float health, lost;
        bool frozen, besideFrozen;
    };
    const Situation situations[] = {
        {"enemy_johnny", 2, 0, true, true},  {"enemy_heavyjohnny", 3, 1, true, true},
        {"enemy_zombie", 1, 0, true, true},  {"boss_tompson", 3, 1, false, true},
        {"boss_tompson", 1, 0, true, false}, {"enemy_goldenrunner", 3, 1, false, false},
    };
    for (const Situation& now : situations) {
        SCOPED_TRACE(std::string(now.kind) + ", health " + std::to_string(now.health));
        EnemyFSM& struck = AddAwake(kPlace, now.kind, now.health);
        const EnemyFSM &beside = AddAwake(kBeside), &boss = AddAwake(kPlace - kRight * 1.3f, "boss_tompson");
        Strike(modifications::IceBomb(), struck);
        EXPECT_EQ(now.health - Health(&struck), now.lost);
        EXPECT_EQ(Frozen(struck), now.frozen);
        EXPECT_EQ(Frozen(beside), now.besideFrozen);
        EXPECT_FALSE(Frozen(boss));
        Clear();
    }
}

TEST_F(UpgradeHitsTest, WhoIsFrozenBreaksAndFreezesNewcomersOnly) {
    const Modification bomb = modifications::IceBomb();  // for four seconds
    EnemyFSM& struck = AddAwake(kPlace, "enemy_johnny", 3);
    Strike(bomb, struck);
    Pass(3);
    const EnemyFSM& newcomer = AddAwake(kBeside);
    Strike(bomb, struck);
    EXPECT_EQ(Health(&struck), 2);
    EXPECT_TRUE(Frozen(newcomer));
    Pass(1.2f);
    EXPECT_FALSE(Frozen(struck));
    EXPECT_TRUE(Frozen(newcomer));
}

TEST_F(UpgradeHitsTest, WhoIsTooToughToShrinkIsHurt) {
    const std::tuple<const char*, float, bool> situations[] = {
        {"enemy_johnny", 5, true},       {"enemy_melee", 2, false},  {"enemy_melee", 1, true},
        {"enemy_heavyjohnny", 2, false}, {"enemy_zombie", 2, false}, {"enemy_zombie", 1, true},
        {"boss_tompson", 2, false},      {"boss_tompson", 1, true},  {"enemy_goldenrunner", 3, false}};
    for (const auto& [kind, health, shrinks] : situations) {
        SCOPED_TRACE(std::string(kind) + ", health " + std::to_string(health));
        EnemyFSM& enemy = AddAwake(kPlace, kind, health);
        const float size = enemy.Object().LocalScale().x;
        Strike(modifications::Shrinks(), enemy);
        EXPECT_EQ(enemy.Object().LocalScale().x, shrinks ? size / 2 : size);
        EXPECT_EQ(Health(&enemy), shrinks ? health : health - 1);
        Pass(3);
        if (shrinks) EXPECT_TRUE(enemy.Stunned()) << "for good";
        Clear();
    }
}

TEST_F(UpgradeHitsTest, AShrunkOneRunsUntilTheHeroStepsOnHimOrHisTimeIsUp) {
    const Modification ray = modifications::Shrinks();
    for (const bool steps : {true, false}) {
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 5);
        Strike(ray, enemy);
        Pass(1);
        Strike(ray, enemy);
        EXPECT_EQ(Health(&enemy), 5) << "he has had enough";
        EXPECT_EQ(enemy.Object().LocalScale().x, 0.5f);
        EXPECT_NEAR(glm::distance(enemy.Position(), kPlace), 0.5f, 0.2f) << "he runs round and round";
        if (steps) Mover().Body().Teleport(enemy.Position());
        EXPECT_NEAR(TimeUntil([&] { return enemy.Died(); }, 30), steps ? 0.1f : 17, steps ? 0.1f : 1);
        Pass(0.1f);
        EXPECT_LT(enemy.TryGetRagdoll()->Object().LocalScale().z, 0.1f) << "flat";
        Mover().Body().Teleport(kZero);
        Clear();
    }
}

TEST_F(UpgradeHitsTest, APlagueRaisesOnlyWhomItKilledAndNoBoss) {
    const std::tuple<const char*, bool, size_t> situations[] = {{"enemy_johnny", true, 1},
                                                                {"enemy_johnny", false, 0},
                                                                {"enemy_zombie", true, 0},
                                                                {"enemy_goldenrunner", true, 0},
                                                                {"boss_tompson", true, 0}};
    for (const auto& [kind, killed, risen] : situations) {
        SCOPED_TRACE(std::string(kind) + (killed ? ", killed" : ""));
        EnemyFSM& enemy = AddAwake(kPlace, kind);
        if (killed) Kill(enemy);
        Strike(modifications::Zombifies(), enemy);
        EXPECT_EQ(world.FindAll<MyZombieFSM>().size(), risen);
        for (MyZombieFSM* zombie : world.FindAll<MyZombieFSM>()) Destroy(zombie->Object());
        Clear();
    }
}

TEST_F(UpgradeHitsTest, CharmsWearOffALittleThenForGood) {
    EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 4);
    Strike(modifications::Charms(), enemy);
    for (const auto& [seconds, health] : {std::pair{7.9f, 4.0f}, {0.2f, 3.0f}, {3.8f, 3.0f}, {0.2f, 0.0f}}) {
        Pass(seconds);
        EXPECT_EQ(enemy.GetDamageable().Health(), health);
    }
}

TEST_F(UpgradeHitsTest, PoisonSpreadsFromWeakToWeakWhenUpgraded) {
    EnemyFSM& first = AddAwake(kPlace, "enemy_johnny", 1);
    const EnemyFSM &second = AddAwake(kPlace + kRight * 2.0f, "enemy_johnny", 1),
                   &third = AddAwake(kPlace + kRight * 4.5f, "enemy_johnny", 1),
                   &strong = AddAwake(kPlace + Vec3(2, 0, 1));
    SceneObject& thing = AddBox(kPlace + Vec3(1, 0.5f, 1.5f), Vec3(0.3f));
    const Breakable& crate = thing.AddComponent<Crate>();
    Strike(modifications::Poisons(true), first);
    struct Moment {
        float after;  // seconds
        bool firstDead, secondDead, thirdDead;
        float strongLost;
    };
    for (const Moment& now : {Moment{1.2f, false, false, false, 0},
                              {0.2f, true, false, false, 1},
                              {0.5f, true, false, false, 1},
                              {0.2f, true, true, false, 2},
                              {0.7f, true, true, true, 2}}) {
        Pass(now.after);
        EXPECT_EQ(first.Died(), now.firstDead);
        EXPECT_EQ(crate.Broken(), now.firstDead);
        EXPECT_EQ(second.Died(), now.secondDead);
        EXPECT_EQ(third.Died(), now.thirdDead);
        EXPECT_EQ(kTough - Health(&strong), now.strongLost);
    }
}

TEST_F(UpgradeHitsTest, APlainPotionKillsTheWeakAroundAtOnce) {
    EnemyFSM &first = AddAwake(kPlace, "enemy_johnny", 1), &second = AddAwake(kBeside, "enemy_johnny", 1);
    Strike(modifications::Poisons(), first);
    Pass(1.2f);
    second.Object().SetPosition(first.Position() + kRight);  // he ran away
    Pass(0.2f);
    EXPECT_TRUE(second.Died());
}

TEST_F(UpgradeHitsTest, AHookDragsEverybodyNearAndFlingsSomeAway) {
    struct Situation {
        const char* kind;
        float health, caught, struck;  // what he loses when
        bool dazed, flung;
    };
    const Situation situations[] = {{"enemy_johnny", 5, 1, 2, true, true},
                                    {"enemy_johnny", 1, 0, 1, true, false},
                                    {"enemy_zombie", 5, 1, 2, true, false},
                                    {"enemy_melee", 5, 1, 2, false, false},
                                    {"boss_tompson", 5, 0, 1, false, true}};  // he leaps off himself
    const Modification hook = modifications::ChainPull(0.5f);
    for (const Situation& now : situations) {
        SCOPED_TRACE(std::string(now.kind) + ", health " + std::to_string(now.health));
        Stats().AddHealthArmor(0, -Stats().Armor());
        EnemyFSM& enemy = AddAwake(kPlace * 1.4f, now.kind, now.health);
        PlayerProjectile& shot = Throw(kChainHook, {&enemy});
        hook->OnUpgradeApply(weapon);
        hook->OnProjectileLaunch(weapon, &shot);
        EXPECT_TRUE(world.FindFirst<Wire>());
        hook->OnHit(weapon, &shot, &enemy);
        EXPECT_EQ(Stats().Armor(), 0.5f);
        Pass(0.55f);
        EXPECT_EQ(now.health - Health(&enemy), now.caught);
        EXPECT_FALSE(world.FindFirst<Wire>());
        EXPECT_LT(FromHero(enemy), 1.5f);
        Pass(0.1f);
        EXPECT_EQ(now.health - Health(&enemy), now.struck);
        EXPECT_EQ(enemy.Stunned(), now.dazed);
        Pass(0.3f);
        EXPECT_EQ(FromHero(enemy) > 2.5f, now.flung);
        Pass(0.7f);
        EXPECT_EQ(enemy.Stunned(), enemy.Died());
        Clear();
    }
}

TEST_F(UpgradeHitsTest, NothingIsLeftOfWhoIsEaten) {
    for (const bool eats : {true, false}) {
        const Modification hook = modifications::ChainPull(0, eats);
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
        PlayerProjectile& shot = Throw(kChainHook, {&enemy});
        hook->OnProjectileLaunch(weapon, &shot);
        hook->OnHit(weapon, &shot, &enemy);
        Pass(0.7f);
        EXPECT_TRUE(enemy.Died());
        EXPECT_EQ(enemy.GetSkinHost()->BodyRenderer().Enabled(), !eats);
        Clear();
    }
}

TEST_F(UpgradeHitsTest, AWideSwingReachesAllAround) {
    for (const bool wide : {false, true}) {
        WeaponGameplayController& sword = Take("weapon_quannkatana");
        if (wide) modifications::WideSwing(3.4f, 360)->OnUpgradeApply(sword);
        AttackerModule::instance->SetPaused(false);
        const EnemyFSM &before = AddEnemy({0, 0, 1.2f}), &behind = AddEnemy({0, 0, -2}, 9),
                       &aside = AddEnemy({2.8f, 0, 0}, 9);
        EXPECT_LT(TimeUntil([&] { return before.Died(); }), 3);
        Pass(0.2f);
        EXPECT_EQ(Health(&behind) < 9, wide);
        EXPECT_EQ(Health(&aside) < 9, wide);
        AttackerModule::instance->SetPaused(true);
        Clear();
    }
}

TEST_F(UpgradeHitsTest, AHookLetsGoOfWhoeverDiesAndOfWhomItMissed) {
    const Modification hook = modifications::ChainPull();
    hook->OnUpgradeApply(weapon);
    for (const bool dies : {true, false}) {
        EnemyFSM &aimedAt = AddAwake(kPlace), &inTheWay = AddAwake(kPlace * 0.5f);
        PlayerProjectile& shot = Throw(kChainHook, {&aimedAt});
        hook->OnProjectileLaunch(weapon, &shot);
        if (dies) {
            Kill(aimedAt);
        } else {
            hook->OnHit(weapon, &shot, &inTheWay);
        }
        Pass(0.1f);
        EXPECT_FALSE(world.FindFirst<Wire>());
        EXPECT_EQ(Health(&inTheWay), dies ? kTough : kTough - 1);
        EXPECT_FALSE(inTheWay.Stunned());
        Clear();
    }
}

TEST_F(UpgradeHitsTest, AWhirlwindSucksInWhoIsNotBehindAWall) {
    EnemyFSM& struck = AddAwake({0, 0, -3});
    const EnemyFSM &open = AddAwake({3, 0, 0}), &boxer = AddAwake({0, 0, 3}, "enemy_melee"),
                   &walled = AddAwake({-3, 0, 0}), &away = AddAwake({6, 0, 0});
    AddBox({-1.5f, 1, 0}, {0.2f, 2, 3});
    Strike(modifications::ForceWhirlwind(), struck);
    world.Tick();
    const auto zone = [&] { return ZoneUnderHero().SharedMaterial()->GetColor().a; };
    EXPECT_GT(zone(), 0.5f);
    Pass(0.7f);
    EXPECT_EQ(zone(), 0);
    for (const EnemyFSM* pulled : std::initializer_list<const EnemyFSM*>{&struck, &open, &boxer}) {
        EXPECT_LT(FromHero(*pulled), 2);
        EXPECT_GT(pulled->Position().y, 0.3f);
    }
    EXPECT_EQ(walled.Position().x, -3);
    EXPECT_EQ(away.Position().x, 6);
    Pass(0.15f);
    EXPECT_TRUE(open.Stunned());
    EXPECT_FALSE(boxer.Stunned());
    Pass(0.9f);
    EXPECT_GT(FromHero(open), 3);
    EXPECT_LT(FromHero(boxer), 2);
    Pass(0.2f);
    EXPECT_FALSE(open.Stunned());
    EXPECT_EQ(Health(&walled), kTough);
}

TEST_F(UpgradeHitsTest, WhoBurnsAwayIsNeitherFoundNorTouched) {
    EnemyFSM& enemy = AddAwake(kPlace);
    const auto look = [&] { return enemy.GetSkinHost()->BodyRenderer().SharedMaterial(); };
    const auto own = look();
    Strike(modifications::Burns(), enemy);
    EXPECT_EQ(look(), own);
    Kill(enemy);
    Strike(modifications::Burns(), enemy);
    EXPECT_NE(look(), own);
    EXPECT_FALSE(enemy.TryGetRagdoll()->CanBodyBeSeen());
    Pass(0.5f);
    EXPECT_TRUE(enemy.TryGetRagdoll()->IsCollidersEnabled());
    EXPECT_LT(look()->GetFloat("_DissolveValue"), 0.6f);
    Pass(0.6f);
    EXPECT_FALSE(enemy.TryGetRagdoll()->IsCollidersEnabled());
    EXPECT_GE(look()->GetFloat("_DissolveValue"), 1) << "nothing of him is left";
}

TEST_F(UpgradeHitsTest, WhomFrostKillsStiffensAndBurstsWhereHeLands) {
    EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
    Strike(modifications::Frost(), enemy);
    const EnemySkinHost& skin = *enemy.GetSkinHost();
    const auto& bone = skin.Ragdoll().Bodies().front();
    const float loose = bone->AngularDrag();
    Pass(0.15f);
    EXPECT_TRUE(skin.BodyRenderer().Enabled());
    EXPECT_GT(bone->AngularDrag(), loose + 3);
    Pass(1.5f);
    EXPECT_FALSE(skin.BodyRenderer().Enabled());
    EXPECT_FALSE(enemy.TryGetRagdoll()->CanBodyBeSeen());
}

TEST_F(UpgradeHitsTest, ABombInABodyThrowsItAway) {
    EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
    const SceneObject& hips = enemy.GetSkinHost()->RootBone().Object();
    Kill(enemy);
    const SceneObject& bomb = Strike(modifications::StickyBomb(), enemy).Object();
    Pass(0.95f);
    const Vec3 lies = hips.Position();
    EXPECT_TRUE(bomb.ActiveSelf());
    Pass(0.3f);
    EXPECT_GT(glm::distance(hips.Position(), lies), 0.5f);
    EXPECT_FALSE(bomb.ActiveSelf());

    const SceneObject& another = Strike(modifications::PanicBomb(), AddAwake(kPlace)).Object();
    Pass(2.1f);
    EXPECT_FALSE(another.ActiveSelf());
}

TEST_F(UpgradeHitsTest, WhatTheyDoIsSeenForAWhile) {
    using namespace modifications;
    const std::tuple<const char*, Modification, float> situations[] = {
        {"Flames", Burns(), 4},
        {"Electricity", Shocks(), 2},
        {"Lightning", ChainLightning(2), 0.8f},
        {"Whirlwind", ForceWhirlwind(), 5},
        {"Frost hit", IceBomb(), 3},
        {"Frost ring", IceBomb(), 6},
    };
    for (const auto& [effect, upgrade, seconds] : situations) {
        SCOPED_TRACE(effect);
        const auto seen = [&, name = std::string(effect)] {
            return std::ranges::any_of(world.FindAll<ParticleSystem>(),
                                       [&](const ParticleSystem* part) {
                                           return part->IsPlaying() && part->Object().Name() == name;
                                       }) ||
                   std::ranges::any_of(world.FindAll<SpriteRenderer>(), [&](const SpriteRenderer* part) {
                       return part->sprite && part->Object().Name() == name;
                   });
        };
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
        AddAwake(kBeside);
        if (upgrade == std::get<1>(situations[0])) Kill(enemy);
        Strike(upgrade, enemy);
        EXPECT_LT(TimeUntil(seen), 1);
        Pass(seconds);
        EXPECT_FALSE(seen());
        Clear();
    }
}

TEST_F(UpgradeHitsTest, LightningGoesFromOneToTheNextAndIsSeenFromAbove) {
    EnemyFSM& first = AddAwake(kPlace, "enemy_johnny", 1);
    AddAwake(kPlace + kRight * 2.0f);
    AddAwake(kPlace + kRight * 2.0f + kForward * 2.0f);
    Strike(modifications::ChainLightning(3), first);
    std::vector<std::pair<float, float>> places;  // to the right, and how much it runs there
    for (const SpriteRenderer* part : world.FindAll<SpriteRenderer>()) {
        const SceneObject& lightning = part->Object();
        if (lightning.Name() != "Lightning") continue;
        places.emplace_back(std::round(lightning.Position().x), std::round(std::abs(lightning.Up().x)));
        EXPECT_GT(std::abs(lightning.Forward().y), 0.9f);
    }
    std::ranges::sort(places);
    EXPECT_EQ(places, (std::vector<std::pair<float, float>>{{1, 1}, {2, 0}}));
}

TEST_F(UpgradeHitsTest, EachIsHeard) {
    using namespace modifications;
    using enum AudioPlace;
    struct Situation {
        Modification upgrade;
        float health;  // 0: dead already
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
    AudioPack pack;
    SceneObject& sounds = Create();
    for (const Situation& now : situations) {
        pack.sounds.push_back({.place = now.sound, .clips = {std::make_shared<AudioClip>("silence", 1.0f, [] {
                                                       return Samples{{0}};
                                                   })}});
        SceneObject& voice = sounds.AddChild("voice");
        voice.AddComponent<AudioSource>();
        voice.AddComponent<AudioEmitter>();
    }
    sounds.AddComponent<AudioManager>([&](AudioManager& manager) { manager.audioPack = &pack; });
    for (const Situation& now : situations) {
        SCOPED_TRACE(NameOf(now.sound));
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", std::max(now.health, 1.0f));
        if (now.health == 0) Kill(enemy);
        Pass(1.1f);  // the last one's is over
        Strike(now.upgrade, enemy);
        const auto isHeard = [&] {
            return std::ranges::any_of(world.FindAll<AudioEmitter>(), [&](const AudioEmitter* voice) {
                return voice->IsPlaying() && voice->MyPlace() == now.sound;
            });
        };
        EXPECT_LT(TimeUntil(isHeard, 2), 2);
        Clear();
    }
}

TEST_F(UpgradeHitsTest, WhoIsLostPanics) {
    using namespace modifications;
    const std::pair<const char*, Modification> upgrades[] = {{"panic bomb", PanicBomb()},
                                                             {"fattens", Fattens()},
                                                             {"poisons", Poisons()},
                                                             {"shrinks", Shrinks()},
                                                             {"whirlwind", ForceWhirlwind()}};
    for (const auto& [name, upgrade] : upgrades) {
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
        Strike(upgrade, enemy);
        Pass(0.4f);
        EXPECT_TRUE(enemy.GetComponent<Animator>()->IsInState("Panic")) << name;
        Clear();
    }
}

TEST_F(UpgradeHitsTest, WhoIsFedSwells) {
    for (const Modification& upgrade : {modifications::Fattens(), modifications::Poisons()}) {
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
        Strike(upgrade, enemy);
        const auto belly = [&] {
            return enemy.GetSkinHost()->BodyRenderer().SharedMaterial()->GetFloat("_PoofMax");
        };
        const float slim = belly();
        Pass(0.5f);
        EXPECT_GT(belly(), slim + 0.2f);
        Clear();
    }
}

TEST_F(UpgradeHitsTest, WhoIsCharmedHandsOverTheKey) {
    hero.GetOrAddComponent<KeyOnCharacter>();
    world.Tick(2);
    EnemyFSM& enemy = AddAwake(kPlace, "enemy_keyholder");
    Strike(modifications::Charms(), enemy);
    Pass(2);
    EXPECT_TRUE(KeyOnCharacter::instance->HasKey());
}

TEST_F(UpgradeHitsTest, ShardsFlyOnFromTheHit) {
    struct Situation {
        int count;
        bool struck;
        size_t shards;
    };
    for (const Situation& now : {Situation{2, false, 2}, {3, true, 3}, {3, false, 2}, {1, true, 1}}) {
        SCOPED_TRACE(testing::Message() << now.count << (now.struck ? " at somebody" : " at a wall"));
        EnemyFSM& enemy = AddAwake(kPlace);
        const Modification shards = modifications::Shards(now.count);
        PlayerProjectile& shot = AddShot(kPlace);
        shards->OnHit(weapon, &shot, now.struck ? &enemy : nullptr);
        Destroy(shot.Object());
        Pass(0.06f);
        EXPECT_EQ(world.FindAll<PlayerProjectile>().size(), now.shards);
        for (PlayerProjectile* shard : world.FindAll<PlayerProjectile>()) Destroy(shard->Object());
        Clear();
    }
}

TEST_F(UpgradeHitsTest, ShardsLookForSomebodyElse) {
    for (const bool explode : {false, true}) {
        EnemyFSM &struck = AddAwake(kPlace), &aside = AddAwake(kPlace + Vec3(3, 0, -3)),
                 &next = AddAwake(kPlace + Vec3(2.7f, 0, -2.7f)), &back = AddAwake(kPlace + kForward * 2.0f);
        Strike(modifications::Shards(3, explode), struck);
        Pass(0.1f);
        EXPECT_TRUE(IsMarked(aside)) << "the hero turns to others";
        Pass(0.9f);
        EXPECT_EQ(Health(&struck), kTough);
        EXPECT_LT(Health(&aside), kTough);
        EXPECT_EQ(Health(&next) < kTough, explode);
        EXPECT_EQ(Health(&back), kTough);
        Clear();
    }
}

TEST_F(UpgradeHitsTest, ABlastIsHeardAsFarAsEightMetres) {
    EnemyFSM& struck = AddAwake(kPlace);
    const EnemyFSM &near = AddAwake(kPlace + kRight * 7.5f), &far = AddAwake(kPlace + kRight * 8.5f);
    Strike(modifications::Explodes(2), struck);
    EXPECT_EQ(near.Current(), near.HearMod());
    EXPECT_NE(far.Current(), far.HearMod());
}

TEST_F(UpgradeHitsTest, ARunningBombGoesOffAtOnceAtABoss) {
    EnemyFSM &boss = AddAwake(kPlace, "boss_tompson"), &beside = AddAwake(kBeside);
    Strike(modifications::PanicBomb(), boss);
    EXPECT_FALSE(boss.Stunned());
    EXPECT_EQ(Health(&boss), kTough - 1);
    EXPECT_EQ(Health(&beside), kTough - 1);
    world.Tick();
    EXPECT_FALSE(world.FindFirst<PlayerProjectile>());
}

TEST_F(UpgradeHitsTest, OnlyTheDeadTwitchForASecond) {
    for (const float health : {1.0f, 2.0f}) {
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", health);
        const auto twitches = [&] { return enemy.GetComponent<EnemyRagdollElectrifier>() != nullptr; };
        Strike(modifications::Shocks(), enemy);
        Pass(0.2f);
        EXPECT_FALSE(twitches());
        Pass(0.2f);
        EXPECT_EQ(twitches(), health == 1);
        Pass(1);
        EXPECT_FALSE(twitches());
        Clear();
    }
}

TEST_F(UpgradeHitsTest, SomeTakeThePlaceOfWhatTheWeaponOrItsShotDoes) {
    using namespace modifications;
    struct Kind {
        const char* what;
        Modification upgrade;
        bool replaces, disarms;
    };
    const Kind kinds[] = {{"explodes", Explodes(2), false, false},
                          {"panic bomb", PanicBomb(), true, true},
                          {"fattens", Fattens(), false, false},
                          {"fattens, better", Fattens(true), true, false},
                          {"poisons", Poisons(), false, false},
                          {"poisons, better", Poisons(true), true, false},
                          {"ice bomb", IceBomb(), true, false},
                          {"charms", Charms(), false, false},
                          {"charms, better", Charms(true), true, false},
                          {"zombifies", Zombifies(), false, false},
                          {"zombifies, better", Zombifies(true), true, false},
                          {"shocks", Shocks(), false, true},
                          {"chain lightning", ChainLightning(2), true, true}};
    const Modification own = Explodes(2);
    PlayerProjectile& shot = AddShot(kPlace);
    for (const Kind& kind : kinds) {
        SCOPED_TRACE(kind.what);
        weapon.upgrader->intrinsicMods = {own.get()};
        kind.upgrade->OnUpgradeApply(weapon);
        EXPECT_EQ(weapon.upgrader->intrinsicMods.empty(), kind.replaces);
        shot.damage = 1;
        kind.upgrade->OnProjectileLaunch(weapon, &shot);
        EXPECT_EQ(shot.damage == 0, kind.disarms);
    }
}

TEST_F(UpgradeHitsTest, GemsDoNotWaitForCharms) {
    auto& reloader = dynamic_cast<WeaponReloaderWithCD&>(*weapon.reloader);
    for (const Modification& upgrade : {modifications::Charms(), modifications::Zombifies()})
        for (const GameModeType mode : {GameModeType::Default, GameModeType::GemRush}) {
            reloader.attackCooldown = 3;
            Gameplay::mode = mode;
            upgrade->OnUpgradeApply(weapon);
            EXPECT_EQ(reloader.attackCooldown < 1, mode == GameModeType::GemRush);
        }
    Gameplay::mode = GameModeType::Default;
}

}  // namespace
}  // namespace game
