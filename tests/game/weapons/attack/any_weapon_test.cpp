#include "engine/animation/aim_solver.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "game/base/math_ext.h"
#include "game/character/character_animations.h"
#include "game/character/skin_host.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/weapons/attack/hero_leap.h"
#include "game/weapons/visuals/reach_rings.h"
#include "support/each_weapon_test.h"

namespace game {
namespace {

class AnyWeaponTest : public EachWeaponTest {
protected:
    AnyWeaponTest() {
        AddBox({0, 1, 6}, {20, 2, 1});
        weapon_ = &Take(GetParam());
        Pass(1);
    }

    // Lets the hero begin an attack, and returns so many seconds later, in the middle of it.
    void BeginAttack(float seconds) {
        hero.GetComponent<Rigidbody>()->Teleport(kZero);
        hero.SetRotation(kNoRotation);
        guard_ = &AddGuard({0, 0, 1.2f});
        EXPECT_LT(TimeUntil([&] { return AttackerModule::instance->Attacking(); }), 5)
            << "he does not attack";
        Pass(seconds);
    }
    void ExpectToDealWithAGuard() {
        EnemyFSM& guard = AddGuard({0, 0, 1.2f});
        // These two kill a guard only after a long while.
        if (GetParam() == "weapon_mindremote" || GetParam() == "weapon_shrinkray") return;
        EXPECT_LT(TimeUntil([&] { return guard.Expired() || guard.Died(); }, 10), 10);
    }
    void ClearGuards() {
        for (const Ref<EnemyFSM>& enemy : std::vector(EnemyCollection::AllEnemies()))
            if (enemy) Destroy(enemy->Object());
    }

    void ExpectAWholeHero(const std::string& after) {
        SCOPED_TRACE(after);
        EXPECT_TRUE(Mover().Enabled());
        EXPECT_FALSE(Mover().Body().IsKinematic());
        EXPECT_TRUE(Mover().SkinHost().BodyRenderer().Enabled()) << "he cannot be seen";
        EXPECT_FLOAT_EQ(Mover().Animations().AnimatorSpeed(), 1) << "he is frozen";
        EXPECT_FALSE(Mover().SkinHost().Aimer().Enabled()) << "he still aims";
        EXPECT_TRUE(StandingPlace::HasNoWallIntersections(hero.Position()));
        EXPECT_TRUE(AttackerModule::instance->Enabled());
        ASSERT_TRUE(AttackerModule::instance->Weapon());
        EXPECT_GT(AttackerModule::instance->Weapon()->Object().LocalScale().x, 0.5f) << "his hand is empty";
    }

    static constexpr float kMoments[] = {0.02f, 0.12f, 0.25f, 0.4f, 0.6f};  // seconds since an attack began
    static constexpr float kLongEnough = 12;  // seconds; the symbiont stays in an enemy's body for 8

