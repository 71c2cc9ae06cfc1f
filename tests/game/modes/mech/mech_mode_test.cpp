#include "engine/animation/animator.h"
#include "engine/data/record.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "game/base/game_speed.h"
#include "game/base/math_ext.h"
#include "game/character/player_stats_handler.h"
#include "game/core/sound/audio_emitter.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/kinds/non_enemy.h"
#include "game/level/flow/revive_popup.h"
#include "game/modes/mech/mech.h"
#include "game/modes/mech/mech_course.h"
#include "game/modes/mech/mech_enemy.h"
#include "game/modes/mech/mech_hijack_config.h"
#include "game/modes/mech/mech_steps.h"
#include "game/modes/mech/mech_target.h"
#include "support/fair_player.h"
#include "support/mech_driver.h"
#include "support/played_game.h"

namespace game {
namespace {

class MechLevel : public PlayedGame {
protected:
    void Enter(const std::string& level = "mech_1") { Start("ice_base/" + level); }

    static const Mech& TheMech() { return *Find<Mech>().front(); }
    static const MechShootingStart& Course() { return *Find<MechShootingStart>().front(); }
    static MechTarget* Target() {
        const auto found = Find<MechTarget>();
        return found.empty() ? nullptr : found.front();
    }
    static bool Dead() { return PlayerStatsHandler::instance->Dead(); }

    // Before the mech; but first at a guard who attacks the hero from near.
    static Vec3 WhereToStand() {
        constexpr float kNear = 8;  // metres
        const EnemyFSM* guard = EnemyCollection::instance->GetNearest(HeroPlace());
        if (guard && guard->IsAggroed() && glm::distance(guard->Position(), HeroPlace()) < kNear)
            return guard->Position();
        return TheMech().Object().Position() - kForward * 3.0f;
    }

