#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/render/mesh_renderer.h"
#include "game/base/game_speed.h"
#include "game/spare/parts/dynamic_label.h"
#include "game/spare/parts/lamp.h"
#include "game/spare/parts/mesh_generators.h"
#include "game/spare/parts/shake_transform.h"
#include "game/spare/parts/simple_animation.h"
#include "game/spare/parts/transform_extended.h"
#include "game/spare/parts/trigger_sinks.h"
#include "game/spare/parts/trigger_sources.h"
#include "support/world_test.h"

// The parts that scenes are put together from without code.
namespace game {
namespace {

class Counter : public Component {
public:
    void Count() { ++count; }
    int count = 0;
};

class PartsTest : public WorldTest {
protected:
    Counter& AddCounter(SimpleTrigger& trigger) {
        Counter& counter = Create("counter").AddComponent<Counter>();
        trigger.AddCallback<&Counter::Count>(counter);
        return counter;
    }
};

TEST_F(PartsTest, NumbersRunOnceBackAndForthOrAgain) {
    using Cycle = FloatGenerator::CycleType;
    const auto after = [](Cycle cycle, int steps) {
        FloatGenerator generator;
        generator.cycleType = cycle;
        generator.Init(0);
        for (int i = 0; i < steps; ++i) generator.Advance(0.25f);
        return generator.Number();
    };
    EXPECT_FLOAT_EQ(after(Cycle::Once, 20), 1);
    EXPECT_FLOAT_EQ(after(Cycle::Unbound, 20), 5);
    EXPECT_FLOAT_EQ(after(Cycle::PingPong, 8), 0.5f);
    EXPECT_FLOAT_EQ(after(Cycle::Repeat, 6), 0.25f);

    SceneObject& door = Create("door");
    door.SetPosition({5, 0, 0});
    door.AddComponent<SimpleAnimation>([](SimpleAnimation& animation) {
        FloatGenerator wave;
        wave.relative = true;
        wave.changeType = FloatGenerator::ChangeType::Linear;
        wave.amplitude = 2;
        animation.elements = {{wave, {}}};
    });
    world.Tick();
    EXPECT_NEAR(door.Position().x, 4, 0.05f);
    Pass(0.5f);
    EXPECT_NEAR(door.Position().x, 5, 0.05f);
}

TEST_F(PartsTest, TriggersReachWhoIsActiveAndEachOnce) {
    SimpleTrigger trigger;
    Counter& counter = AddCounter(trigger);
    trigger.AddCallback<&Counter::Count>(counter);
    trigger.Raise(nullptr);
    EXPECT_EQ(counter.count, 1);
    counter.SetEnabled(false);
    trigger.Raise(nullptr);
    counter.SetEnabled(true);
    trigger.Raise(&counter);
    EXPECT_EQ(counter.count, 2);
    EXPECT_EQ(trigger.AuthorGO(), &counter.Object());
    counter.Object().SetActive(false);
    trigger.Raise(&counter);
    EXPECT_EQ(counter.count, 2) << "who is switched off raises nothing";
}

TEST_F(PartsTest, ATimerSetsOffAChain) {
    SimpleTrigger tick("tick"), boom, gone;
    Counter& counter = AddCounter(gone);
    EXPECT_EQ(TriggerOnTimer::CreateNew(tick, 0.5f, false).Object().Name(), "TA_tick");
    Create("link").AddComponent<TriggerToTriggers>([&](TriggerToTriggers& link) {
        link.input = &tick;
        link.output = {&boom};
    });
    const Ref<SceneObject> wall = &Create("wall");
    wall->AddComponent<TriggerToDestroy>([&](TriggerToDestroy& part) {
        part.triggerToDestroy = &boom;
        part.triggerOnDestruction = &gone;
        part.delayFromTrigger = 0.2f;
    });
    Pass(0.6f);
    EXPECT_TRUE(wall);
    Pass(0.3f);
    EXPECT_FALSE(wall);
    Pass(1);
    EXPECT_EQ(counter.count, 1);
}

TEST_F(PartsTest, APauseGivesTheSpeedBackAndNoSlowMotionEndsIt) {
    SimpleTrigger trigger;
    Create("pause").AddComponent<TriggerToPause>([&](TriggerToPause& pause) { pause.trigger = &trigger; });
    world.Tick();
    GameSpeed::Set(0.7f);
    trigger.Raise(nullptr);
    EXPECT_EQ(Time::Scale(), 0);
    GameSpeed::Set(0.3f);
    EXPECT_EQ(Time::Scale(), 0);
    trigger.Raise(nullptr);
    EXPECT_FLOAT_EQ(Time::Scale(), 0.3f);
}

TEST_F(PartsTest, AShakeEndsWhereItBegan) {
    SceneObject& holder = Create("rig").AddChild("holder");
    holder.AddComponent<ShakeTransform>();
    ShakeTransformEventData data;
    data.frequency = 10;
    data.target = ShakeTransformEventData::Target::Directional;
    data.hasFixedDirection = true;
    data.ShakeUp();
    float most = 0;
    for (int i = 0; i < 60; ++i) {
        world.Tick();
        most = std::max(most, std::abs(holder.LocalPosition().y));
        EXPECT_EQ(holder.LocalPosition().x, 0);
    }
    EXPECT_GT(most, 0.05f);
    Pass(1);
    EXPECT_EQ(holder.LocalPosition(), kZero);
}

TEST_F(PartsTest, LabelsCutLongNumbers) {
    UIDynamicLabel::NumberLook look{.precisionPoint = 2, .steps = {{1000, "K"}, {1000, "M"}}};
    const std::pair<float, const char*> cases[] = {{12.5f, "12.5"}, {12.004f, "12"}, {1500000, "1.5M"},
                                                   {999, "999"},    {1250, "1.25K"}, {0.29f, "0.29"},
                                                   {1.999f, "1.99"}};
    for (const auto& [number, text] : cases) EXPECT_EQ(look.Write(number), text);
    look.addZeros = true;
    EXPECT_EQ(look.Write(12.5f), "12.50");
    EXPECT_EQ(look.Write(7), "7.00");

    IntegerVariable won("Won"), all("All");
    StringVariable shown("Shown");
    won.SetValue(3);
    all.SetValue(10);
    Create("label").AddComponent<UIDynamicLabel>([&](UIDynamicLabel& label) {
        label.data = {UIDynamicLabel::Of(won), UIDynamicLabel::Of(all)};
        label.formatString = "{0}/{1}";
        label.result = StringReference(shown);
    });
    world.Tick();
    EXPECT_EQ(shown.Value(), "3/10");

    UIDynamicLabel& single = Create("single").AddComponent<UIDynamicLabel>([&](UIDynamicLabel& label) {
        label.data = {UIDynamicLabel::Of(won)};
        label.prefix = std::string("x");
        label.numbers.shift = 2.9f;
    });
    EXPECT_EQ(single.result.Value(), "");
    world.Tick();
    EXPECT_EQ(single.result.Value(), "x5");
    single.SetResultFrom(Vec2(1, 2.5f));
    EXPECT_EQ(single.result.Value(), "x(1, 2.5)");
}

TEST_F(PartsTest, AProgressRingIsMadeAnewWhenItHasMoved) {
    FloatVariable part("Part");
    part.SetValue(0.25f);
    SceneObject& ring = Create("ring");
    ring.AddComponent<ProgressBarMesh>([&](ProgressBarMesh& bar) { bar.value = FloatReference(part); });
    world.Tick();
    const auto mesh = [&] { return ring.GetComponent<MeshRenderer>()->GetMesh(); };
    const auto first = mesh();
    EXPECT_NEAR(first->LocalBounds().min.y, -1, 0.01f);
    EXPECT_NEAR(first->LocalBounds().min.x, 0, 0.01f) << "a quarter, on one side";
    part.SetValue(0.254f);
    world.Tick();
    EXPECT_EQ(mesh(), first);
    part.SetValue(0.5f);
    world.Tick();
    EXPECT_NEAR(mesh()->LocalBounds().min.x, -1, 0.01f);
}

TEST_F(PartsTest, SharedValuesFollowAPlaceOrMoveIt) {
    Vector3Variable angles("Angles"), place("Place");
    SceneObject& object = Create("object");
    object.SetRotation(Yaw(-90));
    object.AddComponent<TransformExtended>([&](TransformExtended& part) {
        part.updRotation = TransformExtended::UpdaterStyle::ReadLocal;
        part.rotation = Vector3Reference(angles);
        part.updPosition = TransformExtended::UpdaterStyle::SetGlobal;
        part.position = Vector3Reference(place);
    });
    place.SetValue({1, 2, 3});
    world.Tick();
    EXPECT_NEAR(angles.Value().y, 270, 0.01f);
    EXPECT_EQ(object.Position(), Vec3(1, 2, 3));
}

TEST_F(PartsTest, ALampFadesInTwoSeconds) {
    Create("lamps").AddComponent<SingletonLampUpdater>();
    Lamp lamp;
    SingletonLampUpdater::AddLamp(lamp);
    EXPECT_EQ(lamp.GetColor(), Lamp::neutral);
    lamp.StartFlash();
    EXPECT_NE(lamp.GetColor(), Lamp::neutral);
    Pass(1.9f);
    EXPECT_TRUE(lamp.isShining());
    Pass(0.2f);
    EXPECT_FALSE(lamp.isShining());
}

}  // namespace
}  // namespace game
