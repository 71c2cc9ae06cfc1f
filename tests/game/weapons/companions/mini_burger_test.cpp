#include "game/weapons/companions/mini_burger.h"

#include "support/thrower_test.h"
#include "templates/weapons/companions/companions.h"

namespace game {
namespace {

using MiniBurgerTest = ThrowerTest;

TEST_F(MiniBurgerTest, AMiniBurgerFollowsTheHeroAndExplodesAmongEnemies) {
    const int before = MiniBurgerAI::Amount;
    const Ref<MiniBurgerAI> burger =
        Instantiate(kMiniBurger, nullptr, {Vec3(1, 0, 0)}).GetComponent<MiniBurgerAI>();
    EXPECT_EQ(MiniBurgerAI::Amount, before + 1);
    Pass(1.2f);
    Mover().Body().Teleport({6, 0, 0});
    Pass(3);
    EXPECT_LT(glm::distance(burger->Object().Position(), hero.Position()), 2);

    EnemyFSM& first = AddEnemy({6, 0, 4});
    EnemyFSM& beside = AddEnemy({6.5f, 0, 4});
    EXPECT_LT(TimeUntil([&] { return !burger; }), 5);
    EXPECT_TRUE(first.Died());
    EXPECT_TRUE(beside.Died());
    EXPECT_EQ(MiniBurgerAI::Amount, before);

    const Ref<MiniBurgerAI> last = Instantiate(kMiniBurger).GetComponent<MiniBurgerAI>();
    world.Tick(2);
    Gameplay::EventFinished();
    world.Tick();
    EXPECT_FALSE(last);
}

// The burger runs at enemies whom it sees, and at whoever hurts the hero.
TEST_F(MiniBurgerTest, WhomAMiniBurgerRunsAt) {
    constexpr Vec3 kNear{0, 0, 4}, kFar{0, 0, 9};
    struct Situation {
        const char* what;
        Vec3 place;
        bool wall;
        void (*make)(Dummy& enemy);
        bool explodes;
    };
    const auto nothing = [](Dummy&) {};
    const auto hurtsHim = [](Dummy& enemy) {
        PlayerStatsHandler::instance->GetHit(HitType::Projectile, &enemy, 1, kZero);
    };
    const auto trapHurtsHim = [](Dummy& enemy) {
        PlayerStatsHandler::instance->GetHit(HitType::Indirect, &enemy, 1, kZero);
    };
    const auto hurtsHimBehindAShield = [](Dummy& enemy) {
        PlayerStatsHandler::instance->GetHit(HitType::Projectile, &enemy, 1, kZero);
        enemy.GetDamageable().SetEnabled(false);
    };
    const Situation situations[] = {
        {"an enemy near it", kNear, false, nothing, true},
        {"one behind a wall", kNear, true, nothing, false},
        {"one far away", kFar, false, nothing, false},
        {"unless he shoots at the hero", kFar, false, hurtsHim, true},
        {"but not for what he laid on the floor", kFar, false, trapHurtsHim, false},
        {"nor while nothing can hurt him", kFar, false, hurtsHimBehindAShield, false},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        const Ref<SceneObject> burger = &Instantiate(kMiniBurger, nullptr, {Vec3(1, 0, 0)});
        if (situation.wall) AddBox({0, 1, 3.3f}, {12, 2, 0.1f});
        Dummy& enemy = AddEnemy(situation.place, 100);
        Pass(0.8f);
        EXPECT_TRUE(burger) << "at first it only looks about";
        trapHurtsHim(enemy);  // the burger ignores further hits on the hero, but only for a second
        Pass(2);
        situation.make(enemy);
        EXPECT_EQ(PassUntil([&] { return !burger; }, 4), situation.explodes);
        Stats().AddHealthArmor(10, 0);
    }
}

}  // namespace
}  // namespace game
