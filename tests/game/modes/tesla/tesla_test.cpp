#include "game/modes/tesla/tesla_controller.h"

#include "engine/navigation/navigation.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/player_stats_handler.h"
#include "game/core/sound/audio_emitter.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/bosses/tesla_boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level_content/props/doors.h"
#include "game/modes/tesla/tesla_generator.h"
#include "game/modes/tesla/tesla_tower.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"
#include "game/ui/hud/boss_hp_bar.h"
#include "game/ui/hud/ui_connector.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/widgets/lock.h"
#include "support/fair_player.h"
#include "support/played_game.h"
#include "templates/weapons/companions/companions.h"

using namespace game;

namespace {

class TeslaTest : public PlayedGame {
protected:
    void Begin(const std::string& level = "tower/storm") {
        Start(level);
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    }
    void BeginToPlay(const std::string& level = "tower/storm") {
        Begin(level);
        Vec3 start = HeroPlace();
        ASSERT_TRUE(WalkTo({start.x, start.z + 4}));
        Pass(0.1f);
    }
    static TeslaBoss* Boss() {
        const auto bosses = Find<TeslaBoss>();
        return bosses.empty() ? nullptr : bosses.front();
    }
    // `part`: of his full health.
    static void HitBoss(float part) {
        const float damage = part * Boss()->GetDamageable().HealthMax();
        Boss()->GetHit(HitType::UnreflectableDirect, PlayerTargetUnit::instance.Get(), damage, kForward);
    }
    static std::vector<TeslaGenerator*> Generators() { return Find<TeslaGenerator>(); }
    static bool WiresGlow(const TeslaGenerator& generator) {
        const auto* wire = generator.wiresRoot->GetComponentInChildren<MeshRenderer>();
        return wire->SharedMaterials().front() == generator.activeWireMat;
    }
    // The player follows the markers until the boss or the hero has fallen. True when the hero lives.
    bool Fight(uint64_t seed) {
        const Ref<LevelFlowController> level = LevelFlowController::instance;
        FairPlayer player(seed);
        PassUntil(
            [&] {
                if (!level || !Boss() || Boss()->Died() || PlayerStatsHandler::instance->Dead()) return true;
                if (const auto way = player.Play(NextGoal())) {
                    Steer(*way);
                } else {
                    LetGo();
                }
                return false;
            },
            3 * kPlenty);
        LetGo();
        return level && !PlayerStatsHandler::instance->Dead();
    }
};

}  // namespace

TEST_F(TeslaTest, AFairPlayerWinsAndTheGameGoesOnHoweverItEnds) {
    for (const char* level : {"tower/storm", "tower/moat"}) {
        SCOPED_TRACE(level);
        constexpr int kFights = 9, kMostFights = 40;  // over the moat the player wins only every third
        int won = 0;
        for (int seed = 1; seed <= (won ? kFights : kMostFights); ++seed) {
            BeginToPlay(level);
            const Ref<LevelFlowController> played = LevelFlowController::instance;
            won += Fight(static_cast<uint64_t>(seed));
            EXPECT_TRUE(PassUntil([&] { return !played && InLevel(); }));
            End();
        }
        EXPECT_GT(won, 0);
    }
}

TEST_F(TeslaTest, EachShieldStandsUntilItsGeneratorFalls) {
    BeginToPlay();
    const std::vector<TeslaGenerator*> generators = Generators();
    ASSERT_EQ(generators.size(), 3u);
    for (const TeslaGenerator* generator : generators) EXPECT_FALSE(generator->door->IsOpened());
    const SceneObject& lock = UIConnector::instance->uiBossHPBarTesla->lock->lockImage->Object();
    Pass(1);  // until the boss's health is shown

    HitBoss(0.65f);  // enough damage for two shields at once
    EXPECT_EQ(TeslaController::ActiveGenerator(), generators[0]);
    EXPECT_FALSE(generators[0]->IsActive()) << "not before he is there";
    ASSERT_TRUE(PassUntil([&] { return generators[0]->IsActive(); }, 15));
    Pass(0.6f);
    EXPECT_TRUE(generators[0]->door->IsOpened());
    EXPECT_TRUE(WiresGlow(*generators[0])) << "the player sees which one feeds the shield";
    const SceneObject& dome = *TeslaController::instance->dome;
    EXPECT_EQ(dome.LocalScale(), kOne);
    EXPECT_TRUE(lock.ActiveInHierarchy());
    EXPECT_FALSE(generators[1]->IsActive());
    const float health = Boss()->GetDamageable().Health();
    HitBoss(0.2f);
    EXPECT_EQ(Boss()->GetDamageable().Health(), health);
    EXPECT_EQ(EnemyCollection::instance->GetNearestWithoutOcclusion(HeroPlace(), *std::make_unique<bool>()),
              nullptr)
        << "nobody aims at him";

    generators[0]->GetHit(HitType::Indirect, nullptr, 0.1f, kZero);
    EXPECT_EQ(TeslaController::ActiveGenerator(), nullptr);
    EXPECT_TRUE(dome.ActiveInHierarchy()) << "it shrinks first";
    Pass(0.8f);
    EXPECT_FALSE(dome.ActiveInHierarchy());
    EXPECT_FALSE(lock.ActiveInHierarchy());
    EXPECT_FALSE(generators[0]->collider->Enabled()) << "he runs over what is left of it";
    EXPECT_FALSE(WiresGlow(*generators[0]));
    HitBoss(0.04f);
    EXPECT_EQ(TeslaController::ActiveGenerator(), generators[1]) << "the second one waited for the next blow";
}

