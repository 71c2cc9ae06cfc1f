#include "engine/animation/animator.h"
#include "engine/render/body_renderer.h"
#include "game/base/math_ext.h"
#include "game/level_content/hostages/cage_breaker.h"
#include "game/level_content/hostages/hostage.h"
#include "support/furnished_floor.h"

// How a hostage is freed, follows the hero, panics and leaves.
namespace game {
namespace {

class HostageDayTest : public FurnishedFloor {
protected:
    using State = HostageAI::HostageState;
    static constexpr Vec3 kCage{10, 0, 10};

    HostageAI& PutHostage(const std::string& settings = "{}") {
        HostageAI& hostage = Put<HostageAI>("hostage", kCage, settings);
        UnitsManager::instance->AddUnit(hostage);
        return hostage;
    }
};

TEST_F(HostageDayTest, TheHeroFreesHimByComingNear) {
    struct Situation {
        const char* what;
        float distance, seconds;
        State state;
        int taken;
        void (*before)(HostageAI&) = [](HostageAI&) {};
    };
    const Situation situations[] = {
        {"not near enough", 1.7f, 2, State::Locked, 0},
        {"the cage still opens", 1.5f, 0.4f, State::Locked, 0},
        {"it is open", 1.5f, 0.6f, State::Free, 1},
        {"somebody else decides", 1.5f, 2, State::Locked, 0,
         [](HostageAI& hostage) { hostage.DisableSelfFreeUp(); }},
        {"held with others", 1.5f, 2, State::Free, 1, [](HostageAI& hostage) { hostage.SetTerrified(); }},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        PutHero(kAway);
        HostageAI& hostage = PutHostage();
        int taken = 0;
        hostage.EventTake.Add(&hostage, [&](ITarget&) { ++taken; });
        situation.before(hostage);
        Pass(0.1f);
        PutHero(kCage + kRight * situation.distance);
        Pass(situation.seconds);
        EXPECT_EQ(hostage.State(), situation.state);
        EXPECT_EQ(taken, situation.taken);
    }
}

// Guards and traps choose whom to hurt by the hostage's role.
TEST_F(HostageDayTest, HeIsATargetOnceHeIsFreeAndWhileTheHeroLives) {
    PutHero(kAway);
    const HostageAI& hostage = PutHostage();
    const auto isTarget = [&] {
        return std::ranges::count(UnitsManager::instance->GetAllTargets(UnitRole::Hostage), &hostage) == 1;
    };
    EXPECT_FALSE(isTarget()) << "locked";
    PutHero(kCage + kRight);
    Pass(1);
    EXPECT_TRUE(isTarget()) << "free";
    Stats().Death(kZero, true);
    Pass(0.1f);
    EXPECT_FALSE(isTarget()) << "the hero is dead";
    Stats().Revive();
    EXPECT_TRUE(isTarget()) << "he is back";
}

TEST_F(HostageDayTest, HeRunsAfterTheHeroAndStandsWhenTheHeroStands) {
    PutHero(kCage + kRight);
    const HostageAI& hostage = PutHostage();
    ASSERT_TRUE(PassUntil([&] { return hostage.State() == State::Free; }, 2));
    const auto runs = [&] { return hostage.GetComponent<Animator>()->IsInState("Run"); };
    const SceneObject& cage = world.FindFirst<CageBreaker>()->Object();
    const Vec2 stood = ToXZ(cage.Position());
    Steer({0.2f, 0}, 2);
    EXPECT_TRUE(runs());
    EXPECT_LT(glm::distance(ToXZ(cage.Position()), stood), 0.1f) << "he drags his cage along";
    EXPECT_LT(glm::distance(hostage.Position(), hero.Position()), 2);
    LetGo();
    Pass(1);
    EXPECT_FALSE(runs());
    EXPECT_GT(glm::distance(hostage.Position(), hero.Position()), 0.5f);
    PutHero(hostage.Position() + kForward * 1.5f);
    Pass(0.5f);
    EXPECT_LT(Angle(hostage.Object().Forward(), SetY(hero.Position() - hostage.Position(), 0)), 10);
}

TEST_F(HostageDayTest, InPanicHeRunsAboutUntilTheHeroComes) {
    PutHero(kAway);
    const HostageAI& hostage = PutHostage(R"({"way": [[10, 10], [16, 10]]})");
    Steer({0, 0.2f}, 3);
    LetGo();
    EXPECT_TRUE(PassUntil([&] { return hostage.Position().x > 15.5f; }, 5));
    EXPECT_TRUE(PassUntil([&] { return hostage.Position().x < 10.5f; }, 5));
    EXPECT_EQ(hostage.State(), State::Panic);
    PutHero(hostage.Position() + kForward);
    EXPECT_TRUE(PassUntil([&] { return hostage.State() == State::Free; }, 1));
}

TEST_F(HostageDayTest, MenAndWomenLookDifferent) {
    HostageAI& hostage = PutHostage();
    const auto look = [&] {
        std::vector<std::shared_ptr<Mesh>> meshes;
        for (const auto& part : hostage.GetComponent<CharacterSkinHost>()->BodyRenderer().Parts())
            meshes.push_back(part.mesh);
        return meshes;
    };
    hostage.SetSex(HostageAI::Sex::Male);
    const auto man = look();
    hostage.SetSex(HostageAI::Sex::Female);
    EXPECT_NE(look(), man);
    hostage.SetSex(HostageAI::Sex::Male);
    EXPECT_EQ(look(), man);
}

TEST_F(HostageDayTest, WhoIsToRunToTheStartIsGoneSoonAfterHeGotThere) {
    PutHero(kAway);
    SceneObject& start = Create("start");
    start.SetPosition(kCage + kForward * 5.0f);
    HostageAI& hostage = PutHostage();
    hostage.SetupRunToStartElevator(start);
    hostage.FreeUp();
    ASSERT_TRUE(PassUntil([&] { return glm::distance(hostage.Position(), start.Position()) < 1; }, 5));
    EXPECT_EQ(hostage.Role(), UnitRole::None) << "nobody aims at him";
    EXPECT_TRUE(hostage.Enabled());
    Pass(3.5f);
    EXPECT_FALSE(hostage.Enabled());
}

}  // namespace
}  // namespace game
