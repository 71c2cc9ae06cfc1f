#include "game/level_content/hostages/hostage.h"

#include "engine/animation/skeleton.h"
#include "engine/canvas/text.h"
#include "engine/physics/rigidbody.h"
#include "game/character/player_stats_handler.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"
#include "game/core/sound/audio_emitter.h"
#include "game/enemies/body/damageable.h"
#include "game/level_content/hostages/hostages_saved.h"
#include "game/level_content/hostages/rescue_words.h"
#include "game/projectiles/bullets.h"
#include "game/road/progression/core_loop_flow.h"
#include "game/road/progression/core_loop_pack.h"
#include "game/road/progression/level_manager.h"
#include "game/ui/hud/goal_counter.h"
#include "game/weapons/targeting/auto_targeting.h"
#include "support/played_game.h"
#include "templates/projectiles/enemy_projectiles.h"

using namespace game;

namespace {

// Some levels in a row in which the hero leads hostages out.
class HostagesTest : public PlayedGame {
protected:
    HostagesTest()
        : road_(CoreLoopPack::Read(R"({
            "cycle": [ { "location": "office", "packs": ["way out", "way out"] } ],
            "packs": { "way out": { "boss": "m", "levels": [ { "scene": "device_rooms/hostages_1", "mode": "Hostages" },
                                                             { "scene": "device_rooms/hostages_2", "mode": "Hostages" },
                                                             { "scene": "device_rooms/hostages_2", "mode": "Hostages" } ] } },
            "bosses": { "m": { "levelNodePreview": "skull", "cardImage": "skull" } } })",
                                   "road.json")) {}
    ~HostagesTest() override { CoreLoopFlow::SetPack(CoreLoopPack::Shared()); }

    void StartOnTheRoad() {
        Start();
        EXPECT_TRUE(PassUntil([] { return InLevel(); }));
        CoreLoopFlow::SetPack(*road_);
        const Ref<LevelFlowController> other = LevelFlowController::instance;
        LevelManager::GameStart();
        EXPECT_TRUE(PassUntil([&] { return !other && InLevel(); }));
    }
    static std::vector<HostageAI*> Hostages() { return World::Current().FindAll<HostageAI>(); }
    static std::string Looks(const std::vector<HostageAI*>& hostages) {
        std::string looks;
        for (const HostageAI* hostage : hostages)
            looks += HostagesSaveLoadFunctions::FromSexToChar(hostage->GetSex());
        return looks;
    }
    // Frees the three hostages of the first level.
    void FreeAll() {
        for (const Vec2 place : {Vec2(3.3f, 7), Vec2(6.7f, 9), Vec2(4.3f, 12)}) {
            ASSERT_TRUE(WalkTo(place));
            Pass(0.6f);
        }
    }

private:
    std::unique_ptr<CoreLoopPack> road_;
};
}  // namespace

TEST_F(HostagesTest, AShotThatLeapsOnLeavesThemAlone) {
    StartOnTheRoad();
    for (IHittable* next : AutoTargeting::FindBounces(*Hostages().front(), UnitRole::Enemy, 5, 20))
        EXPECT_FALSE(dynamic_cast<HostageAI*>(next));
}

TEST_F(HostagesTest, TheyTurnTheirHeadsToHimAndNotTheirBodies) {
    StartOnTheRoad();
    HostageAI& hostage = *Hostages().front();
    const Skeleton& bones = *hostage.Object().GetComponentInChildren<Skeleton>();
    const auto aside = [&](Bone bone) {
        return Angle(SetY(bones[bone].Forward(), 0), SetY(hostage.Object().Forward(), 0));
    };
    Character::instance->Body().Teleport(hostage.Position() + hostage.Object().Right() * 3.0f);
    Pass(1);
    EXPECT_GT(aside(Bone::Head), 50);
    EXPECT_LT(aside(Bone::Spine2), 20);
    Character::instance->Body().Teleport(hostage.Position() + hostage.Object().Right() * 12.0f);
    Pass(2);
    EXPECT_LT(aside(Bone::Head), 20) << "he has gone";
}

TEST_F(HostagesTest, NobodyBehindHimFlipsRound) {
    StartOnTheRoad();
    FreeAll();
    std::map<HostageAI*, Vec3> facing;
    for (const Vec3 goal : {Vec3(5, 0, 5), Vec3(5, 0, 12), Vec3(3, 0, 9)}) {
        ASSERT_TRUE(PassUntil([&] {
            for (HostageAI* hostage : Hostages()) {
                const Vec3 before = std::exchange(facing[hostage], hostage->Object().Forward());
                if (before != kZero) EXPECT_LT(Angle(before, facing[hostage]), 30) << "degrees in a tick";
            }
            SteerTowards(goal);
            return glm::distance(HeroPlace(), goal) < 0.3f;
        }));
    }
}

