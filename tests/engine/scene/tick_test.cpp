#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/tweens/object_tweens.h"
#include "support/world_test.h"

using namespace engine;

namespace {
std::vector<std::string> heard;
// Writes the word down, unless it is the last one already.
void Hear(const std::string& word) {
    if (heard.empty() || heard.back() != word) heard.push_back(word);
}

class Witness : public Component {
public:
    bool leaves = false;
    void OnPhysicsStep() override {
        Hear("step");
        if (leaves) Destroy(Object());
    }
    void OnTriggerStay(Collider&) override { Hear("contact"); }
    void OnFrame() override { Hear("frame"); }
    void OnLateFrame() override { Hear("late"); }
    void OnAimed() override { Hear("aimed"); }
    void OnCameraFrame() override { Hear("camera"); }
    void OnWidgetFrame() override { Hear("widgets"); }
    void OnDestroyed() override { Hear("destroyed"); }

    Routine Watch() {
        for (;;) {
            co_await NextTick();
            Hear("routine");
        }
    }
};

class Pulse : public Component {
public:
    int steps = 0, frames = 0;
    float lastStep = 0, lastFrame = 0;
    void OnPhysicsStep() override { ++steps, lastStep = Time::Delta(); }
    void OnFrame() override { ++frames, lastFrame = Time::Delta(); }
};

class TickTest : public WorldTest {};
}  // namespace

TEST_F(TickTest, GoesThroughItsPartsInOrder) {
    SceneObject& object = Create();
    object.AddComponent<SphereCollider>().SetTrigger(true);
    Create().AddComponent<SphereCollider>().Object().AddComponent<Rigidbody>(
        [](Rigidbody& body) { body.SetKinematic(true); });
    Witness& witness = object.AddComponent<Witness>();
    witness.StartRoutine(witness.Watch());
    tween::Value(&witness, 0, 1, 100, [](float) { Hear("tween"); });
    world.At(Phase::Animation, [] { Hear("animation"); });
    world.At(Phase::Aim, [] { Hear("aim solver"); });
    world.Tick(10);

    witness.leaves = true;
    do {
        heard.clear();
        world.Tick();
    } while (heard.front() != "step");  // not every tick has a physics step
    EXPECT_EQ(heard,
              (std::vector<std::string>{"step", "contact", "frame", "tween", "routine", "animation", "late",
                                        "aim solver", "aimed", "camera", "widgets", "destroyed"}));
}

TEST_F(TickTest, PhysicsStepsFollowTheScaledTime) {
    Pulse& pulse = Create().AddComponent<Pulse>();
    const struct {
        float scale;
        int stepsInASecond;
    } cases[] = {{1, 50}, {0.5f, 25}, {2, 100}, {0, 0}};
    for (const auto& [scale, steps] : cases) {
        Time::SetScale(scale);
        pulse.steps = pulse.frames = 0;
        world.Tick(Time::kTicksPerSecond);
        EXPECT_NEAR(pulse.steps, steps, 1) << scale;
        EXPECT_EQ(pulse.frames, Time::kTicksPerSecond);
        EXPECT_FLOAT_EQ(pulse.lastFrame, scale * Time::kTick);
        EXPECT_EQ(pulse.lastStep, Time::kPhysicsStep);
    }
}