    Ref<WeaponGameplayController> weapon_;
    Ref<EnemyFSM> guard_;
};

TEST_P(AnyWeaponTest, DealsWithAGuardWithAndWithoutItsUpgrade) {
    ExpectToDealWithAGuard();
    ClearGuards();
    const std::vector<IWeaponModification*> upgrades = AllUpgrades();
    ASSERT_FALSE(upgrades.empty());
    Take(GetParam()).UpgradeWith(upgrades);
    Pass(1);
    ExpectToDealWithAGuard();
}

TEST_P(AnyWeaponTest, StrikesAtWhoeverComesIntoItsRing) {
    constexpr float kWalk = 3;  // metres a second
    const FieldOfView& ring = *hero.GetComponentInChildren<WeaponRadiusShower>()->fov;
    for (const bool heRuns : {false, true}) {
        Dummy& enemy = AddEnemy({16, 0, 0}, 100);
        const auto between = [&] { return enemy.Position().x - hero.Position().x; };
        if (heRuns) Steer({0.3f, 0}, 0);
        float shown = 0;
        while (!AttackerModule::instance->Attacking() && between() > 0) {
            shown = ring.ViewRadius();
            if (!heRuns) enemy.Object().SetPosition(enemy.Position() - kRight * kWalk * Time::kTick);
            world.Tick();
        }
        EXPECT_NEAR(between(), shown, 0.15f) << (heRuns ? "he runs" : "he stands");
        LetGo();
        ClearGuards();
        Pass(2);
        hero.GetComponent<Rigidbody>()->Teleport(kZero);
        Pass(1);
    }
}

TEST_P(AnyWeaponTest, AnotherWeaponInTheMiddleOfAnAttack) {
    for (const float moment : kMoments) {
        BeginAttack(moment);
        Take("weapon_katana");
        ClearGuards();
        Pass(kLongEnough);
        ExpectAWholeHero("after " + std::to_string(moment));
        Take(GetParam());
        Pass(1);
    }
}

TEST_P(AnyWeaponTest, DeathInTheMiddleOfAnAttack) {
    for (const float moment : kMoments) {
        BeginAttack(moment);
        Stats().Death(kZero, true);
        Pass(1);
        EXPECT_FALSE(AttackerModule::instance->Enabled());
        ClearGuards();
        Pass(kLongEnough);
        Stats().Revive();
        Pass(1);
        ExpectAWholeHero("after " + std::to_string(moment));
    }
}

TEST_P(AnyWeaponTest, PlayStopsForAWhileInTheMiddleOfAnAttack) {
    for (const float moment : kMoments) {
        BeginAttack(moment);
        Gameplay::Stop();
        Pass(1);
        Gameplay::Resume();
        ClearGuards();
        Pass(kLongEnough);
        ExpectAWholeHero("after " + std::to_string(moment));
    }
}

TEST_P(AnyWeaponTest, TheTargetVanishesInTheMiddleOfAnAttack) {
    for (const float moment : kMoments) {
        BeginAttack(moment);
        ClearGuards();
        Pass(kLongEnough);
        ExpectAWholeHero("after " + std::to_string(moment));
    }
    AddGuard({0, 0, 1.2f});
    EXPECT_LT(TimeUntil([&] { return AttackerModule::instance->Attacking(); }), 5) << "he lost his attack";
}

TEST_P(AnyWeaponTest, WearsABossDown) {
    for (const char* kind : {"boss_tompson", "boss_mini"}) {
        SCOPED_TRACE(kind);
        EnemyFSM& boss = AddGuard({0, 0, 2.5f}, kind);
        world.Tick(2);
        boss.GetDamageable().SetHealth(2);
        boss.GetDamageable().DisableImmunity();  // bosses are immune between their phases
        const auto beaten = [&, held = Ref(&boss)] {
            if (!held || held->Died()) return true;
            if (Time::Tick() % 90 == 0) Mover().Body().Teleport(SetY(boss.Position() - kForward * 1.3f, 0));
            return false;
        };
        EXPECT_LT(TimeUntil(beaten, 60), 60);
        ClearGuards();
    }
}

// For weapons whose upgrade promises more, harder or wider blows.
class QuickerWeaponTest : public EachWeaponTest {
protected:
    float SecondsForAGroup(std::span<IWeaponModification* const> upgrades) {
        WeaponGameplayController& weapon = Take(GetParam());
        weapon.UpgradeWith(upgrades);
        hero.GetComponent<Rigidbody>()->Teleport(kZero);
        hero.SetRotation(kNoRotation);
        Pass(1);
        const float first = weapon.IsRanged() ? 3.2f : 1.3f;
        std::vector<Ref<EnemyFSM>> group;
        for (const Vec3 place : {Vec3(0, 0, first), Vec3(0, 0, first + 1.2f), Vec3(1.2f, 0, first + 0.2f)})
            group.push_back(&AddGuard(place));
        return TimeUntil([&] {
            return std::ranges::all_of(group, [](const auto& guard) { return !guard || guard->Died(); });
        });
    }
};

TEST_P(QuickerWeaponTest, DealsWithAGroupSoonerOnceUpgraded) {
    const float plain = SecondsForAGroup({});
    EXPECT_LT(SecondsForAGroup(AllUpgrades()), plain);
}

INSTANTIATE_TEST_SUITE_P(All, AnyWeaponTest, testing::ValuesIn(AllWeapons()),
                         [](const auto& info) { return info.param; });

INSTANTIATE_TEST_SUITE_P(All, QuickerWeaponTest,
                         testing::Values("weapon_agentpistols", "weapon_ak47", "weapon_blinkdagger",
                                         "weapon_fireball", "weapon_frostball", "weapon_hammer",
                                         "weapon_pistol", "weapon_snowybomb"),
                         [](const auto& info) { return info.param; });

}  // namespace
}  // namespace game
