#include "engine/physics/collider.h"
#include "engine/render/effects/debug_lines.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/material.h"
#include "engine/render/render_settings.h"
#include "game/base/debug_draw.h"
#include "game/base/shared_values.h"
#include "game/spare/parts/captured_look.h"
#include "game/spare/parts/generate_me.h"
#include "game/spare/parts/room_script.h"
#include "game/spare/parts/triggers.h"
#include "support/world_test.h"

namespace game {
namespace {

using CapturedLook = WorldTest;

TEST_F(CapturedLook, ComesBackAsItWas) {
    const auto paint = std::make_shared<Material>("surface", Color::Hex(0x112233));
    SceneObject& fire = Create("fire");
    fire.AddComponent<ParticleSystem>(
        [](ParticleSystem& sparks) { sparks.startColor = Color::Hex(0xff0000); });
    RefConnector& parts =
        fire.AddComponent<RefConnector>([&](RefConnector& made) { made.sceneObjs = {&fire}; });

    using Pattern = ColorSchemePattern;
    const Pattern walls{"Walls", {Pattern::MaterialColor("_Color")}};
    const Pattern flames{"Flames", {Pattern::StartColor(0)}};
    const Pattern air{"Air", {Pattern::FogColor(), Pattern::FogDistance(true)}};
    ColorSchemeSO evening;
    evening.name = "evening";
    evening.elements = {{&walls, {{paint, {}}}}, {&flames, {{Ref(&parts), {}}}}, {&air, {{{}, {}}}}};
    evening.GetSchemeFromGame();

    const Color fog = RenderSettings::Current().fogColor;
    paint->SetColor(kWhite);
    fire.GetComponent<ParticleSystem>()->startColor = kWhite;
    RenderSettings::Current().fogColor = kWhite;
    evening.SetSchemeToGame();
    EXPECT_EQ(paint->GetColor(), Color::Hex(0x112233));
    EXPECT_EQ(fire.GetComponent<ParticleSystem>()->startColor.Evaluate(0), Color::Hex(0xff0000));
    EXPECT_EQ(RenderSettings::Current().fogColor, fog);

    const auto glass = std::make_shared<Material>("surface", Color::Hex(0x445566));
    Pattern::WholeMaterial().SetData(paint, glass);
    EXPECT_EQ(paint->GetColor(), Color::Hex(0x445566));
    Pattern::FogDensity().SetData({}, 0.5f);
    EXPECT_EQ(std::get<float>(Pattern::FogDensity().GetData({})), 0.5f);

    EXPECT_TRUE(evening.isSame(evening));
    ExpectErrors();
    ColorSchemeSO shorter = evening;
    shorter.elements.pop_back();
    EXPECT_FALSE(evening.isSame(shorter));
}

class Gauge : public Component, public ISlotOwner {
public:
    FloatReference health;
    Ref<SimpleTrigger> died;
    void VisitSlots(const SlotVisitor& visit) override { visit(health, died); }
};

TEST_F(CapturedLook, EachCopyOfATemplateHasItsOwnHealth) {
    FloatVariable own("_Health", 10), shared("Speed", 1);
    SimpleTrigger died("_Died");
    const auto add = [&](const std::string& name, FloatVariable& variable) -> SceneObject& {
        SceneObject& root = Create(name);
        root.SetActive(false);
        for (const char* part : {"body", "bar"})
            root.AddChild(part).AddComponent<Gauge>([&](Gauge& gauge) {
                gauge.health = variable;
                gauge.died = &died;
            });
        root.AddComponent<GenerateMe>();
        root.SetActive(true);
        return root;
    };
    const auto gauges = [](SceneObject& root) { return root.GetComponentsInChildren<Gauge>(); };
    SceneObject &first = add("first", own), &second = add("second", own);
    gauges(first)[0]->health.SetValue(3);
    EXPECT_EQ(gauges(first)[1]->health.Value(), 3);
    EXPECT_EQ(gauges(second)[0]->health.Value(), 10);
    EXPECT_EQ(own.Value(), 10);
    EXPECT_EQ(gauges(first)[0]->health.variable->Name(), "_Health [first]");
    EXPECT_EQ(gauges(first)[0]->died->Name(), "_Died [first]");
    EXPECT_EQ(gauges(first)[0]->died, gauges(first)[1]->died);
    EXPECT_EQ(first.GetComponent<GenerateMe>()->GetClone(died), gauges(first)[0]->died.Get());
    EXPECT_EQ(first.GetComponent<GenerateMe>()->FindTrend(gauges(first)[0]->health),
              &gauges(first)[1]->health);
    EXPECT_EQ(gauges(add("third", shared))[0]->health.variable, &shared);
}

TEST(RoomScriptTest, ARoomHasFifteenPoints) {
    EXPECT_EQ(RoomScript::GetPoint(1), Vec2(-0.5f, -1));
    EXPECT_EQ(RoomScript::GetPoint(12), Vec2(1, 0.5f));
    EXPECT_EQ(RoomScript::GetPoint(16), Vec2(0));
}

TEST_F(CapturedLook, DebugShapesNeverChangeWhatARayHits) {
    SceneObject& wall = Create("wall");
    wall.SetPosition({0, 0, 5});
    wall.AddComponent<BoxCollider>();
    SceneObject& shapes = Create("shapes");
    shapes.AddComponent<DDraw>();
    world.Tick();
    for (const bool shown : {false, true}) {
        DebugLines::SetOn(shown);
        RayHit hit;
        EXPECT_TRUE(DDraw::RaycastTo(kZero, {0, 0, 9}, hit, masks::kAll, {.addHitPoint = true}));
        EXPECT_NEAR(hit.distance, 4.5f, 0.01f);
        EXPECT_EQ(DDraw::RaycastAll(kZero, kForward, 4, masks::kAll, {}).size(), 0u);
        DDraw::DrawLine(wall, Vec3(1), kWhite, 1);
        DDraw::DrawDirection(kForward, wall);
        world.Tick();
    }
    Destroy(wall);
    world.Tick(3);
    DebugLines::SetOn(false);
    const Component& gauge = *shapes.GetComponent<DDraw>();
    DDraw::ControlNumber(gauge, 3.5f);
    DDraw::ControlNumber(gauge, 4.5f);
    EXPECT_FLOAT_EQ(DDraw::NumberCurve(gauge).EndTime(), 0.02f);
}

}  // namespace
}  // namespace game