    // Plays the level until the hero sits in the mech.
    bool TakeTheMech() {
        Enter();
        return PassUntil([] { return InLevel() && Character::instance; }) && GoToTheMech(&Target);
    }
    // Makes the hero invulnerable, and lets him stand beside the mech until the condition holds.
    template <typename Condition>
    bool GoToTheMech(Condition isDone) {
        ProtectHero();
        const Vec3 seat = TheMech().Object().Position() - kRight * 3.0f;
        PassUntil([&] {
            if (isDone() || Dead()) return true;
            if (!PassMenuAndShop()) {
                if (Playing() && glm::distance(HeroPlace(), seat) < 0.5f) {
                    LetGo();
                } else {
                    Steer(seat - HeroPlace());
                }
            }
            return false;
        });
        LetGo();
        return isDone();
    }
    static MechHijackConfig Settings() {
        return ReadContentRecord<MechHijackConfig>("modes/ice_base/mech.json");
    }
    void Wreck() { Target()->GetHit(HitType::Instant, Target(), 1000, kZero); }
};

class EachMechLevel : public MechLevel, public testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(Levels, EachMechLevel, testing::Values("mech_1", "mech_2"));

// Once the hero sits in the mech, he either reaches the end of the course or loses the mech.
TEST_P(EachMechLevel, AFairPlayerTakesTheMechAndShootsHisWayOut) {
    constexpr int kFights = 12;
    const char* const level = GetParam();
    int won = 0;
    for (uint64_t seed = 1; seed <= kFights; ++seed) {
        Random::Seed(seed);
        Enter(level);
        FairPlayer player(seed);
        MechDriver driver(seed);
        const bool over = PassUntil(
            [&] {
                if (!InLevel() || !Character::instance) return false;
                if (Dead()) return true;
                if (MechTarget* target = Target()) {
                    LetGo();
                    if (target->IsDead || !Playing()) return true;
                    driver.Play();
                    return false;
                }
                if (PassMenuAndShop()) return false;
                Follow(player.Play(WhereToStand()));
                return false;
            },
            150);
        EXPECT_TRUE(over) << level << " with seed " << seed;
        const bool reached = !Dead() && Target() && !Target()->IsDead;
        won += reached;
        driver.LetGo();
        End();
    }
    EXPECT_GE(won, kFights / 4) << level;
}

TEST_F(MechLevel, DrivesOffAtOnceWhenOnlyAFriendIsLeft) {
    Enter();
    ASSERT_TRUE(PassUntil([] { return InLevel() && Character::instance; }));
    EnemyFSM& guard = *EnemyCollection::AllEnemies().front();
    guard.Object().AddComponent<NonEnemyFSM>().Init(guard, {}, UnitRole::Enemy, 1);
    EnemyCollection::instance->KillAll();
    ASSERT_TRUE(GoToTheMech([] { return TheMech().Object().Parent() == &Character::instance->Object(); }));
    EXPECT_FALSE(AlertEnabler::IsEnabled()) << "he burns nobody first";
}

TEST_F(MechLevel, FacesAlongItsCourseAndThePlayerSeesWhatComes) {
    ASSERT_TRUE(TakeTheMech());
    Pass(2);
    EXPECT_GT(glm::dot(TheMech().Object().Forward(), Course().startAnchor->Forward()), 0.99f);
    EXPECT_LT(Camera::Main()->WorldToViewportPoint(HeroPlace()).y, 0.4f);
}

TEST_F(MechLevel, GoesWithTheFingerThatMovesThoughAnotherRests) {
    ASSERT_TRUE(TakeTheMech());
    Pass(1);
    const float before = HeroPlace().x;
    Input::Press(2, {0.9f, 0.9f});
    Input::Press(1, {0.4f, 0.8f});
    Pass(0.1f);
    Input::Move(1, {0.6f, 0.8f});
    Pass(0.1f);
    EXPECT_GT(HeroPlace().x, before + 1);

    const float paused = HeroPlace().x;
    GameSpeed::Pause(true);
    Input::Move(1, {0.4f, 0.8f});
    Pass(0.1f);
    EXPECT_NEAR(HeroPlace().x, paused, 0.001f) << "he dodges what stands still";
}

TEST_F(MechLevel, ItsStepsAreHeardAsItsFeetFall) {
    ASSERT_TRUE(TakeTheMech());
    int steps = 0, heard = 0;
    Find<MechStepEvents>().front()->Step.Add(&Game().ActiveScene().Create("ear"), [&](SceneObject&) {
        ++steps;
        for (const AudioEmitter* voice : Game().FindAll<AudioEmitter>())
            heard +=
                voice->IsPlaying() && voice->MyPlace() == AudioPlace::Mech_StepsLoop && voice->CurTime() == 0;
    });
    Pass(4);
    EXPECT_GT(steps, 5);
    EXPECT_EQ(heard, steps);
}

TEST_F(MechLevel, SnowLiesAsFarAsTheWidestWindowShows) {
    ASSERT_TRUE(TakeTheMech());
    Input::SetScreen({1920, 540});
    Pass(6);
    for (const float side : {0.0f, 1.0f}) {
        const CameraRay view = Camera::Main()->ViewportPointToRay({side, 1});
        EXPECT_TRUE(Physics::Current().Raycast(view.origin, view.direction, 200.0f, MaskOf(layers::kIgnored)))
            << side;
    }
}

TEST_F(MechLevel, HalfOfTheMechsHealthIsEnoughForTheCourse) {
    ASSERT_TRUE(TakeTheMech());
    Target()->GetHit(HitType::Instant, Target(), Settings().PlayerHp / 2, kZero);
    MechDriver driver(1);
    const Ref<LevelFlowController> played = LevelFlowController::instance;
    ASSERT_TRUE(PassUntil([&] {
        driver.Play();
        return !Playing() || Target()->IsDead;
    }));
    EXPECT_FALSE(Target()->IsDead) << "lost at " << HeroPlace().z;
    driver.LetGo();
    EXPECT_TRUE(PassUntil([&] { return !played && InLevel(); })) << "the next level never came";
}

TEST_F(MechLevel, ADestroyedMechIsRevivedWithHalfItsHealthOrTheLevelIsLost) {
    ASSERT_TRUE(TakeTheMech());
    CurrencyManager::instance->ChangeAmount(RewardType::Gems, 1000, "test");
    Pass(1);
    Wreck();
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIRevivePopup>(); }));
    const float halted = HeroPlace().z;
    Pass(2);
    EXPECT_FLOAT_EQ(HeroPlace().z, halted) << "it stands while the player thinks";
    const auto walks = [] { return TheMech().animator->GetBool("IsWalking"); };
    EXPECT_FALSE(walks());
    UIRevivePopup::GemButtonClicked();
    ASSERT_TRUE(PassUntil([] { return !Target()->IsDead; }));
    EXPECT_EQ(Time::Scale(), GameSpeed::kPlay);
    Pass(2);
    EXPECT_GT(HeroPlace().z, halted + 3);
    EXPECT_TRUE(walks());
    Target()->GetHit(HitType::Instant, Target(), 0.3f * Settings().PlayerHp, kZero);
    EXPECT_FALSE(Target()->IsDead) << "a revived mech takes each hit once";
    Target()->GetHit(HitType::Instant, Target(), 0.3f * Settings().PlayerHp, kZero);
    EXPECT_TRUE(Target()->IsDead);

    int lost = 0;
    LevelFlowController::instance->EventLevelFailed.Add(LevelFlowController::instance.Get(),
                                                        [&](bool) { ++lost; });
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIRevivePopup>(); }));
    Pass(20);  // the player does nothing: the offer runs out by itself
    EXPECT_EQ(lost, 1);
    EXPECT_TRUE(Character::instance->GetComponent<Collider>()->Enabled());
}