TEST_F(TeslaTest, TheHerosCompanionsDoNotWaitAtTheShield) {
    for (const Template* kind : {&kPlayerDrone, &kMiniBurger}) {
        BeginToPlay();
        AttackerModule::instance->SetEnabled(false);
        ProtectHero();
        Character::instance->Body().Teleport(Boss()->Position() - kForward * 4.0f);
        const SceneObject& companion = Instantiate(*kind, nullptr, {HeroPlace()});
        const auto distanceTo = [&](Vec3 place) { return glm::length(ToXZ(companion.Position() - place)); };
        ASSERT_TRUE(PassUntil([&] { return distanceTo(Boss()->Position()) < 2.5f; }, 5));
        HitBoss(0.3f);
        ASSERT_TRUE(PassUntil([] { return TeslaController::ActiveGenerator()->IsActive(); }, 15));
        Pass(4);
        EXPECT_LT(distanceTo(HeroPlace()), 3.5f);
        End();
    }
}

// Explosions reach through doors.
TEST_F(TeslaTest, AGeneratorBehindItsDoorCannotBeDestroyed) {
    BeginToPlay();
    for (TeslaGenerator* generator : Generators()) generator->GetHit(HitType::Indirect, nullptr, 10, kZero);
    HitBoss(0.3f);
    EXPECT_TRUE(PassUntil([] { return TeslaController::ActiveGenerator()->IsActive(); }, 15));
    EXPECT_TRUE(Generators().front()->collider->Enabled());
}

// The player only pushes the stick ahead. The hero slides past the boss, and round the shield once it is
// closed.
TEST_F(TeslaTest, WhoRunsAgainstTheHiddenBossSlidesPastHim) {
    BeginToPlay();
    HitBoss(0.3f);
    const TeslaController& fight = *TeslaController::instance;
    const Vec3 middle = fight.shieldPosition->Position();
    const auto expectToPass = [&](float distance, float aside) {
        for (const float way : {0.0f, 3.0f, 33.0f, 180.0f}) {
            const Vec3 ahead = Yaw(way) * kForward;
            Character::instance->Body().Teleport(middle - ahead * distance + Yaw(way) * kRight * aside);
            const auto isPast = [&] {
                Steer(ahead);
                return glm::dot(HeroPlace() - middle, ahead) > 0;
            };
            EXPECT_TRUE(PassUntil(isPast, 1.7f)) << "from " << distance << " metres, along " << way;
        }
    };
    ASSERT_TRUE(PassUntil(
        [&] {
            Character::instance->Body().Teleport(middle + kForward);
            return TeslaController::ActiveGenerator()->IsActive();
        },
        15));
    expectToPass(1, 0.1f);
    LetGo();
    Character::instance->Body().Teleport(middle - kForward * 2.5f);
    ASSERT_TRUE(PassUntil([&] { return fight.protection->ActiveSelf(); }, 1));
    expectToPass(2.1f, 0);
}

// The boss runs to the place of his shield, and mostly arrives with his back to the hero.
TEST_F(TeslaTest, BehindHisShieldTheBossTurnsRoundInSeveralTicks) {
    BeginToPlay();
    HitBoss(0.3f);
    ASSERT_TRUE(PassUntil([] { return TeslaController::ActiveGenerator()->IsActive(); }, 15));
    Pass(0.5f);
    const SceneObject& boss = Boss()->Object();
    Character::instance->Body().Teleport(boss.Position() - boss.Forward() * 2.5f);
    int ticks = 0;
    const auto facesHero = [&] {
        ++ticks;
        return Angle(boss.Forward(), SetY(HeroPlace() - boss.Position(), 0)) < 5;
    };
    EXPECT_TRUE(PassUntil(facesHero, 0.5f));
    EXPECT_GT(ticks, 10);
}

TEST_F(TeslaTest, ATowerStrikesOnceInEachAttackWhomItReachesAndSees) {
    BeginToPlay();
    Destroy(Boss()->Object());
    TeslaTower& tower = *Find<TeslaTower>().front();
    const Vec3 foot = tower.Object().Position();
    int hits = 0;
    PlayerStatsHandler::instance->EventPreDamage.Add(&tower, [&](HitType, Component* source, float& damage) {
        hits += source == &tower;
        damage = 0;
    });
    const float round = (tower.delay + tower.attackingTime) / 1.1f;  // seconds; levels run 1.1 times as fast
    const struct {
        Vec3 place;
        int hits;
    } cases[] = {{foot + Vec3(2, 0, 0), 2}, {foot + Vec3(0, 0, -5), 0}, {foot + Vec3(3.1f, 0, -3.4f), 0}};
    for (const auto& [place, expected] : cases) {
        Character::instance->Body().Teleport(place);
        PassUntil([&] { return false; }, round);
        hits = 0;
        Pass(round * 2);
        EXPECT_EQ(hits, expected) << place.x << " " << place.z;
    }
}

