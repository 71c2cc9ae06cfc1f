#include "templates/tools/range/showcase.h"

#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/world_text.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/hazards/level_variants.h"
#include "game/level_content/hazards/trigger_action.h"
#include "game/spare/helpers/approximators.h"
#include "game/spare/parts/dynamic_label.h"
#include "game/spare/parts/generate_me.h"
#include "game/spare/parts/lamp.h"
#include "game/spare/parts/mesh_generators.h"
#include "game/spare/parts/screen_projection.h"
#include "game/spare/parts/shake_transform.h"
#include "game/spare/parts/simple_animation.h"
#include "game/spare/parts/transform_extended.h"
#include "game/spare/parts/trigger_sources.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/core/models.h"

// A room that shows the small components from which scenes can be built without code.
namespace game {
namespace {
constexpr Color kStone = Color::Hex(0x5b678f), kGold = Color::Hex(0xffd23f), kSky = Color::Hex(0x6be3ff),
                kRose = Color::Hex(0xff7a8e);

SceneObject& AddPart(SceneObject& parent, const char* name, Vec3 place, const Mesh& mesh,
                     const std::shared_ptr<Material>& material = SurfacePaint()) {
    SceneObject& part = parent.AddChild(name);
    part.SetLocalPosition(place);
    AddModel(part, mesh.Share(), material);
    return part;
}

void MakeSolid(SceneObject& stand, float height) {
    stand.SetLayer(layers::kWalls[1]);
    stand.AddComponent<CapsuleCollider>([=](CapsuleCollider& capsule) {
        capsule.SetRadius(0.5f);
        capsule.SetHeight(height);
        capsule.SetCenter({0, height / 2, 0});
    });
}

using Placer = FloatPlacer;
SimpleAnimation::Element Turns(float seconds) {
    FloatGenerator angle;
    angle.endPoint = 360;
    angle.duration = seconds;
    return {angle, {Placer::Place::Angle, Placer::Axis::Y}};
}
SimpleAnimation::Element Swings(Placer::Axis axis, float way, float seconds) {
    FloatGenerator wave;
    wave.relative = true;
    wave.changeType = FloatGenerator::ChangeType::Wave;
    wave.amplitude = way;
    wave.duration = seconds;
    return {wave, {Placer::Place::Position, axis}};
}
void Animate(SceneObject& object, std::vector<SimpleAnimation::Element> elements) {
    object.AddComponent<SimpleAnimation>(
        [&](SimpleAnimation& animation) { animation.elements = std::move(elements); });
}

class Reaction final : public Component, public ISlotOwner {
public:
    Ref<SimpleTrigger> trigger;
    std::function<void()> action;

    void VisitSlots(const SlotVisitor& visit) override { visit(trigger); }
    void OnStarted() override { trigger->AddCallback<&Reaction::Act>(*this); }

private:
    void Act() { action(); }
};

// --- clocks: each has its own time, though all are built by the same function

class ClockLamp final : public Component, public ISlotOwner {
public:
    FloatReference time;
    Ref<SimpleTrigger> tick;
    float start = 0;  // the clock's time at the start, 0 to 1
    std::shared_ptr<Material> glass, ring;

    void VisitSlots(const SlotVisitor& visit) override { visit(time, tick); }
    void OnStarted() override {
        ringColor_.a = kRose;
        ringColor_.b = kGold;
        ringColor_.t = time;
        ringColor_.Enabling();
        time.SetValue(start);
        tick->AddCallback<&ClockLamp::Flash>(*this);
        SingletonLampUpdater::AddLamp(lamp_);
    }
    void OnFrame() override {
        glass->SetColor(lamp_.GetColor().WithAlpha(1));
        ring->SetColor(ringColor_.Value());
    }

private:
    void Flash() { lamp_.StartFlash(); }

