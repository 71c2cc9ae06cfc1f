#include "game/enemies/body/damageable.h"

#include "engine/core/enum_names.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/sprite_renderer.h"
#include "game/base/shader_utils.h"
#include "game/character/held_weapon.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/body/health_bar.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "support/blood.h"
#include "support/guarded_floor.h"
#include "support/silent_sounds.h"

// Which hits count and how much, and what is seen and heard of them.
namespace game {
namespace {

class DamageableTest : public GuardedFloor {
protected:
    static constexpr Vec3 kPlace{0, 0, 20};

    ~DamageableTest() override { HeldWeapon::id.clear(); }
    // Adds an enemy who stands far from the hero, with his back to him.
    EnemyFSM& AddCalm(const std::string& kind) {
        EnemyFSM& enemy = AddEnemy(kind, kPlace);
        Pass(0.1f);
        return enemy;
    }
};

TEST_F(DamageableTest, TellsEachHitAndItsDeathOnce) {
    EnemyFSM& enemy = AddCalm("enemy_heavyjohnny");
    std::string told;
    Damageable& body = enemy.GetDamageable();
    body.SetHealth(3);
    body.EventDamage.Add(&body, [&](Component*, IHittable*, float, Vec3) { told += "hit "; });
    body.EventDeath.Add(&body, [&](Component*, IHittable*, float, Vec3) { told += "death "; });
    body.EventPostDeath.Add(&body, [&](Component*, IHittable*, float, Vec3) { told += "after "; });
    Strike(enemy, 0.005f);
    Strike(enemy, 1);
    Strike(enemy, 5);
    Strike(enemy, 5);
    EXPECT_EQ(told, "hit death after ");
}

TEST_F(DamageableTest, AShieldStopsWhatComesFromBefore) {
    EnemyFSM& guard = AddCalm("enemy_withshield");  // looks along +Z
    const struct {
        float from;  // where the blow comes from, in degrees from the guard's facing
        HitType type;
        bool lands;
    } cases[] = {
        {0, HitType::Projectile, false},         {60, HitType::Melee, false}, {-60, HitType::Instant, false},
        {70, HitType::Projectile, true},         {180, HitType::Melee, true}, {0, HitType::Indirect, true},
        {0, HitType::UnreflectableDirect, true},
    };
    for (const auto& [from, type, lands] : cases)
        EXPECT_EQ(guard.GetDamageable().CanBeHit(type, Yaw(from) * guard.Object().Forward()), lands)
            << from << " " << NameOf(type);
    guard.GetDamageable().DisableImmunity();
    EXPECT_TRUE(guard.GetDamageable().CanBeHit(HitType::Projectile, guard.Object().Forward()));
}

TEST_F(DamageableTest, WhoSuspectsNothingLosesTwiceAsMuch) {
    using Critical = Damageable::CriticalDamage;
    struct Situation {
        const char* what;
        Critical critical;
        bool sees;  // whether the enemy sees the hero
        float left;
    };
    const Situation situations[] = {
        {"an ordinary one", Critical::None, false, 8},
        {"once", Critical::Single, false, 7},
        {"each time", Critical::Multiple, false, 6},
        {"who fights knows what comes", Critical::Multiple, true, 8},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        PutHero(kPlace + kForward * (situation.sees ? 3.0f : -3.0f));
        EnemyFSM& enemy = AddGuard(kPlace);
        Damageable& body = enemy.GetDamageable();
        body.SetHealth(10);
        body.criticalDamage = situation.critical;
        Pass(0.2f);
        // The blows have no source, so the enemy doesn't turn round to look for the hero.
        for (int blow = 0; blow < 2; ++blow) enemy.GetHit(HitType::Melee, nullptr, 1, kUp);
        EXPECT_EQ(body.Health(), situation.left);
    }
}

TEST_F(DamageableTest, WeaponsKnowWhichBlowWillBeTheLast) {
    struct Situation {
        const char* what;
        float health;
        bool critical;
        const char* weapon = "sword";
        bool frozen, last;
    };
    const Situation situations[] = {
        {.what = "one left", .health = 1, .last = true},
        {.what = "two left", .health = 2},
        {.what = "two left of one who suspects nothing", .health = 2, .critical = true, .last = true},
        {.what = "three left of him", .health = 3, .critical = true},
        {.what = "snow freezes first", .health = 1, .critical = true, .weapon = "weapon_snowybomb"},
        {.what = "and breaks ice then",
         .health = 1,
         .weapon = "weapon_snowybomb",
         .frozen = true,
         .last = true},
        {.what = "but only when he is weak enough",
         .health = 2,
         .critical = true,
         .weapon = "weapon_snowybomb",
         .frozen = true},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        HeldWeapon::id = situation.weapon;
        EnemyFSM& enemy = AddGuard(kPlace);
        Damageable& body = enemy.GetDamageable();
        body.SetHealth(situation.health);
        if (situation.critical) body.criticalDamage = Damageable::CriticalDamage::Single;
        Pass(0.1f);
        if (situation.frozen) {
            EnemyFreezeBuff ice;
            ice.id = kFreezeBuff;
            enemy.GetComponent<EnemyBuffHost>()->AddBuff(ice);
        }
        EXPECT_EQ(body.IsLastHit(), situation.last);
    }
}

// --- what is seen and heard

TEST_F(DamageableTest, EachBlowIsHeardAndDrawsBlood) {
    const SilentSounds sounds({AudioPlace::Enemy_Hit, AudioPlace::Enemy_Death});
    AddSharedEffects();
    EnemyFSM& enemy = AddEnemy("enemy_heavyjohnny", kPlace);
    Pass(2);  // until the effects are over that the pool plays once at the start
    for (const auto& [damage, sound] :
         {std::pair(0.5f, AudioPlace::Enemy_Hit), {99, AudioPlace::Enemy_Death}}) {
        ASSERT_FALSE(SomebodyBleeds() || sounds.IsHeard(sound));
        enemy.GetHit(HitType::Melee, nullptr, damage, kUp);
        EXPECT_TRUE(SomebodyBleeds()) << damage;
        EXPECT_TRUE(sounds.IsHeard(sound)) << damage;
        Pass(3);
    }
}

TEST_F(DamageableTest, TheHeartsOverHisHeadSayWhatIsLeftAndGoWithHim) {
    EnemyFSM& heavy = AddCalm("enemy_heavyjohnny");
    Damageable& body = heavy.GetDamageable();
    const auto count = [&](auto&& isSo) { return std::ranges::count_if(body.healthPoints, isSo); };
    const auto full = [&] {
        return count([](const HealthPoint& heart) {
            return heart.bar->color != heart.emptyColor.WithAlpha(heart.bar->color.a);
        });
    };
    const auto shown = [&] {
        Pass(0.5f);
        return count([](const HealthPoint& heart) { return heart.bar->color.a > 0; });
    };
    const auto flash = [&] {
        return heavy.GetSkinHost()->BodyRenderer().SharedMaterial()->GetColor(ShaderUtils::AddColor).a;
    };
    const float health = body.Health();
    ASSERT_GT(health, 1);
    EXPECT_EQ(full(), health);
    Strike(heavy, 0.5f);
    EXPECT_EQ(flash(), 1) << "he does not flash";
    EXPECT_EQ(body.Health(), health - 1) << "he suspected nothing";
    EXPECT_EQ(full(), body.Health());
    EXPECT_EQ(shown(), std::ssize(body.healthPoints));
    Pass(0.5f);
    EXPECT_EQ(flash(), 0);
    body.ActivateHealthIndicator(false);
    EXPECT_FALSE(body.healthPoints.front().bar->Enabled()) << "they betray him in smoke";
    Kill(heavy);
    EXPECT_EQ(shown(), 0);
}

TEST_F(DamageableTest, TheBarOverHisHeadShowsWhatIsLeftAndGoesWithHim) {
    EnemyFSM& brute = AddEnemy("enemy_zombiebrute", kPlace);
    world.Tick(2);
    const HealthBar& bar = *brute.GetComponent<Damageable>()->healthBar;
    brute.GetHit(HitType::Melee, nullptr, brute.GetDamageable().HealthMax() / 2, kZero);
    Pass(0.5f);
    EXPECT_NEAR(bar.fill->Object().LocalScale().x, bar.width / 2, 0.01f);
    EXPECT_EQ(bar.fill->color.a, 1);
    for (const bool seen : {false, true}) {
        brute.GetDamageable().ActivateHealthIndicator(seen);
        EXPECT_EQ(bar.fill->Object().ActiveInHierarchy(), seen);
    }
    Kill(brute);
    Pass(0.5f);
    EXPECT_EQ(bar.fill->color.a, 0);
}

TEST_F(DamageableTest, FliesOffWithTheBlowAndDropsWhatItHeld) {
    EnemyFSM& enemy = AddCalm("enemy_johnny");
    const Ref<Rigidbody> rifle = enemy.GetSkinHost()->weapons.front();
    enemy.GetHit(HitType::Melee, nullptr, 5, {0, 2, 5});
    EXPECT_LT(glm::distance(enemy.GetSkinHost()->RootBone().Velocity(), Vec3(0, 2, 5)), 1e-3f);
    Pass(0.1f);
    EXPECT_TRUE(rifle->Object().IsBelow(enemy.Object()));
    const Vec3 hand = rifle->Object().Position();
    Pass(2);
    EXPECT_FALSE(rifle->Object().IsBelow(enemy.Object()));
    EXPECT_LT(glm::distance(rifle->Object().Position(), hand), 3) << "it flew out of the level";
    EXPECT_GT(enemy.GetSkinHost()->RootBone().Object().Position().z, 20.5f);
    EXPECT_LT(enemy.GetSkinHost()->HitBone().Position().y, 0.6f) << "he lies";
}

}  // namespace
}  // namespace game
