#include "engine/animation/animator.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/tweens/object_tweens.h"
#include "game/enemies/body/area_drawings.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/enemies/modules/melee_attack.h"
#include "game/enemies/modules/zombie_exploder_attack.h"
#include "game/enemies/tuning/google_doc_parser.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/weapon_controller.h"
#include "support/bystander.h"
#include "support/fight_test.h"
#include "templates/weapons/hero_attack.h"
#include "templates/weapons/weapon_kinds.h"

// Enemies who run up to the hero to leap at him, to bite him or to burst.
namespace game {
namespace {

class MeleeTest : public FightTest {
protected:
    // Adds an enemy, and waits until he crouches to leap at the hero.
    MeleeAttackModFSM& AddAttacker(Vec3 place) {
        EnemyFSM& enemy = AddEnemy("enemy_melee", place);
        MeleeAttackModFSM& attack = *enemy.GetComponent<MeleeAttackModFSM>();
        EXPECT_TRUE(PassUntil([&] { return attack.IsAttacking(); }, 5));
        return attack;
    }
    static bool Strikes(const EnemyFSM& enemy) {
        return enemy.GetComponent<ChaseAttackModFSM>()->IsAttacking();
    }
};

TEST_F(MeleeTest, TheyRunUpAndStandToStrike) {
    for (const auto& [kind, strikes] :
         {std::pair("enemy_melee", "Prepare"), {"enemy_zombie", "Bite"}, {"enemy_zombieexploder", "Idle"}}) {
        const TableRow row(kind);
        PutHero({0, 0, 6});
        EnemyFSM& enemy = AddEnemy(kind, kZero);
        const Animator& body = *enemy.GetComponent<Animator>();
        ASSERT_TRUE(PassUntil([&] { return enemy.Position().z > 1.5f; }, 5));
        EXPECT_TRUE(body.IsInState("Walk"));
        ASSERT_TRUE(PassUntil([&] { return Strikes(enemy); }, 5));
        const Vec3 stands = enemy.Position();
        Pass(0.25f);
        EXPECT_LT(glm::distance(enemy.Position(), stands), 0.25f);
        EXPECT_TRUE(body.IsInState(strikes));
    }
}

TEST_F(MeleeTest, ABladeRunsFasterAtTheHeroThanIntoANoise) {
    double seconds[2]{};
    for (const bool sees : {false, true}) {
        const TableRow row(sees ? "sees him" : "hears a noise");
        const Vec3 goal = kForward * 6.5f;
        PutHero(sees ? goal : Vec3(-50, 0, -50));
        EnemyFSM& enemy = AddEnemy("enemy_melee", kZero);
        Pass(0.1f);
        if (!sees) dynamic_cast<HearingEnemyFSM&>(enemy).HearGuaranteed(goal);
        ASSERT_TRUE(PassUntil([&] { return enemy.Position().z > 1; }));
        const double begun = Time::Now();
        ASSERT_TRUE(PassUntil([&] { return enemy.Position().z > 2; }));
        seconds[sees] = Time::Now() - begun;
    }
    EXPECT_LT(seconds[true], 0.8 * seconds[false]);
}

TEST_F(MeleeTest, ABlowThrowsThemBackForAMoment) {
    for (const char* kind : {"enemy_melee", "enemy_heavyjohnny"}) {
        const TableRow row(kind);
        PutHero({0, 0, -9});  // far away, as a hero with a gun
        EnemyFSM& enemy = AddEnemy(kind, kZero);
        Pass(0.1f);
        for (int blow = 0; blow < 2; ++blow) {
            const float before = enemy.Position().z;
            Strike(enemy, 0.1f);
            Pass(0.2f);
            EXPECT_GT(enemy.Position().z, before + 0.5f);
            EXPECT_LT(std::abs(DeltaAngle(ToEuler(enemy.Object().Rotation()).y, 180)), 10) << "he faces him";
            EXPECT_FALSE(Investigates(enemy));
            ASSERT_TRUE(PassUntil([&] { return Investigates(enemy); }, 0.5f));
        }
    }
}

TEST_F(MeleeTest, HeFollowsForAMomentWhomHeLosesBeforeHisFirstBlow) {
    PutHero({0, 0, 5});
    EnemyFSM& enemy = AddEnemy("enemy_melee", kZero);
    ASSERT_TRUE(PassUntil([&] { return Attacks(enemy); }, 5));
    Pass(0.05f);
    PutHero({0, 0, -60});
    Pass(0.6f);
    EXPECT_TRUE(Attacks(enemy));
    EXPECT_TRUE(PassUntil([&] { return !Attacks(enemy); }, 3));
}

TEST_F(MeleeTest, HeRunsRoundADeskToStrike) {
    // A leap over the narrow desk would miss the hero by no more than a hand's breadth.
    for (const auto& [depth, behind] : {std::pair(0.8f, 3.0f), {0.4f, 2.02f}}) {
        const TableRow row(depth > 0.5f ? "a deep desk" : "a narrow one");
        const Vec3 size{1.8f, 0.8f, depth}, middle{0, 0.4f, 1.5f};
        AddBox(middle, size, layers::kDefault);
        PutHero({0, 0, behind});
        EnemyFSM& enemy = AddEnemy("enemy_melee", kZero);
        hits_ = 0;
        EXPECT_TRUE(PassUntil(
            [&] {
                const Vec3 away = glm::abs(enemy.Position() - middle) - size / 2.0f;
                EXPECT_GT(std::max(away.x, away.z), 0) << "he is in it";
                return hits_ > 0;
            },
            6));
    }
}

// Otherwise the enemy would hold a hero without a weapon in his corner for ever.
TEST_F(MeleeTest, HeStrikesWhomHeHasDrivenAgainstAWall) {
    AddBox({0, 1, 4.8f}, {4, 2, 1}, layers::kWalls[0]);
    PutHero({0, 0, 4});
    AddEnemy("enemy_melee", kZero);
    EXPECT_TRUE(PassUntil([&] { return hits_ > 0; }, 6));
}

// --- the leap

TEST_F(MeleeTest, AStripWarnsWhereHeWillLandAndWhoStepsAsideIsSafe) {
    PutHero({0, 0, 4});
    MeleeAttackModFSM& attack = AddAttacker(kZero);
    const SpriteRenderer& strip = *attack.areaVisual->GetComponent<SpriteRenderer>();
    Pass(0.3f);
    EXPECT_FALSE(attack.IsJumping());
    EXPECT_TRUE(strip.Enabled());
    EXPECT_GT(strip.color.a, 0.3f);
    EXPECT_GT(strip.WorldBounds().Size().z, 3);
    PutHero({4, 0, 2});
    ASSERT_TRUE(PassUntil([&] { return attack.IsJumping(); }, 1));
    Pass(1);
    EXPECT_EQ(hits_, 0);
}

TEST_F(MeleeTest, HisBlowReachesAsFarAsTheStrip) {
    // Metres from the strip's edge: the hero has one shoulder on the strip, or stands just beside it.
    constexpr float kOn = 0.2f, kOff = 0.4f;
    for (const float away : {kOff, kOn})
        for (const bool ahead : {false, true}) {
            const TableRow row((ahead ? "beyond its end by " : "beside it by ") + std::to_string(away));
            PutHero({0, 0, 3});
            MeleeAttackModFSM& attack = AddAttacker(kZero);
            ASSERT_TRUE(PassUntil([&] { return attack.IsJumping(); }, 1));
            const Vec3 edge = attack.areaVisual->GetComponent<SpriteRenderer>()->WorldBounds().max;
            PutHero(ahead ? Vec3{0, 0, edge.z + away} : Vec3{edge.x + away, 0, 3});
            hits_ = 0;
            Pass(0.4f);
            EXPECT_EQ(hits_ > 0, away == kOn);
        }
}

TEST_F(MeleeTest, ALeapThatWillNotComeHasNoStripAnyMore) {
    struct Situation {
        const char* what;
        void (*happens)(EnemyFSM&);
    };
    for (const auto& [what, happens] :
         {Situation{"he dies", [](EnemyFSM& enemy) { Kill(enemy); }},
          {"he is stunned", [](EnemyFSM& enemy) { enemy.Stun(HitType::Indirect, kZero); }},
          {"something else draws him away",
           [](EnemyFSM& enemy) { dynamic_cast<HearingEnemyFSM&>(enemy).HearGuaranteed(kZero); }}}) {
        const TableRow row(what);
        PutHero({0, 0, 3});
        EnemyFSM& enemy = AddEnemy("enemy_melee", kZero);
        ASSERT_TRUE(PassUntil([&] { return Strikes(enemy); }, 5));
        Pass(0.2f);
        const MeleeAttackModFSM& attack = *enemy.GetComponent<MeleeAttackModFSM>();
        ASSERT_TRUE(attack.areaVisual->Enabled());
        happens(enemy);
        EXPECT_FALSE(attack.areaVisual->Enabled());
        Pass(0.5f);
        EXPECT_FALSE(attack.IsJumping());
    }
}

TEST_F(MeleeTest, WhoIsStillPushedAsHeLeapsStaysWhereHeLands) {
    PutHero({0, 0, 4});
    MeleeAttackModFSM& attack = AddAttacker(kZero);
    tween::Move(attack.Object(), kForward * -2.0f, 1.2f);
    ASSERT_TRUE(PassUntil([&] { return attack.IsJumping(); }, 1));
    ASSERT_TRUE(PassUntil([&] { return !attack.IsJumping(); }, 0.6f));
    const Vec3 landed = attack.Object().Position();
    EXPECT_GT(landed.z, 2);
    Pass(0.2f);
    EXPECT_LT(glm::distance(attack.Object().Position(), landed), 0.1f);
}

TEST_F(MeleeTest, HeStopsBeforeWhatHisLeapWouldMeet) {
    // A wall's corner, beside the straight line of the leap, but in the way of the enemy's shoulder.
    AddBox({1.15f, 1, 5}, {2, 2, 1}, layers::kWalls[0]);
    PutHero({0, 0, 3});
    MeleeAttackModFSM& attack = AddAttacker(kZero);
    ASSERT_TRUE(PassUntil([&] { return attack.IsJumping(); }, 2));
    const auto place = [&] { return attack.Object().Position().z; };
    float farthest = 0;
    for (; attack.IsJumping(); world.Tick()) farthest = std::max(farthest, place());
    EXPECT_GT(farthest, 3.5f);
    EXPECT_LT(farthest, 4.6f);
    world.Tick();
    EXPECT_NEAR(place(), farthest, 0.1f) << "and is not taken back";
}

TEST_F(MeleeTest, NoWeaponAimsAtHimInTheAir) {
    PutHero({0, 0, 4});
    EnemyFSM& enemy = AddEnemy("enemy_melee", kZero);
    Pass(0.1f);
    EnemyFreezeBuff ice;  // until it melts, weapons can aim at the enemy even in the air
    ice.existTime = 0.5f;
    ice.ice.frozenMaterial = std::make_shared<Material>("surface");
    enemy.GetComponent<EnemyBuffHost>()->AddBuff(ice);
    ASSERT_TRUE(PassUntil([&] { return enemy.GetComponent<MeleeAttackModFSM>()->IsJumping(); }, 5));
    EXPECT_FALSE(enemy.IsTargetable());
}

TEST_F(MeleeTest, NoBlowMeetsHimInTheAir) {
    if (!AttackerModule::instance) AddAttack(hero);
    AttackerModule::instance->holdsFire = [] { return true; };  // the test strikes in the hero's place
    auto& weapon = *GiveWeapon(WeaponKindOf("weapon_katana")).GetComponent<WeaponGameplayController>();
    PutHero({0, 0, 4});
    MeleeAttackModFSM& attack = AddAttacker(kZero);
    EnemyFSM& enemy = *attack.GetComponent<EnemyFSM>();
    ASSERT_TRUE(PassUntil([&] { return attack.IsJumping(); }, 2));
    const float healthy = enemy.GetDamageable().Health();
    weapon.attacker.StartAttack(enemy, 0, 0.5f);
    ASSERT_TRUE(PassUntil([&] { return !weapon.attacker.IsHitComing(); }, 1));
    world.Tick();
    EXPECT_TRUE(attack.IsJumping());
    EXPECT_EQ(enemy.GetDamageable().Health(), healthy);
}

TEST_F(MeleeTest, ALeapMeetsAHostageOnlyWhereTheHeroIsNot) {
    for (const bool withHero : {true, false}) {
        const TableRow row(withHero ? "with the hero" : "without him");
        const Bystander& hostage = Bystander::Add(Create("hostage"), {0, 0, 2});
        PutHero(withHero ? Vec3(0, 0, 3) : Vec3(-50, 0, -50));
        AddEnemy("enemy_melee", kZero);
        hits_ = 0;
        ASSERT_TRUE(PassUntil([&] { return hits_ > 0 || hostage.hits > 0; }, 5));
        Pass(0.3f);
        EXPECT_EQ(hostage.hits > 0, !withHero);
    }
}

TEST_F(MeleeTest, ALeapCostsWhatTheEnemysTableSays) {
    struct Table final : GoogleDocParser {
        Table() : GoogleDocParser("") {}
        std::string GetValue(const std::string&, const std::string& column, int) const override {
            return column == "MeleeDamage" ? "7" : "";
        }
    };
    MeleeAttackModData record;
    record.InitFromGoogleDocData(Table(), 0);
    const Bystander& hostage = Bystander::Add(Create("hostage"), {0, 0, 2});
    PutHero({-50, 0, -50});
    EnemyFSM& enemy = AddEnemy("enemy_melee", kZero);
    world.Tick(2);
    enemy.GetComponent<MeleeAttackModFSM>()->Setup(record);
    ASSERT_TRUE(PassUntil([&] { return hostage.hits > 0; }, 5));
    EXPECT_EQ(hostage.last.damage, 7);
}

TEST_F(MeleeTest, ALeapDoesNotMeetWhomAnEarlierOneMet) {
    Bystander& hostage = Bystander::Add(Create("hostage"), {0, 0, 2});
    PutHero({-50, 0, -50});
    const EnemyFSM& enemy = AddEnemy("enemy_melee", kZero);
    ASSERT_TRUE(PassUntil([&] { return hostage.hits > 0; }, 5));
    hostage.Object().SetPosition({-50, 0, 50});  // the hostage has run away
    hostage.hits = 0;
    PutHero(enemy.Position() + kForward * 3.0f);
    ASSERT_TRUE(PassUntil([&] { return enemy.GetComponent<MeleeAttackModFSM>()->IsJumping(); }, 5));
    PutHero({-50, 0, -50});
    Pass(1);
    EXPECT_EQ(hostage.hits, 0);
}

// --- zombies

TEST_F(MeleeTest, WhomABiteMeets) {
    struct Situation {
        const char* what;
        Vec3 goes;  // where the hero goes as the zombie begins to bite
        bool bitten;
    };
    for (const Situation& situation : {Situation{"who stays", {0, 0, 1}, true},
                                       {"who steps back", {0, 0, 3}, false},
                                       {"who steps behind him", {0.5f, 0, -0.8f}, false}}) {
        const TableRow row(situation.what);
        PutHero({0, 0, 1});
        EnemyFSM& zombie = AddEnemy("enemy_zombie", kZero);
        ASSERT_TRUE(PassUntil([&] { return Strikes(zombie); }, 5));
        PutHero(situation.goes);
        hits_ = 0;
        ASSERT_TRUE(PassUntil([&] { return !Strikes(zombie); }, 2));
        EXPECT_EQ(hits_ > 0, situation.bitten);
        ASSERT_TRUE(PassUntil([&] { return Strikes(zombie); }, 5));
        ASSERT_TRUE(PassUntil([&] { return !Strikes(zombie); }, 2));
        EXPECT_GT(hits_, 0) << "the next one does";
    }
}

TEST_F(MeleeTest, ZombiesBiteWhoeverIsNear) {
    PutHero({0, 0, 4});
    Gameplay::going = false;
    const EnemyFSM& zombie = AddEnemy("enemy_zombie", {0, 0, 10});
    Pass(0.1f);
    EXPECT_FALSE(zombie.GetTargeting()->GetTarget()) << "play has not begun";
    Gameplay::going = true;
    EXPECT_TRUE(PassUntil([&] { return hits_ > 0; }, 15));
}

TEST_F(MeleeTest, AnExploderWarnsAndBursts) {
    PutHero({0, 0, 4});
    EnemyFSM& exploder = AddEnemy("enemy_zombieexploder", {0, 0, 7});
    ASSERT_TRUE(
        PassUntil([&] { return exploder.GetComponent<ZombieExploderAttackModFsm>()->IsAttacking(); }, 10));
    Pass(0.5f);
    EXPECT_FALSE(exploder.Died());
    const ZombieExploderAttackModFsm& attack = *exploder.GetComponent<ZombieExploderAttackModFsm>();
    EXPECT_GT(attack.attackVisualization->Object().LocalScale().x, 1) << "a disc grows";
    PutHero({30, 0, 30});  // the hero gets away before the explosion
    EXPECT_TRUE(PassUntil([&] { return exploder.Died(); }, 3));
    Pass(0.5f);
    EXPECT_EQ(hits_, 0);
}

}  // namespace
}  // namespace game