    Lamp lamp_;
    ApproximatorColor ringColor_{"RingColor"};
};

void AddClock(SceneObject& room, Vec3 place, float start) {
    static FloatVariable time("_Time");
    static SimpleTrigger tick("_Tick");
    SceneObject& clock = AddPart(room, "clock", place,
                                 shapes::Cone(0.5f, 0.36f, 0.7f, 8, 0.05f).Move({0, 0.35f, 0}).Paint(kStone));
    MakeSolid(clock, 1.1f);
    clock.AddComponent<GenerateMe>();
    clock.AddComponent<TriggerOnTimer>([](TriggerOnTimer& timer) {
        timer.trigger = &tick;
        timer.time = 1.0f;
        timer.timer = time;
        timer.loop = true;
    });
    const auto glass = std::make_shared<Material>("unlit");
    AddPart(clock, "lamp", {0, 0.85f, 0}, shapes::Sphere(0.26f, 14, 8), glass);
    const auto gold = std::make_shared<Material>("unlit", kGold);
    clock.AddComponent<ClockLamp>([&](ClockLamp& lamp) {
        lamp.time = time;
        lamp.tick = &tick;
        lamp.start = start;
        lamp.glass = glass;
        lamp.ring = gold;
    });
    SceneObject& ring = AddPart(clock, "ring", {0, 0.06f, 0}, Mesh(), gold);
    ring.SetLocalRotation(FromEuler({90, 0, 0}));
    ring.AddComponent<ProgressBarMesh>([](ProgressBarMesh& bar) {
        bar.R0 = 0.6f;
        bar.R1 = 0.78f;
        bar.value = time;
    });
}

// --- twins: the first writes its position to a shared variable, and the second follows it

void AddTwins(SceneObject& room, Vec3 place) {
    static Vector3Variable leader("Leader");
    using Style = TransformExtended::UpdaterStyle;
    const auto add = [&](float x, Color color, Style style) -> SceneObject& {
        SceneObject& stand =
            AddPart(room, "stand", place + Vec3(x, 0, 0),
                    shapes::Cylinder(0.6f, 0.16f, 24, 0.04f).Move({0, 0.08f, 0}).Paint(kStone));
        SceneObject& gem = AddPart(stand, "gem", {0, 0.9f, 0},
                                   shapes::Cone(0, 0.3f, 0.4f, 6)
                                       .Add(shapes::Cone(0.3f, 0, 0.3f, 6), Vec3{0, 0.35f, 0})
                                       .Flat()
                                       .Paint(color));
        gem.AddComponent<TransformExtended>([&](TransformExtended& part) {
            part.updPosition = style;
            part.position = leader;
        });
        return gem;
    };
    Animate(add(-0.9f, kRose, Style::ReadLocal), {Swings(Placer::Axis::Y, 0.5f, 1.8f), Turns(3)});
    Animate(add(0.9f, kSky, Style::SetLocal), {Turns(3)});
}

// --- plates to step on

SceneObject& AddPlate(SceneObject& room, Vec3 place, Color color, std::function<void()> stepped) {
    SceneObject& plate =
        AddPart(room, "plate", place,
                shapes::BeveledBox({1.8f, 0.06f, 1.8f}, 0.02f).Move({0, 0.03f, 0}).Paint(color));
    plate.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetTrigger(true);
        box.SetSize({1.6f, 1, 1.6f});
        box.SetCenter({0, 0.5f, 0});
    });
    plate.AddComponent<TriggerAction>(
        [&](TriggerAction& action) { action.enterActions = {std::move(stepped)}; });
    return plate;
}

