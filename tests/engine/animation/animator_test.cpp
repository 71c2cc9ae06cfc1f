#include "engine/animation/animator.h"

#include "engine/animation/clip.h"
#include "engine/animation/skeleton.h"
#include "support/world_test.h"

using namespace engine;

namespace {

// Each clip has a pose of its own, so that a look at the bones tells which one plays.
constexpr const char* kClips = R"({
    "idle":  { "seconds": 1, "loops": true, "poses": [{}] },
    "walk":  { "seconds": 1, "loops": true, "events": { "Step": [0, 0.5] }, "poses": [{ "upLegs": [30] }] },
    "run":   { "seconds": 0.5, "loops": true, "events": { "Step": [0, 0.5] }, "poses": [{ "upLegs": [60] }] },
    "crawl": { "seconds": 1, "loops": true, "poses": [{ "spine1": [90] }] },
    "slash": { "seconds": 0.5, "events": { "Strike": [0.5], "Done": [1] },
               "poses": [{ "rightArm": [90], "upLegs": [90] }] },
    "stab":  { "seconds": 0.5, "poses": [{ "rightArm": [0, 90] }] },
    "turn":  { "seconds": 1, "poses": [{ "at": 0, "root": 0 }, { "at": 1, "root": 90 }] }
})";

class AnimatorTest : public WorldTest {
protected:
    AnimatorTest() : clips(kClips, "test"), graph(std::make_shared<AnimatorGraph>(clips)) {
        graph->AddFloat("Speed");
        graph->AddInt("Hit Style");
        graph->AddBool("Walking");
        for (const char* trigger : {"Run", "Crawl", "Hit", "Turn"}) graph->AddTrigger(trigger);
        AnimatorLayer& body = graph->AddLayer("body");
        body.AddBlend("Run", "Speed", {{0, "idle"}, {0.5f, "walk"}, {1, "run"}});
        body.AddState("Crawl", "crawl");
        body.AddState("Turn", "turn");
        body.AddFromAny("Crawl").On("Crawl").Over(0.2f);
        body.AddFromAny("Run").On("Run").Over(0.2f);
        body.AddFromAny("Turn").On("Turn").Over(0);
        body.Add("Turn", "Run").After(1).Over(0);
        AnimatorLayer& arms = graph->AddLayer("arms", kUpperBodyBones);
        arms.AddRest("None");
        arms.AddChoice("Hit", "Hit Style", {"slash", "stab"});
        arms.AddFromAny("Hit").On("Hit").Over(0.05f).Restarting();
        arms.Add("Hit", "None").After(1).Over(0.1f);

        character = &Create("character");
        skeleton = &Skeleton::Build(*character);
        animator = &character->AddComponent<Animator>([&](Animator& a) { a.graph = graph; });
    }

    // How far the bone is away from where it rests, in degrees.
    float Turned(Bone bone) { return Angle((*skeleton)[bone].LocalRotation() * -kUp, -kUp); }

    ClipLibrary clips;
    std::shared_ptr<AnimatorGraph> graph;
    SceneObject* character;
    Skeleton* skeleton;
    Animator* animator;
};

struct Counter : Tracked {
    void Count() { ++count; }
    int count = 0;
};

}  // namespace

TEST_F(AnimatorTest, BlendsItsClipsByAParameter) {
    const struct {
        float speed, degrees;
    } cases[] = {{-1, 0}, {0, 0}, {0.25f, 15}, {0.5f, 30}, {0.75f, 45}, {1, 60}, {9, 60}};
    for (const auto& [speed, degrees] : cases) {
        animator->SetFloat("Speed", speed);
        Pass(0.2f);
        EXPECT_NEAR(Turned(Bone::LeftUpLeg), degrees, 0.5f) << speed;
    }
}

