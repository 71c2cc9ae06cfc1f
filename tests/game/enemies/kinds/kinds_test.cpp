#include "engine/animation/animator.h"
#include "engine/physics/rigidbody.h"
#include "game/enemies/body/loot_on_death.h"
#include "game/enemies/kinds/gem_hoarder.h"
#include "game/enemies/kinds/multiple_health_johnny.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/enemies/kinds/zombies.h"
#include "game/enemies/modules/run_away.h"
#include "support/bystander.h"
#include "support/guarded_floor.h"

// How other kinds of enemies differ from ordinary guards.
namespace game {
namespace {

class KindsTest : public GuardedFloor {
protected:
    static constexpr Vec3 kFarAway{-50, 0, -50};

    static bool Staggers(const EnemyFSM& enemy) { return dynamic_cast<BossPhasesModFSM*>(enemy.Current()); }
    int CountActive(const std::string& name) {
        return static_cast<int>(std::ranges::count_if(world.ActiveScene().Roots(), [&](SceneObject* object) {
            return object->Name() == name && object->ActiveSelf() && object->LocalScale().x > 0;
        }));
    }
};

TEST_F(KindsTest, ABlowThrowsSomeOutOfWhatTheyDoAndOthersNot) {
    enum class Then { Investigates, Staggers, Flinches, GoesOn };
    struct Situation {
        const char* what;
        const char* kind;
        bool attacks;
        Then then;
    };
    const Situation situations[] = {
        {"a guard wants to know who it was", "enemy_johnny", false, Then::Investigates},
        {"a leaper on his round", "enemy_melee", false, Then::Staggers},
        {"a leaper who crouches already", "enemy_melee", true, Then::Flinches},
        {"an armoured one, whatever he does", "enemy_heavyjohnny", true, Then::Staggers},
        {"a hoarder", "enemy_gemhoarder", false, Then::Staggers},
        {"a zombie feels no pain", "enemy_zombie", true, Then::GoesOn},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        PutHero(situation.attacks ? kForward * 4.0f : kFarAway);
        EnemyFSM& enemy = AddEnemy(situation.kind, kZero);
        ASSERT_TRUE(PassUntil([&] { return Attacks(enemy) == situation.attacks; }, 3));
        Pass(0.1f);
        const ModuleFSM* before = enemy.Current();
        Strike(enemy, 0.1f);
        EXPECT_EQ(Investigates(enemy), situation.then == Then::Investigates);
        EXPECT_EQ(Staggers(enemy), situation.then == Then::Staggers);
        if (situation.then == Then::Flinches || situation.then == Then::GoesOn) {
            EXPECT_EQ(enemy.Current(), before);
            world.Tick();
            EXPECT_EQ(enemy.GetComponent<Animator>()->IsInState("Dodge"), situation.then == Then::Flinches);
        }
        if (situation.then == Then::Staggers) {
            enemy.Alert(kFarAway);
            EXPECT_TRUE(Staggers(enemy)) << "he has other worries";
            world.Tick();
            EXPECT_TRUE(enemy.GetComponent<Animator>()->IsInState("Dodge"));
            PutHero(kFarAway);
            ASSERT_TRUE(PassUntil([&] { return !Staggers(enemy); }, 2));
            EXPECT_TRUE(Investigates(enemy) && !enemy.HearMod()->IsFinished()) << "he wonders not who it was";
        }
    }
}

TEST_F(KindsTest, AnArmouredOneLosesAPadWithEachBlow) {
    PutHero(kFarAway);
    auto& heavy = dynamic_cast<DestructableJohnnyFSM&>(AddEnemy("enemy_heavyjohnny", kZero));
    world.Tick(2);
    const std::vector<Ref<Rigidbody>> pads = heavy.thrownPartsPerHit;
    for (const long left : {1, 0, 0}) {
        heavy.GetHit(HitType::Melee, nullptr, 0.1f, kUp * 8.0f + kRight * 20.0f);
        EXPECT_EQ(std::ranges::count_if(
                      pads, [&](const auto& pad) { return pad->Object().IsBelow(heavy.Object()); }),
                  left);
        Pass(0.5f);
    }
    EXPECT_GT(pads[0]->Object().Position().x, 1) << "it does not fly with the blow";
    EXPECT_GT(pads[0]->Object().Position().y, 0) << "it falls through the floor";
    Pass(4);
    EXPECT_LT(pads[0]->Object().Position().y, -0.5f) << "it lies about for ever";
}

TEST_F(KindsTest, ADeadKeyHolderGlowsNoMore) {
    PutHero(kFarAway);
    EnemyFSM& holder = AddEnemy("enemy_keyholder", kZero);
    world.Tick(2);
    const SceneObject& glow = holder.GetComponent<LootOnDeath>()->keyGlowEffect->Object();
    EXPECT_TRUE(glow.ActiveSelf());
    Kill(holder);
    EXPECT_FALSE(glow.ActiveSelf());
}

// --- runners

TEST_F(KindsTest, TheGoldenOneRunsAfterThreeSecondsHoweverLongTheLevelTakesToBegin) {
    Gameplay::going = false;
    PutHero(kFarAway);
    EnemyFSM& runner = AddEnemy("enemy_goldenrunner", kZero);
    SceneObject& goal = Create("goal");
    goal.SetPosition({0, 0, 12});
    runner.GetComponent<RunAwayModFSM>()->target = &goal;
    Pass(2.9f);
    EXPECT_LT(glm::length(runner.Position()), 0.1f);
    ASSERT_TRUE(PassUntil([&] { return glm::distance(runner.Position(), goal.Position()) < 1.5f; }, 8));
    Pass(0.5f);
    const int steps = CountActive("Step");
    EXPECT_GT(steps, 5) << "he leaves no golden footprints";
    runner.Object().SetPosition(kZero);  // a runner who is moved by somebody else leaves no footprints
    Pass(0.5f);
    EXPECT_EQ(CountActive("Step"), steps);
    Kill(runner);
    Pass(1.5f);
    EXPECT_EQ(CountActive("Step"), 0) << "they stay when he is gone";
}

TEST_F(KindsTest, AHoarderNeverFightsAndLosesMoreMoneyWithEachBlow) {
    PutHero({0, 0, 23});
    EnemyFSM& hoarder = AddEnemy("enemy_gemhoarder", {0, 0, 20});
    Pass(2);
    EXPECT_TRUE(Sees(hoarder));
    EXPECT_FALSE(Attacks(hoarder));
    PutHero(kFarAway);
    // The coins that the hoarder loses as he runs away stay on the floor; those that a blow throws out fly to
    // the hero.
    const auto& purse = dynamic_cast<const GemHoarderFSM&>(hoarder);
    int lying = 0;
    for (const int blow : {1, 2, 3}) {
        Strike(hoarder, 0.1f);
        EXPECT_EQ(CountActive("coin"), lying + blow * purse.moneyDropOnHit);
        Pass(4);
        EXPECT_EQ(CountActive("coin"), lying += purse.moneyPoopedOnRun + 1);
    }
}

// --- zombies

TEST_F(KindsTest, AStunOfAZombieWearsOffByItself) {
    PutHero({0, 0, 9});
    EnemyFSM& zombie = AddEnemy("enemy_zombie", kZero);
    const float seconds = dynamic_cast<const ZombieBaseFSM&>(zombie).stunDuration;
    Pass(0.2f);
    zombie.Stun(HitType::Projectile, kUp);
    Pass(seconds * 0.75f);
    EXPECT_TRUE(zombie.Stunned());
    zombie.Unstun();
    zombie.Stun(HitType::Projectile, kUp);
    Pass(seconds - 0.1f);
    EXPECT_TRUE(zombie.Stunned()) << "the end of the first stun ended the second";
    Pass(0.2f);
    EXPECT_FALSE(zombie.Stunned());
}

TEST_F(KindsTest, AZombieThatFindsNobodyComesToWhereTheHeroIs) {
    PutHero({0, 0, 12});
    EnemyFSM& zombie = AddEnemy("enemy_zombie", kZero);
    ASSERT_TRUE(PassUntil([&] { return Attacks(zombie); }, 1));
    UnitsManager::instance->RemoveUnit(*PlayerTargetUnit::instance);
    EXPECT_TRUE(PassUntil([&] { return Investigates(zombie); }, 1));
    EXPECT_TRUE(PassUntil([&] { return zombie.Position().z > 8; }, 8));
}

TEST_F(KindsTest, AFallenFriendOfTheHeroAlarmsNobody) {
    PutHero(kFarAway);
    for (const bool friendly : {true, false}) {
        const TableRow row(friendly ? "a friend of the hero" : "a zombie");
        EnemyFSM& guard = AddGuard(kZero);
        EnemyFSM& corpse = AddEnemy(friendly ? "enemy_zombiefriend" : "enemy_zombie", {0, 0, 3});
        world.Tick(2);
        Kill(corpse);
        Pass(1);
        EXPECT_EQ(OnHisRound(guard), friendly);
    }
}

// --- targets of a hero with a sniper rifle

TEST_F(KindsTest, ATargetOfTheRifleShootsBackOnceHeIsAlarmedAndHasAClearLine) {
    struct Situation {
        const char* what;
        bool begun, alarmed, wall, shoots;
    };
    const Situation situations[] = {
        {.what = "alarmed", .begun = true, .alarmed = true, .shoots = true},
        {.what = "nobody alarmed him", .begun = true},
        {.what = "behind a wall", .begun = true, .alarmed = true, .wall = true},
        {.what = "before the hero holds his rifle", .alarmed = true},
    };
    ProtectHero();
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        SniperModeEnemyFSM::attackInterval.SetValue({2, 2});
        SniperModeEnemyFSM::gameplayActive.SetValue(situation.begun);
        PutHero({0, 0, 30});
        EnemyFSM& guard = AddEnemy("enemy_snipermode", kZero);
        if (situation.wall) AddBox({0, 1.5f, 15}, {9, 3, 0.3f});
        world.Tick(2);
        if (situation.alarmed) guard.Alert({0, 0, 2});
        hits_ = 0;
        Pass(1.9f);
        EXPECT_EQ(hits_, 0) << "he takes his time";
        const Animator& body = *guard.GetComponent<Animator>();
        bool aims = false, fires = false;
        for (int tick = 0; tick < 5 * Time::kTicksPerSecond; ++tick, world.Tick()) {
            aims |= hits_ == 0 && body.IsInState("Aim", 1);
            fires |= body.IsInState("Fire", 1);
        }
        EXPECT_EQ(hits_, situation.shoots ? 2 : 0);
        EXPECT_EQ(aims, situation.shoots);
        EXPECT_EQ(fires, situation.shoots);
        dynamic_cast<SniperModeEnemyFSM&>(guard).MakeCalm();
        EXPECT_TRUE(OnHisRound(guard));
    }
}

TEST_F(KindsTest, WhoHasShotAHostageAimsAtTheHeroNext) {
    SniperModeEnemyFSM::attackInterval.SetValue({0.5f, 0.5f});
    SniperModeEnemyFSM::gameplayActive.SetValue(true);
    PutHero({0, 0, 30});
    UnitsManager::instance->RemoveUnit(*PlayerTargetUnit::instance);
    Bystander& hostage = Bystander::Add(Create("hostage"), {5, 0, 30});
    EnemyFSM& guard = AddEnemy("enemy_snipermode", kZero);
    world.Tick(2);
    guard.Alert({0, 0, 2});
    ASSERT_TRUE(PassUntil([&] { return hostage.hits > 0; }, 9));
    UnitsManager::instance->AddUnit(*PlayerTargetUnit::instance);
    hostage.EventDeath()(nullptr, &hostage, 1, kZero);
    const float healthy = Stats().Health();
    EXPECT_TRUE(PassUntil([&] { return Stats().Health() < healthy; }, 9));
    SniperModeEnemyFSM::gameplayActive.SetValue(false);
}

}  // namespace
}  // namespace game