TEST_F(TeslaTest, ATowerShowsHowLongTheHeroMayStay) {
    BeginToPlay();
    Destroy(Boss()->Object());
    const TeslaTower& tower = *Find<TeslaTower>().front();
    ASSERT_TRUE(PassUntil([&] { return tower.Charge() < 0.1f; }));
    Character::instance->Body().Teleport(tower.Object().Position() + kRight * 2.0f);
    const float healthy = PlayerStatsHandler::instance->Health();
    const auto isHurt = [&] { return PlayerStatsHandler::instance->Health() < healthy; };
    ASSERT_TRUE(PassUntil([&] { return tower.Charge() > 0.95f || isHurt(); }, 4));
    EXPECT_FALSE(isHurt());
    EXPECT_TRUE(PassUntil(isHurt, 0.35f));
}

TEST_F(TeslaTest, TheRulesOfItsLevelsHold) {
    for (const char* level : {"tower/moat", "tower/storm"}) {
        SCOPED_TRACE(level);
        BeginToPlay(level);
        ASSERT_TRUE(Boss());
        const TeslaController& fight = *TeslaController::instance;
        EXPECT_FALSE(fight.states.empty());
        const auto canWalk = [](Vec3 place) {
            const auto path = Navigation::Current().CalculatePath(HeroPlace(), place);
            return !path.corners.empty() && glm::distance(path.corners.back(), place) < 1.5f;
        };
        EXPECT_TRUE(canWalk(fight.shieldPosition->Position()));
        std::set<TeslaGenerator*> generators;
        for (const TeslaController::TeslaState& state : fight.states) {
            generators.insert(state.TeslaGenerator.Get());
            EXPECT_TRUE(state.TeslaGenerator->door);
            EXPECT_FALSE(canWalk(state.TeslaGenerator->Object().Position())) << "its door is open";
            state.TeslaGenerator->door->PowerOff();
        }
        EXPECT_EQ(generators.size(), fight.states.size()) << "each state has a generator of its own";
        Pass(1.5f);
        for (const TeslaGenerator* generator : generators)
            EXPECT_TRUE(canWalk(generator->Object().Position())) << generator->Object().Position().x;
        End();
    }
}

TEST_F(TeslaTest, TheShieldOutlastsAHeroWhoComesBack) {
    Begin();
    PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById("perk_extralife"), false, true);
    ASSERT_TRUE(WalkTo({8, 6}));
    HitBoss(0.3f);
    ASSERT_TRUE(PassUntil([] { return TeslaController::ActiveGenerator()->IsActive(); }, 15));
    PlayerStatsHandler::instance->Death(kUp, true);
    Pass(0.2f);
    ASSERT_TRUE(PassUntil([] { return !PlayerStatsHandler::instance->Dead(); }, 8));
    const Vec3 generator = TeslaController::ActiveGenerator()->Object().Position();
    WalkTo({generator.x, generator.z}, 1.3f);
    EXPECT_TRUE(PassUntil([] { return !TeslaController::ActiveGenerator(); }, 5)) << "he destroys it";
    const float health = Boss()->GetDamageable().Health();
    HitBoss(0.04f);
    EXPECT_LT(Boss()->GetDamageable().Health(), health);
}

TEST_F(TeslaTest, ShieldAndGeneratorFallSilentWhenTheFightIsLost) {
    const auto hums = [this] {
        return std::ranges::count_if(Game().FindAll<AudioEmitter>(), [](const AudioEmitter* voice) {
            return voice->IsPlaying() && (voice->MyPlace() == AudioPlace::Tesla_Shield ||
                                          voice->MyPlace() == AudioPlace::Tesla_Generator);
        });
    };
    BeginToPlay();
    HitBoss(0.3f);
    ASSERT_TRUE(PassUntil([&] { return hums() == 2; }, 15));
    PlayerStatsHandler::instance->Death(kUp, true);
    Pass(1);
    EXPECT_EQ(hums(), 0);
}

TEST_F(TeslaTest, AFightLeftInTheMiddleLeavesNothingBehind) {
    BeginToPlay();
    HitBoss(0.3f);
    ASSERT_TRUE(PassUntil([] { return TeslaController::ActiveGenerator()->IsActive(); }, 15));
    Game().LoadScene("first_steps_1");
    Pass(0.1f);
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    EXPECT_EQ(TeslaController::ActiveGenerator(), nullptr);
    EXPECT_TRUE(PlayLevel());
}
