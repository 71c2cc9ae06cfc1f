#include "engine/render/body_renderer.h"
#include "engine/render/effects/sprite_renderer.h"
#include "game/base/shader_utils.h"
#include "game/character/held_weapon.h"
#include "game/character/skin_host.h"
#include "game/core/config/item_tables.h"
#include "game/core/config/remote_config.h"
#include "game/enemies/body/health_bar.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/level_content/pickups/collectable_item.h"
#include "support/blood.h"
#include "support/guarded_floor.h"
#include "support/silent_sounds.h"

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
        SCOPED_TRACE(situation.what);
        PutHero(kPlace + kForward * (situation.sees ? 3.0f : -3.0f));
        EnemyFSM& enemy = AddGuard(kPlace);
        Damageable& body = enemy.GetDamageable();
        body.SetHealth(10);
        body.criticalDamage = situation.critical;
        Pass(0.2f);
        // The blows have no source, so the enemy doesn't turn round to look for the hero.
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

TEST_F(HitsTest, WhoStandsInIceCanBeStruckAlsoInSmokeAndIsWholeAfterwards) {
    EnemyFSM& guard = AddGuard(kPlace);
    Pass(0.1f);
    guard.SetInSmoke(true);
    EXPECT_FALSE(guard.IsTargetable());
    EnemyCollection::instance->AddToAlmostKilled(guard);  // as if a deadly shot were on its way
    EnemyFreezeBuff ice;
    ice.id = kFreezeBuff;
    ice.ice.frozenMaterial = std::make_shared<Material>("surface");
    guard.GetComponent<EnemyBuffHost>()->AddBuff(ice);
    EXPECT_FALSE(EnemyCollection::instance->IsAlmostKilled(guard));
    Pass(0.2f);
    EXPECT_TRUE(guard.IsTargetable());
    EnemyCollection::instance->AddToAlmostKilled(guard);
    ASSERT_TRUE(PassUntil([&] { return !guard.Stunned(); }, 3));
    EXPECT_FALSE(EnemyCollection::instance->IsAlmostKilled(guard));
    EXPECT_TRUE(guard.GetComponent<Collider>()->Enabled()) << "one walks through him";
}

TEST_F(HitsTest, EachBlowIsHeardAndDrawsBlood) {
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

TEST_F(HitsTest, HisMoneyIsWhatTheRemoteConfigurationSays) {
    RemoteConfigInitter::EnemyLootConfig =
        std::make_shared<EnemyLootConfig>(EnemyLootConfig{{{"enemy_johnny", 9, 4, 4}}});
    EnemyFSM& guard = AddGuard(kPlace);
    world.Tick(2);
    Kill(guard);
    int coins = 0, money = 0;
    for (const CollectableItem* coin : world.ActiveScene().FindAll<CollectableItem>()) {
        ++coins;
        money += coin->amount;
    }
    EXPECT_EQ(coins, 9);
    EXPECT_EQ(money, 3);
    RemoteConfigInitter::EnemyLootConfig = nullptr;
}

TEST_F(HitsTest, HeartsGoOneByOneAndTheEmptyOnesWithHim) {
    EnemyFSM& heavy = AddEnemy("enemy_heavyjohnny", kPlace);
    world.Tick(2);
    const std::vector<HealthPoint>& hearts = heavy.GetDamageable().healthPoints;
    const auto shown = [&] {
        Pass(0.5f);
        return std::ranges::count_if(hearts, [](const HealthPoint& heart) { return heart.bar->color.a > 0; });
    };
    const auto flash = [&] {
        return heavy.GetSkinHost()->BodyRenderer().SharedMaterial()->GetColor(ShaderUtils::AddColor).a;
    };
    heavy.GetHit(HitType::Melee, nullptr, 0.1f, kZero);
    EXPECT_EQ(flash(), 1) << "he does not flash";
    EXPECT_EQ(shown(), std::ssize(hearts));
    Pass(0.5f);
    EXPECT_EQ(flash(), 0);
    heavy.GetDamageable().ActivateHealthIndicator(false);
    EXPECT_FALSE(hearts.front().bar->Enabled()) << "they betray him in smoke";
    Kill(heavy);
    EXPECT_EQ(shown(), 0);
}

TEST_F(HitsTest, TheBarOverHisHeadShowsWhatIsLeftAndGoesWithHim) {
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

}  // namespace
}  // namespace game