// A hostage in a cage has no role yet, but counts as a friend of the hero.
TEST_F(HostagesTest, OnlyWhatIsMeantForTheHerosSideHitsThem) {
    StartOnTheRoad();
    HostageAI& hostage = *Hostages().front();
    const auto isHitBy = [&](UnitRole targets) {
        const float before = hostage.GetComponent<Damageable>()->Health();
        Instantiate(kEnemyBullet, nullptr, {hostage.Position() + kUp - kForward})
            .GetComponent<BulletProjectile>()
            ->Launch(nullptr, kForward, 1, 10, targets);
        Pass(0.5f);
        return hostage.GetComponent<Damageable>()->Health() < before;
    };
    EXPECT_TRUE(isHitBy(TargetMasks::Allies));
    EXPECT_FALSE(isHitBy(TargetMasks::Enemies)) << "reflected, an ember, or of a guard who was turned";
}

TEST_F(HostagesTest, EachBlowToThemIsHeard) {
    StartOnTheRoad();
    HostageAI& hostage = *Hostages().front();
    for (const auto& [damage, sound] :
         {std::pair(1.0f, AudioPlace::Enemy_Hit), {100, AudioPlace::Enemy_Death}}) {
        hostage.GetHit(HitType::Projectile, nullptr, damage, kForward);
        EXPECT_EQ(std::ranges::count_if(Game().FindAll<AudioEmitter>(),
                                        [&](const AudioEmitter* voice) {
                                            return voice->BeginsNow() && voice->MyPlace() == sound;
                                        }),
                  1)
            << "damage " << damage;
    }
}

TEST_F(HostagesTest, ThreeRideToTheNextLevelWithTheSameLooksAndTheDeadStayBehind) {
    StartOnTheRoad();
    ASSERT_EQ(Hostages().size(), 3u);
    Hostages()[0]->SetSex(HostageAI::Sex::Female);
    Hostages()[1]->SetSex(HostageAI::Sex::Male);
    Hostages()[2]->SetSex(HostageAI::Sex::Female);
    ASSERT_TRUE(WalkTo({5, 4}));
    EXPECT_FALSE(LevelEndNode::instance->IsOpen()) << "nobody follows him yet";
    FreeAll();
    EXPECT_TRUE(LevelEndNode::instance->IsOpen());
    for (const HostageAI* hostage : Hostages()) EXPECT_EQ(hostage->State(), HostageAI::HostageState::Free);
    ASSERT_TRUE(WalkTo({5, 5}));
    Pass(2);
    for (const HostageAI* hostage : Hostages()) EXPECT_LT(glm::distance(hostage->Position(), HeroPlace()), 6);

    ASSERT_TRUE(PlayLevel());
    ASSERT_EQ(Hostages().size(), 4u);
    EXPECT_EQ(HostagesState::instance->Sexes.Value(), "FMF");
    std::vector<HostageAI*> carried;
    for (HostageAI* hostage : Hostages())
        if (hostage->State() == HostageAI::HostageState::Arrived) carried.push_back(hostage);
    EXPECT_EQ(Looks(carried), "FMF");

    // The program is closed here and started again.
    KillAndStart();
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    EXPECT_EQ(HostagesState::instance->Sexes.Value(), "FMF");

    StartOnTheRoad();
    carried.clear();
    for (HostageAI* hostage : Hostages())
        if (hostage->State() == HostageAI::HostageState::Arrived) carried.push_back(hostage);
    ASSERT_EQ(Looks(carried), "FMF");
    ASSERT_TRUE(WalkTo({5, 12}));
    ASSERT_TRUE(WalkTo({5, 6}));
    EXPECT_EQ(carried[2]->State(), HostageAI::HostageState::Free) << "he has come far enough for all three";
    EXPECT_EQ(UnitsManager::instance->GetAllTargets(UnitRole::Hostage).size(), Hostages().size())
        << "guards shoot at all of them";
    carried[1]->GetHit(HitType::Instant, nullptr, 100, kForward);
    Pass(0.5f);
    ASSERT_TRUE(PlayLevel());
    EXPECT_EQ(HostagesState::instance->Sexes.Value().substr(0, 2), "FF");
}