// A plate that makes the bell beside it shake and give off stars, while a counter counts the steps.
void AddBell(SceneObject& room, Vec3 place) {
    static IntegerVariable steps("Steps");
    static SimpleTrigger stepped("Stepped");
    SceneObject& plate = AddPlate(room, place, kGold, [] { stepped.Raise(nullptr); });

    SceneObject& counter = plate.AddChild("counter");
    counter.SetLocalPosition({0, 0.08f, 0});
    counter.SetLocalRotation(FromEuler({90, 0, 0}));
    counter.AddComponent<WorldText>([](WorldText& text) { text.size = 0.9f; });
    counter.AddComponent<UIDynamicLabel>(
        [](UIDynamicLabel& label) { label.data = {UIDynamicLabel::Of(steps)}; });

    SceneObject& bell = AddPart(room, "stand", place + Vec3(0, 0, 2),
                                shapes::Cone(0.55f, 0.4f, 0.5f, 8, 0.05f).Move({0, 0.25f, 0}).Paint(kStone));
    const Vec2 outline[]{{0.42f, 0}, {0.3f, 0.14f}, {0.24f, 0.4f}, {0.12f, 0.52f}, {0, 0.55f}};
    MakeSolid(bell, 1.1f);
    SceneObject& holder = bell.AddChild("holder");
    holder.SetLocalPosition({0, 0.5f, 0});
    AddPart(holder, "bell", kZero, shapes::Lathe(outline, 18).Paint(kGold)).AddComponent<ShakeTransform>();
    ParticleSystem& stars = AddBurst(holder, 24, [](ParticleSystem& sparks) {
        MakeSparks(sparks, {2, 4}, {0.2f, 0.4f}, {0.6f, 1}, {kGold, kWhite});
        sparks.playsWhenEnabled = false;
    });
    plate.AddComponent<Reaction>([&](Reaction& reaction) {
        reaction.trigger = &stepped;
        reaction.action = [&stars] {
            steps.SetValue(steps.Value() + 1);
            stars.Play();
            ShakeTransformEventData shake;
            shake.target = ShakeTransformEventData::Target::Rotation;
            shake.amplitude = 40;
            shake.frequency = 9;
            shake.ShakeUp();
        };
    });
}

// A plate that switches the thing beside it to another version at each step.
void AddVersions(SceneObject& room, Vec3 place) {
    SceneObject& stand = AddPart(room, "stand", place + Vec3(1.9f, 0, 0),
                                 shapes::BeveledBox({1, 0.5f, 1}, 0.05f).Move({0, 0.25f, 0}).Paint(kStone));
    MakeSolid(stand, 1.1f);
    const Mesh looks[]{shapes::Sphere(0.4f, 14, 8).Paint(kRose), shapes::Cone(0.4f, 0, 0.8f, 6).Paint(kSky),
                       shapes::BeveledBox({0.6f, 0.6f, 0.6f}, 0.08f).Paint(kGold)};
    AbTestDisabler& versions = stand.AddComponent<AbTestDisabler>();
    for (const Mesh& look : looks) {
        SceneObject& version = AddPart(stand, "version", {0, 0.9f, 0}, look);
        version.SetActive(versions.versions.empty());
        versions.versions.push_back({.GameObjs = {&version}});
    }
    AddPlate(room, place, kSky, [&versions, shown = 0]() mutable {
        shown = (shown + 1) % static_cast<int>(versions.versions.size());
        versions.SetTestVersion(shown);
    });
}

// --- a mark where the floor was last touched

void AddMark(SceneObject& room) {
    static Vector2Trigger touched("Touched");
    SceneObject& mark = AddPart(room, "mark", {0, -1, 0}, shapes::Disc(0.3f, 0.42f, 28),
                                std::make_shared<Material>("unlit", kRose));
    room.AddComponent<ProjectionClicker>([](ProjectionClicker& clicker) { clicker.onBegan = &touched; });
    room.AddComponent<Reaction>([&](Reaction& reaction) {
        reaction.trigger = &touched;
        reaction.action = [&mark] { mark.SetPosition({touched.Position.x, 0.05f, touched.Position.y}); };
    });
}

// The object's position is the middle of the room.
void BuildShowcase(SceneObject& room, const ThingSettings&) {
    constexpr int kClocks = 5;
    room.AddComponent<SingletonLampUpdater>();
    for (int i = 0; i < kClocks; ++i)
        AddClock(room, {2.1f * static_cast<float>(i - kClocks / 2), 0, 4.2f},
                 1 - static_cast<float>(i) / static_cast<float>(kClocks));
    AddTwins(room, {-2.8f, 0, 0.8f});
    AddBell(room, {2.8f, 0, 0});
    AddVersions(room, {2.8f, 0, -4});
    AddMark(room);
}
}  // namespace

void AddShowcase(ThingCatalogue& catalogue) { catalogue.Add("showcase", BuildShowcase); }

}  // namespace game