// The second clip swings the arm to and fro across the point opposite to where the arm was, so that the
// shorter rotation towards the clip changes its direction again and again.
TEST_F(AnimatorTest, AFadeKeepsToItsSide) {
    const ClipLibrary swinging(R"({
        "up":    { "seconds": 1, "loops": true, "poses": [{ "rightArm": [150] }] },
        "swing": { "seconds": 0.3, "loops": true,
                   "poses": [{ "at": 0, "rightArm": [-10] }, { "at": 0.5, "rightArm": [-50] }] } })",
                               "test");
    const auto fading = std::make_shared<AnimatorGraph>(swinging);
    fading->AddTrigger("Go");
    AnimatorLayer& body = fading->AddLayer("body");
    body.AddState("Up", "up");
    body.AddState("Swing", "swing");
    body.AddFromAny("Swing").On("Go").Over(0.3f);
    animator->graph = fading;
    animator->Rebind();
    world.Tick();
    animator->SetTrigger("Go");
    for (int tick = 0; tick < 40; ++tick) {
        const Vec3 before = (*skeleton)[Bone::RightArm].Up();
        world.Tick();
        EXPECT_LT(Angle(before, (*skeleton)[Bone::RightArm].Up()), 25) << tick;
    }
}

TEST_F(AnimatorTest, ATriggerTakesEffectOnceAndFadesIn) {
    world.Tick();
    animator->SetTrigger("Crawl");
    world.Tick();
    EXPECT_TRUE(animator->IsInState("Crawl"));
    EXPECT_LT(Turned(Bone::Spine1), 10);
    Pass(0.1f);
    EXPECT_NEAR(Turned(Bone::Spine1), 45, 12);
    Pass(0.2f);
    EXPECT_NEAR(Turned(Bone::Spine1), 90, 0.5f);

    animator->SetTrigger("Run");
    Pass(0.1f);
    EXPECT_TRUE(animator->IsInState("Run"));
    // A state can be left while it still fades in, without a jump.
    const float before = Turned(Bone::Spine1);
    animator->SetTrigger("Crawl");
    world.Tick();
    EXPECT_NEAR(Turned(Bone::Spine1), before, 3);
}

TEST_F(AnimatorTest, ATriggerForWhatGoesOnAlreadyDoesNotFireLater) {
    animator->SetTrigger("Run");
    world.Tick();
    animator->SetTrigger("Crawl");
    Pass(0.5f);
    EXPECT_TRUE(animator->IsInState("Crawl"));

    animator->SetTrigger("Run");
    animator->ResetTrigger("Run");
    world.Tick();
    EXPECT_TRUE(animator->IsInState("Crawl"));
}

TEST_F(AnimatorTest, AnUpperLayerCoversOnlyItsBones) {
    animator->SetFloat("Speed", 1);
    animator->SetInt("Hit Style", 0);
    animator->SetTrigger("Hit");
    Pass(0.2f);
    EXPECT_TRUE(animator->IsInState("Hit", 1));
    EXPECT_NEAR(Turned(Bone::RightArm), 90, 0.5f);
    EXPECT_NEAR(Turned(Bone::LeftUpLeg), 60, 0.5f) << "the legs run on";
    Pass(0.5f);
    EXPECT_TRUE(animator->IsInState("None", 1));
    EXPECT_NEAR(Turned(Bone::RightArm), 0, 0.5f);

    animator->SetInt("Hit Style", 1);
    animator->SetTrigger("Hit");
    Pass(0.2f);
    EXPECT_NEAR((*skeleton)[Bone::RightArm].Forward().z, 1, 0.01f) << "the second style holds the arm out";
    EXPECT_NEAR(Turned(Bone::RightArm), 90, 0.5f);
    // A new blow in the middle of the last one starts from its beginning.
    animator->SetTrigger("Hit");
    world.Tick();
    EXPECT_LT(animator->NormalizedTime(1), 0.1f);
}