TEST_F(HostagesTest, WhoIsKilledWhileHeIsFreedStaysDead) {
    StartOnTheRoad();
    ASSERT_TRUE(WalkTo({5, 5}));
    const Text& counter = *UIGoalCounter::ForMode(GameModeType::Hostages)->counterText;
    EXPECT_EQ(counter.text, "3");
    HostageAI& hostage = *Hostages()[0];
    int taken = 0;
    hostage.EventTake.Add(&hostage, [&](ITarget&) { ++taken; });
    hostage.FreeUp();
    hostage.GetHit(HitType::Instant, nullptr, 100, kForward);
    Pass(2);
    EXPECT_EQ(taken, 0);
    EXPECT_NE(hostage.State(), HostageAI::HostageState::Free);
    EXPECT_EQ(counter.text, "2") << "there is one less to be found";
    for (HostageAI* other : Hostages()) other->GetHit(HitType::Instant, nullptr, 100, kForward);
    Pass(0.2f);
    EXPECT_FALSE(PlayerStatsHandler::instance->Dead());
    const Ref<LevelFlowController> lost = LevelFlowController::instance;
    EXPECT_TRUE(PassUntil([&] { return !lost; })) << "with nobody left to save the level is lost";
}

TEST_F(HostagesTest, WhoLeavesSomeBehindHasNotRescuedThem) {
    StartOnTheRoad();
    ASSERT_TRUE(WalkTo({5, 5}));
    Hostages().front()->FreeUp();
    Pass(1);
    EXPECT_EQ(RescueWords(), "HOSTAGES 1/3");
    for (HostageAI* hostage : Hostages()) hostage->FreeUp();
    Pass(1);
    EXPECT_EQ(RescueWords(), "HOSTAGES RESCUED!");
    Hostages().back()->GetHit(HitType::Instant, nullptr, 100, kForward);
    EXPECT_EQ(RescueWords(), "HOSTAGES 2/3");
}

TEST_F(HostagesTest, HeStepsAsideForThoseWhomHeLetsGoFirst) {
    StartOnTheRoad();
    FreeAll();
    ASSERT_TRUE(WalkToTheExit());
    float nearest = 10;
    for (int tick = 0; tick < 100; ++tick) {
        Game().Tick();
        for (const HostageAI* hostage : Hostages())
            nearest = std::min(nearest, glm::distance(ToXZ(hostage->Position()), ToXZ(HeroPlace())));
    }
    EXPECT_GT(nearest, 0.5f);
}

TEST_F(HostagesTest, WhoRunsAgainstAWallHasNobodyInHim) {
    StartOnTheRoad();
    FreeAll();
    for (const float beside : {0.0f, 5.0f}) {  // degrees: no thumb steers quite straight
        for (int tick = 0; tick < 180; ++tick) {
            Steer(Yaw(beside) * -kRight);
            Game().Tick();
        }
        LetGo();
        Pass(1);
        for (const HostageAI* hostage : Hostages())
            EXPECT_GT(glm::distance(ToXZ(hostage->Position()), ToXZ(HeroPlace())), 0.4f) << beside;
    }

    Steer(-kRight);
    Input::Move(1, {0.475f, 0.75f});  // the thumb pulls only gently
    Pass(2);
    const Vec3 place = Hostages().front()->Position();
    for (int tick = 0; tick < 30; ++tick) {
        Game().Tick();
        EXPECT_LT(glm::distance(Hostages().front()->Position(), place), 0.001f) << "they tremble";
    }
}

TEST_F(HostagesTest, WhoFallsOnHisWayIntoTheLiftStaysThereAndItLeavesWithoutHim) {
    StartOnTheRoad();
    FreeAll();
    ASSERT_TRUE(WalkToTheExit());
    const Ref<LevelFlowController> played = LevelFlowController::instance;
    HostageAI& last = *Hostages().back();
    const Vec3 fell = last.HitBone().Position();
    last.GetHit(HitType::Instant, nullptr, 100, kForward * 0.1f);
    Pass(1.5f);
    EXPECT_LT(glm::distance(last.HitBone().Position(), fell), 1.5f);
    EXPECT_TRUE(PassUntil([&] { return !played && InLevel(); }));
    EXPECT_EQ(HostagesState::instance->Amount.Value(), 2);
}

// Otherwise hostages of an old contract would open the exit of this level, where nobody has been freed yet.
TEST_F(HostagesTest, WhoWasLedOutInAnotherContractStaysOut) {
    KeyValueStore::Shared().Set("G_Mode_HostagesAmount", 2);
    Start("deep_freeze_3");
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    ASSERT_FALSE(Hostages().empty());
    for (const HostageAI* hostage : Hostages()) EXPECT_FALSE(hostage->Freed());
    EXPECT_FALSE(LevelEndNode::instance->IsOpen());
}
