#include "engine/animation/aim_solver.h"

#include "engine/animation/animator.h"
#include "engine/animation/clip.h"
#include "engine/animation/skeleton.h"
#include "support/world_test.h"

using namespace engine;

namespace {

class AimSolverTest : public WorldTest {
protected:
    AimSolverTest()
        : clips(R"({ "hold": { "seconds": 1, "poses": [{ "rightArm": [80, -10], "leftArm": [70, -20] }] } })",
                "test"),
          graph(std::make_shared<AnimatorGraph>(clips)) {
        graph->AddLayer("body").AddState("Hold", "hold");
        character = &Create("character");
        skeleton = &Skeleton::Build(*character);
        animator = &character->AddComponent<Animator>([&](Animator& a) { a.graph = graph; });
        SceneObject& place = character->AddChild("Aimer");
        place.SetLocalPosition({0, 1, 0});
        weapon = &(*skeleton)[Socket::WeaponRight];
        aimer = &place.AddComponent<AimSolver>([&](AimSolver& solver) { solver.aimed = weapon; });
        Pass(0.1f);
    }

    float Miss() { return Angle(weapon->Forward(), aimer->Target().Position() - weapon->Position()); }
    float Yaw() { return Degrees(std::atan2(weapon->Forward().x, weapon->Forward().z)); }

    ClipLibrary clips;
    std::shared_ptr<AnimatorGraph> graph;
    SceneObject* character;
    Skeleton* skeleton;
    Animator* animator;
    SceneObject* weapon;
    AimSolver* aimer;
};

}  // namespace

TEST_F(AimSolverTest, PointsTheWeaponAtItsTarget) {
    for (const Vec3 target : {Vec3(0, 1, 5), Vec3(5, 1, 0.5f), Vec3(-4, 1.8f, 2), Vec3(1, 0.3f, 1.5f)}) {
        aimer->Target().SetPosition(target);
        Pass(0.4f);
        EXPECT_LT(Miss(), 2.5f) << target.x << " " << target.y << " " << target.z;
    }
    // The character may turn while the aim stays on the target.
    aimer->Target().SetPosition({0, 1, 6});
    character->SetRotation(engine::Yaw(70));
    Pass(0.4f);
    EXPECT_LT(Miss(), 2.5f);
}

TEST_F(AimSolverTest, NobodyBendsDoubleToAim) {
    const auto bend = [&] {
        Pass(0.4f);
        return Angle((*skeleton)[Bone::Spine2].Rotation() * kUp, kUp);
    };
    SceneObject& muzzle = weapon->AddChild("Muzzle");
    muzzle.SetLocalPosition({0, 0, 0.5f});
    aimer->aimed = &muzzle;
    for (const Vec3 target : {Vec3(0, 1, 0.5f), Vec3(0.2f, 0.6f, 0.3f), Vec3(-0.3f, 0.8f, 0.4f)}) {
        aimer->Target().SetPosition(target);
        EXPECT_LT(bend(), 20) << "the weapon reaches past " << target.x << " " << target.z;
    }
    muzzle.SetLocalRotation(FromEuler({80, 0, 0}));
    aimer->Target().SetPosition({0, 1, 5});
    EXPECT_LT(bend(), 5) << "it hangs";
}

TEST_F(AimSolverTest, StopsAtItsLimitsAndNeverSwingsThroughTheBack) {
    aimer->maxYaw = 90;
    aimer->Target().SetPosition({3, 1, -6});
    Pass(0.5f);
    EXPECT_NEAR(Yaw(), 90, 6);
    aimer->Target().SetPosition({-0.3f, 1, -6});  // just past the middle of the back
    Pass(0.5f);
    EXPECT_NEAR(Yaw(), 90, 6);
    aimer->Target().SetPosition({-6, 1, -1});
    world.Tick(3);
    EXPECT_LT(std::abs(Yaw()), 80) << "on its way round the front";
    Pass(0.5f);
    EXPECT_NEAR(Yaw(), -90, 6);
}

TEST_F(AimSolverTest, WeightAndSwitchBlendItWithTheAnimation) {
    aimer->Target().SetPosition({6, 1, 0});
    aimer->weight = 0;
    Pass(0.3f);
    const float animated = Yaw();
    EXPECT_LT(std::abs(animated), 15);
    aimer->weight = 0.5f;
    Pass(0.3f);
    EXPECT_NEAR(Yaw(), (animated + 90) / 2, 15);
    aimer->weight = 1;
    Pass(0.3f);
    EXPECT_NEAR(Yaw(), 90, 5);

    aimer->SetEnabled(false);
    world.Tick(2);
    EXPECT_GT(Yaw(), animated + 20) << "leaves the aim gently";
    Pass(0.3f);
    EXPECT_NEAR(Yaw(), animated, 0.1f);
}

TEST_F(AimSolverTest, TellsWhenTheBonesStand) {
    int solved = 0;
    float miss = 180;
    aimer->EventSolved.Add(aimer, [&] {
        ++solved;
        miss = Miss();
    });
    aimer->Target().SetPosition({2, 1, 4});
    Pass(0.5f);
    EXPECT_EQ(solved, 45);
    EXPECT_LT(miss, 2.5f);
    // The solver leaves the bones alone while the animator is off.
    animator->SetEnabled(false);
    const Quat before = (*skeleton)[Bone::Spine1].LocalRotation();
    aimer->Target().SetPosition({-2, 1, 4});
    Pass(0.2f);
    EXPECT_EQ((*skeleton)[Bone::Spine1].LocalRotation(), before);
    EXPECT_EQ(solved, 45);
}