TEST_F(AnimatorTest, ClipEventsComeOncePerPassHoweverSlowTheGameRuns) {
    Counter steps, strikes, ends;
    animator->On("Step").Add<&Counter::Count>(&steps);
    animator->On("Strike").Add<&Counter::Count>(&strikes);
    animator->On("Done").Add<&Counter::Count>(&ends);
    animator->SetFloat("Speed", 0.5f);
    for (const float speed :
         {0.3f, 1.0f, 7.0f, 40.0f, 150.0f}) {  // the last passes the clip more than once a tick
        animator->Rebind();
        animator->SetFloat("Speed", 0.5f);
        animator->speed = speed;
        steps.count = 0;
        while (animator->NormalizedTime() < 10) world.Tick();
        const int passes = static_cast<int>(animator->NormalizedTime());
        const int half = animator->NormalizedTime() - static_cast<float>(passes) > 0.5f;
        EXPECT_NEAR(steps.count, passes * 2 + 1 + half, 1) << speed;
    }
    animator->speed = 1;
    for (int i = 1; i <= 3; ++i) {
        animator->SetTrigger("Hit");
        Pass(1);
        EXPECT_EQ(strikes.count, i);
        EXPECT_EQ(ends.count, i);
    }
}

TEST_F(AnimatorTest, TheFeetKeepTheirTurnFromOneGaitToTheNext) {
    graph = std::make_shared<AnimatorGraph>(clips);
    graph->AddFloat("Ground", -1);
    graph->AddTrigger("Run");
    AnimatorLayer& body = graph->AddLayer("body");
    body.AddState("Walk", "walk").GroundFrom("Ground");
    body.AddState("Run", "run").GroundFrom("Ground");
    body.AddFromAny("Run").On("Run");
    animator->graph = graph;
    animator->Rebind();
    Pass(0.3f);
    animator->SetTrigger("Run");
    world.Tick();
    EXPECT_NEAR(animator->NormalizedTime(), 0.3f, 0.05f);
}

TEST_F(AnimatorTest, AHandlerMayDoAnythingToItsAnimator) {
    animator->On("Strike").Add(animator, [&] {
        animator->SetEnabled(false);
        animator->Rebind();
        Destroy(*character);
    });
    animator->SetTrigger("Hit");
    Pass(1);
    EXPECT_EQ(world.ActiveScene().Find("character"), nullptr);
}

TEST_F(AnimatorTest, SpeedZeroStandsStill) {
    animator->SetFloat("Speed", 0.5f);
    Pass(0.3f);
    const float time = animator->NormalizedTime();
    animator->speed = 0;
    Pass(1);
    EXPECT_EQ(animator->NormalizedTime(), time);
    Time::SetScale(0);
    animator->speed = 1;
    Pass(1);
    EXPECT_EQ(animator->NormalizedTime(), time);
}

TEST_F(AnimatorTest, AClipCanTurnTheCharacter) {
    animator->SetTrigger("Turn");
    Pass(1.2f);
    EXPECT_NEAR(character->Forward().z, 1, 0.001f) << "only where it is asked to";
    animator->turnsRoot = true;
    for (int quarter = 1; quarter <= 2; ++quarter) {
        animator->SetTrigger("Turn");
        Pass(1.2f);
        EXPECT_NEAR(Angle(character->Forward(), kForward), 90.0f * static_cast<float>(quarter), 0.5f);
    }
}

TEST_F(AnimatorTest, RebindsToANewSkeleton) {
    animator->SetFloat("Speed", 1);
    animator->SetTrigger("Crawl");
    Pass(0.5f);
    Destroy(skeleton->Object());
    world.Tick(2);
    skeleton = &Skeleton::Build(*character, {.upperLeg = 0.6f});
    world.Tick();
    EXPECT_EQ(Turned(Bone::LeftUpLeg), 0) << "not before it is told";
    animator->Rebind();
    world.Tick();
    EXPECT_TRUE(animator->IsInState("Run"));
    EXPECT_EQ(animator->GetFloat("Speed"), 0);
    animator->SetFloat("Speed", 1);
    Pass(0.2f);
    EXPECT_NEAR(Turned(Bone::LeftUpLeg), 60, 0.5f);
}

