#include "engine/render/effects/sprite_renderer.h"
#include "game/character/held_weapon.h"
#include "game/enemies/body/health_bar.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "support/guarded_floor.h"

// Which hits count, and how much.
namespace game {
namespace {

class HitsTest : public GuardedFloor {
protected:
    static constexpr Vec3 kPlace{0, 0, 20};
    ~HitsTest() override { HeldWeapon::id.clear(); }
};

TEST_F(HitsTest, WhoSuspectsNothingLosesTwiceAsMuch) {
    using Critical = Damageable::CriticalDamage;
    struct Situation {
        const char* what;
        Critical critical;
        bool sees;  // the hero
        float left;
    };
    const Situation situations[] = {
        {"an ordinary one", Critical::None, false, 8},
        {"once", Critical::Single, false, 7},
        {"each time", Critical::Multiple, false, 6},
        {"who fights knows what comes", Critical::Multiple, true, 8},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        PutHero(kPlace + kForward * (situation.sees ? 3.0f : -3.0f));
        EnemyFSM& enemy = AddGuard(kPlace);
        Damageable& body = enemy.GetDamageable();
        body.SetHealth(10);
        body.criticalDamage = situation.critical;
        Pass(0.2f);
        // From where he looks, so that he does not turn round.
        for (int blow = 0; blow < 2; ++blow) enemy.GetHit(HitType::Melee, nullptr, 1, kUp);
        EXPECT_EQ(body.Health(), situation.left);
        Destroy(enemy.Object());
        world.Tick();
    }
}

TEST_F(HitsTest, WeaponsKnowWhichBlowWillBeTheLast) {
    struct Situation {
        const char* what;
        float health;
        bool critical;
        const char* weapon;
        bool frozen, last;
    };
    const Situation situations[] = {
        {"one left", 1, false, "sword", false, true},
        {"two left", 2, false, "sword", false, false},
        {"two left of one who suspects nothing", 2, true, "sword", false, true},
        {"three left of him", 3, true, "sword", false, false},
        {"snow freezes first", 1, true, "weapon_snowybomb", false, false},
        {"and breaks ice then", 1, false, "weapon_snowybomb", true, true},
        {"but only when he is weak enough", 2, true, "weapon_snowybomb", true, false},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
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
        Destroy(enemy.Object());
        world.Tick();
    }
}

TEST_F(HitsTest, TheBarOverHisHeadShowsWhatIsLeftAndGoesWithHim) {
    EnemyFSM& brute = AddEnemy("enemy_zombiebrute", kPlace);
    world.Tick(2);
    const HealthBar& bar = *brute.GetComponent<Damageable>()->healthBar;
    brute.GetHit(HitType::Melee, nullptr, brute.GetDamageable().HealthMax() / 2, kZero);
    Pass(0.5f);
    EXPECT_NEAR(bar.fill->Object().LocalScale().x, bar.width / 2, 0.01f);
    EXPECT_EQ(bar.fill->color.a, 1);
    Kill(brute);
    Pass(0.5f);
    EXPECT_EQ(bar.fill->color.a, 0);
}

}  // namespace
}  // namespace game
