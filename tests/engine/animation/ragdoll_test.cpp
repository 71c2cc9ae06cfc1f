#include "engine/animation/ragdoll.h"

#include "engine/animation/animator.h"
#include "engine/animation/clip.h"
#include "engine/animation/skeleton.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "support/world_test.h"

using namespace engine;

namespace {

class RagdollTest : public WorldTest {
protected:
    RagdollTest()
        : clips(R"({ "stand": { "seconds": 1, "poses": [{ "arms": [0, 10] }] } })", "test"),
          graph(std::make_shared<AnimatorGraph>(clips)) {
        graph->AddLayer("body").AddState("Stand", "stand");
        SceneObject& floor = Create("floor");
        floor.SetPosition({0, -0.5f, 0});
        floor.AddComponent<BoxCollider>([](BoxCollider& box) { box.SetSize({40, 1, 40}); });
        character = &Create("character");
        skeleton = &Skeleton::Build(*character);
        ragdoll = &Ragdoll::Build(*skeleton);
        animator = &character->AddComponent<Animator>([&](Animator& a) { a.graph = graph; });
        Pass(0.1f);
    }

    Vec3 At(Bone bone) { return (*skeleton)[bone].Position(); }
    // How far joints have been torn apart, at the worst place.
    float Torn() {
        float worst = 0;
        for (const Bone bone :
             {Bone::Head, Bone::LeftArm, Bone::LeftForeArm, Bone::RightLeg, Bone::RightUpLeg})
            worst = std::max(worst,
                             glm::distance((*skeleton)[bone].LocalPosition(), skeleton->RestPosition(bone)));
        return worst;
    }

    ClipLibrary clips;
    std::shared_ptr<AnimatorGraph> graph;
    SceneObject* character;
    Skeleton* skeleton;
    Ragdoll* ragdoll;
    Animator* animator;
};

}  // namespace

TEST_F(RagdollTest, FallsLiesStillAndStandsUpAgain) {
    const float standing = At(Bone::Head).y;
    EXPECT_GT(standing, 1);
    ragdoll->GoLimp({0, 2, 4});
    EXPECT_FALSE(animator->Enabled());
    EXPECT_EQ(ragdoll->Body(Bone::Hips)->Velocity(), Vec3(0, 2, 4));
    Pass(0.2f);
    EXPECT_GT(At(Bone::Hips).z, 0.3f);
    Pass(5);
    EXPECT_GT(At(Bone::Hips).z, 0.5f);
    for (int bone = 0; bone < kBoneCount; ++bone) {
        const Vec3 place = At(static_cast<Bone>(bone));
        EXPECT_GT(place.y, -0.05f) << kBoneNames[bone] << " went through the floor";
        EXPECT_LT(place.y, 0.75f) << kBoneNames[bone] << " does not lie";
    }
    EXPECT_LT(Torn(), 0.05f);
    EXPECT_TRUE(ragdoll->Body(Bone::Hips)->IsAsleep());

    ragdoll->StandUp();
    const float lying = At(Bone::Head).y;
    world.Tick();
    EXPECT_NEAR(At(Bone::Head).y, lying, 0.1f) << "the animation takes over from where it lies";
    Pass(1);
    EXPECT_NEAR(At(Bone::Head).y, standing, 0.01f);
    EXPECT_LT(Torn(), 1e-5f);
    EXPECT_NEAR(At(Bone::Hips).z, 0, 0.01f);
}

TEST_F(RagdollTest, SeenFromAboveItNeverLiesAsIfItStood) {
    const auto expectAside = [&](Vec3 thrown) {
        ragdoll->GoLimp(thrown);
        Pass(4);
        EXPECT_LT(Normalized(At(Bone::Head) - At(Bone::Hips)).z, 0.6f) << thrown.x << " " << thrown.z;
        ragdoll->StandUp();
        Pass(1);
    };
    expectAside(kZero);
    for (const float way : {-45, -30, -15, 0, 15, 30, 45}) {
        character->SetRotation(Yaw(way + 180));  // towards the shooter
        expectAside(Yaw(way) * Vec3(0, 3, 5));
    }
}

TEST_F(RagdollTest, AnimatedItTouchesNothingUnlessItIsSolid) {
    const auto hits = [&] {
        return !Physics::Current().OverlapSphere(At(Bone::Head) + kUp * 0.3f, 0.2f).empty();
    };
    EXPECT_FALSE(hits());
    ragdoll->SetSolid(true);
    EXPECT_TRUE(hits());
    character->SetPosition({3, 0, 0});
    Pass(0.1f);
    EXPECT_TRUE(hits()) << "the bodies go with the bones";
    EXPECT_NEAR(At(Bone::Hips).x, 3, 0.01f);
    ragdoll->SetSolid(false);
    EXPECT_FALSE(hits());
}

TEST_F(RagdollTest, AFrozenBodyStaysInTheAir) {
    ragdoll->GoLimp({0, 5, 0});
    Pass(0.2f);
    ragdoll->Freeze();
    const Vec3 head = At(Bone::Head);
    Pass(1);
    EXPECT_EQ(At(Bone::Head), head);
    ragdoll->GoLimp();
    Pass(1);
    EXPECT_LT(At(Bone::Head).y, head.y);
}

TEST_F(RagdollTest, ALostHeadDoesNoHarm) {
    Destroy((*skeleton)[Bone::Head]);
    world.Tick();
    ragdoll->GoLimp({0, 2, 0});
    Pass(1);
    ragdoll->StandUp();
    Pass(1);
    EXPECT_GT(At(Bone::Spine2).y, 0.5f);
}

TEST_F(RagdollTest, ComesToRestAndFallsWheneverItsTableBreaks) {
    SceneObject& table = Create("table");
    table.AddComponent<BoxCollider>([](BoxCollider& box) { box.SetSize({40, 4, 40}); });
    std::vector<Ragdoll*> dolls;
    for (int i = 0; i < 36; ++i) {
        SceneObject& other = Create("other");
        other.SetPosition({static_cast<float>(i % 6) * 3, 2, static_cast<float>(i / 6) * 3});
        dolls.push_back(&Ragdoll::Build(Skeleton::Build(other)));
        dolls.back()->GoLimp();
        Pass(0.02f);
    }
    Pass(4);
    Destroy(table);
    Pass(0.8f);
    for (const Ragdoll* doll : dolls)
        EXPECT_LT(doll->Body(Bone::Hips)->Object().Position().y, 1) << "it hangs in the air";
    Pass(8);
    for (const Ragdoll* doll : dolls)
        for (const Ref<Rigidbody>& body : doll->Bodies())
            EXPECT_TRUE(body->IsAsleep()) << body->Object().Name() << " trembles";
}