TEST_F(MechLevel, AnEnemyWhomTheFallingMechReachesBreaksWhenItGoesOn) {
    ASSERT_TRUE(TakeTheMech());
    CurrencyManager::instance->ChangeAmount(RewardType::Gems, 1000, "test");
    Pass(1);
    MechEnemy& enemy = *Find<MechEnemy>().back();  // still far away; it is moved to the mech below
    Wreck();
    Pass(0.2f);
    enemy.Object().SetPosition(SetY(HeroPlace() + kForward * 1.5f, enemy.Object().Position().y));
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIRevivePopup>(); }));
    ASSERT_LT(glm::distance(ToXZ(enemy.Object().Position()), ToXZ(HeroPlace())), 1.5f);
    UIRevivePopup::GemButtonClicked();
    ASSERT_TRUE(PassUntil([] { return !Target()->IsDead; }));
    Pass(1);
    EXPECT_FALSE(enemy.colliders.front()->Enabled());
}

TEST_F(MechLevel, CanBeLeftAtAnyMoment) {
    ASSERT_TRUE(TakeTheMech());
    Pass(3);
    Game().LoadScene("ice_base/frozen_1");
    Pass(1);
    EXPECT_EQ(Level(), "ice_base/frozen_1");
    End();
    Enter();
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    Pass(2);
    Game().LoadScene("ice_base/mech_1");
    Pass(1);
}

TEST_F(MechLevel, NothingStirsBeforeTheHeroHasStoodThereForAMoment) {
    const MechHijackConfig settings = Settings();
    Enter();
    ASSERT_TRUE(PassUntil([] { return InLevel() && Character::instance; }));
    ASSERT_TRUE(PassUntil([&] {
        if (!PassMenuAndShop()) Steer(kForward);
        return Playing() &&
               glm::distance(HeroPlace(), TheMech().Object().Position()) < settings.Radius - 0.1f;
    }));
    EXPECT_FALSE(AlertEnabler::IsEnabled());
    LetGo();
    Pass(settings.StartDelay + 0.2f);
    EXPECT_TRUE(AlertEnabler::IsEnabled());
    EXPECT_FALSE(Course().IsStartPropBroken());
}

}  // namespace
}  // namespace game