TEST_F(AnimatorTest, LeavesTheBonesAloneWhileDisabledAndComesBackFromWhereTheyAre) {
    world.Tick();
    animator->SetEnabled(false);
    (*skeleton)[Bone::Spine1].SetLocalRotation(AngleAxis(80, kRight));
    (*skeleton)[Bone::Hips].SetLocalPosition({0, 0.1f, 0.5f});
    Pass(0.2f);
    EXPECT_NEAR(Turned(Bone::Spine1), 80, 0.5f);

    animator->SetEnabled(true);
    world.Tick();
    EXPECT_GT(Turned(Bone::Spine1), 70);
    EXPECT_LT((*skeleton)[Bone::Hips].LocalPosition().y, 0.2f);
    Pass(0.5f);
    EXPECT_NEAR(Turned(Bone::Spine1), 0, 0.5f);
    EXPECT_NEAR((*skeleton)[Bone::Hips].LocalPosition().y, skeleton->Measures().HipHeight(), 0.001f);
}

TEST_F(AnimatorTest, ABoneThatWasTornOffStaysWhereItIs) {
    SceneObject& arm = (*skeleton)[Bone::RightArm];
    arm.SetParent(nullptr);
    arm.SetPosition({5, 0, 0});
    animator->SetTrigger("Hit");
    Pass(0.3f);
    EXPECT_EQ(arm.Position(), Vec3(5, 0, 0));
    EXPECT_NEAR(Angle(arm.Up(), kUp), 0, 0.1f);
    Destroy((*skeleton)[Bone::Head]);
    Pass(0.3f);
}

TEST_F(AnimatorTest, ATemplateCanSetHowItStarts) {
    const Template walker{"walker", [&](SceneObject& object) {
                              Skeleton::Build(object);
                              object.AddComponent<Animator>([&](Animator& a) {
                                  a.graph = graph;
                                  a.SetFloat("Speed", 1);
                              });
                              object.GetComponent<Animator>()->Play("Crawl");
                          }};
    const Animator& made = *Instantiate(walker).GetComponent<Animator>();
    EXPECT_EQ(made.GetFloat("Speed"), 1);
    EXPECT_TRUE(made.IsInState("Crawl"));
    world.Tick();
    EXPECT_NE(made.BoundSkeleton(), nullptr);
}

TEST_F(AnimatorTest, ReportsAnUnknownNameOnce) {
    for (int i = 0; i < 3; ++i) {
        animator->SetTrigger("Dance");
        animator->SetFloat("Walking", 1);  // this parameter is a bool
        animator->Play("Dancing");
    }
    EXPECT_FALSE(graph->IsNews("Dance"));
    EXPECT_FALSE(graph->IsNews("Dancing"));
    EXPECT_FALSE(animator->GetBool("Walking"));
    EXPECT_TRUE(animator->IsInState("Run"));
    EXPECT_THROW(graph->AddLayer("x").AddState("y", "no such clip"), Error);
    EXPECT_THROW(graph->AddLayer("x").AddFromAny("nowhere"), Error);
}

TEST_F(AnimatorTest, TheSameInputGivesTheSameBones) {
    const auto play = [&] {
        animator->Rebind();
        for (int i = 0; i < 200; ++i) {
            animator->SetFloat("Speed", static_cast<float>(i % 37) / 37);
            if (i % 23 == 0) animator->SetTrigger("Hit");
            if (i % 61 == 0) animator->SetTrigger(i % 2 ? "Run" : "Crawl");
            world.Tick();
        }
        return (*skeleton)[Socket::WeaponRight].LocalToWorld();
    };
    EXPECT_EQ(play(), play());
}
