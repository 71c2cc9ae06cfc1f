#include <map>

#include "engine/physics/rigidbody.h"
#include "game/base/math_ext.h"
#include "game/core/units/hero_companion.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/projectiles/grenades.h"
#include "support/fight_test.h"

// Enemies with bombs and mortars.
namespace game {
namespace {

class Drone final : public Component, public IHeroCompanion {};

class ThrowersTest : public FightTest {};

TEST_F(ThrowersTest, WhatIsThrownFallsWhereTheHeroStood) {
    AlertEnabler::instance->alertTime = 100;
    struct Situation {
        const char* kind;
        float distance;
        bool alarm;  // tells the enemy where the hero is, also far away
    };
    for (const auto& [kind, distance, alarm] :
         {Situation{"enemy_demolition", 6, false}, {"enemy_mortar", 5, true}, {"enemy_mortar", 20, true}}) {
        const TableRow row(std::string(kind) + " from " + std::to_string(distance));
        const Vec3 stood{0, 0, distance};
        PutHero(stood);
        AddEnemy(kind, kZero);
        if (alarm) AlertEnabler::instance->Alert(kZero);
        ASSERT_TRUE(PassUntil([&] { return !Flying<GrenadeBase>().empty(); }, 5));
        PutHero({-9, 0, distance});
        std::map<GrenadeBase*, Vec3> flew;
        int exploded = 0;
        bool first = true;
        for (int tick = 0; tick < 5 * Time::kTicksPerSecond; ++tick, world.Tick()) {
            std::map<GrenadeBase*, Vec3> flies;
            for (GrenadeBase* grenade : Flying<GrenadeBase>()) {
                const Vec3 place = flies[grenade] = grenade->Object().Position();
                if (const auto before = flew.find(grenade); before != flew.end()) {
                    ASSERT_LT(glm::distance(before->second, place), 1) << "it is thrown again";
                    continue;
                }
                grenade->EventExploded.Add(&Stats(), [&] { ++exploded; });
                if (std::exchange(first, false))
                    grenade->EventLanded.Add(&Stats(), [=, thrown = Time::Now()] {
                        EXPECT_LT(glm::distance(ToXZ(grenade->Object().Position()), ToXZ(stood)), 0.5f);
                        EXPECT_LT(Time::Now() - thrown, 2) << "what flies far flies fast";
                    });
            }
            flew = flies;
        }
        EXPECT_GE(exploded, 2);
    }
}

TEST_F(ThrowersTest, AThrowerNeverHoldsMoreThanOneGrenade) {
    PutHero({0, 0, 14});
    EnemyFSM& thrower = AddEnemy("enemy_demolition", {0, 0, 10});
    for (int i = 0; i < 12 * Time::kTicksPerSecond; ++i) {
        world.Tick();
        ASSERT_LE(thrower.Object().GetComponentsInChildren<GrenadeBase>(true).size(), 1u);
    }
    EXPECT_GT(hits_, 0);
}

TEST_F(ThrowersTest, AGrenadeStaysInTheHandUntilItFliesFromThere) {
    PutHero({0, 0, 14});
    EnemyFSM& thrower = AddEnemy("enemy_demolition", {0, 0, 10});
    const auto held = [&] { return thrower.Object().GetComponentInChildren<GrenadeBase>(true); };
    ASSERT_TRUE(PassUntil([&] { return held() != nullptr; }, 5));
    const Ref<GrenadeBase> grenade = held();
    Vec3 before{0};
    for (int i = 0; !grenade->Launched; ++i) {
        ASSERT_LT(i, 5 * Time::kTicksPerSecond);
        ASSERT_LT(glm::length(grenade->Object().LocalPosition()), 0.05f) << "after " << i << " ticks";
        before = grenade->Object().Position();
        if (i < 45) thrower.GetComponent<Rigidbody>()->SetVelocity({0, 0, -4});  // the thrower is pushed
        world.Tick();
    }
    EXPECT_LT(thrower.Object().Position().z, 9);
    EXPECT_LT(glm::distance(grenade->Object().Position(), before), 0.25f);
}

TEST_F(ThrowersTest, TheBombThatGrowsInAHandGoesWithItsThrower) {
    PutHero({0, 0, 14});
    EnemyFSM& thrower = AddEnemy("enemy_demolition", {0, 0, 10});
    const auto held = [&] { return thrower.Object().GetComponentInChildren<GrenadeBase>(true); };
    ASSERT_TRUE(PassUntil([&] { return held() != nullptr; }, 5));
    Pass(0.2f);
    Kill(thrower);
    Pass(1.5f);
    ASSERT_TRUE(held());
    EXPECT_LT(held()->Object().LocalScale().x, 0.01f);
}

TEST_F(ThrowersTest, ABlowOfTheHeroScattersBombs) {
    PutHero({0, 0, -6});
    Component* const heroHimself = PlayerTargetUnit::instance.Get();
    Component* const drone = &Create().AddComponent<Drone>();
    struct Situation {
        const char* what;
        Component* by;
        float damage;
    };
    for (const auto& [what, by, damage] : {Situation{"the hero strikes", heroHimself, 1},
                                           {"the hero kills", heroHimself, 9},
                                           {"his drone strikes", drone, 1},
                                           {"a fire burns", nullptr, 1}}) {
        const TableRow row(what);
        EnemyFSM& carrier = AddEnemy("enemy_demolition", kZero);
        Pass(0.1f);
        carrier.GetHit(HitType::Indirect, by, damage, kZero);
        world.Tick();
        EXPECT_EQ(Flying<GrenadeBase>().size() > 1, by != nullptr);
    }
}

}  // namespace
}  // namespace game
