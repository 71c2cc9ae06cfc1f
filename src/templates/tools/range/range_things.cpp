#include "templates/tools/range/range_things.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/world_text.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene.h"
#include "game/core/look/figure.h"
#include "game/level/layout/thing_catalogue.h"
#include "templates/character/follow_camera.h"
#include "templates/character/gameplay_feel.h"
#include "templates/character/hero.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/gait.h"
#include "templates/core/figures/people.h"
#include "templates/core/models.h"
#include "templates/level/flow/managers.h"
#include "templates/level/flow/scene_services.h"
#include "templates/tools/debug/debug_menu.h"
#include "templates/tools/range/armoury.h"
#include "templates/tools/range/proving_ground.h"
#include "templates/tools/range/range_play.h"
#include "templates/tools/range/showcase.h"
#include "templates/tools/range/stroller.h"
#include "templates/tools/range/test_turret.h"
#include "templates/ui/hud/hud_parts.h"
#include "templates/widgets/buttons.h"
#include "templates/widgets/canvases.h"

// The things that only test ranges have: levels without an exit, in which developers try things out.
namespace game {
namespace {

void AddScreen(Scene& scene, RangePlay& play) {
    RectTransform& screen = AddCanvas(scene, "Screen", CanvasOrder::Hud);
    AddJoystick(screen);
    RectTransform& column = AddSafeColumn(screen);
    const auto addButton = [&](const char* label, float side) -> UIButton& {
        return AddButton(AddRect(column, label)
                             .Attach({side, 1})
                             .SetSizeDelta({420, 130})
                             .SetAnchoredPosition({side == 0 ? kEdge : -kEdge, -kEdge}),
                         {.label = label, .look = kBlueKey, .textSize = kBodyText});
    };
    addButton("NEXT HERO", 0).Clicked.Add<&RangePlay::ShowNextHero>(&play);
    addButton("DROP A CRATE", 1).Clicked.Add<&RangePlay::DropCrate>(&play);
}

// The hero, with everything that an ordinary level would add around him.
void BuildHeroStart(SceneObject& object, const ThingSettings&) {
    Scene& scene = *object.Scene();
    SceneObject& managers = AddManagers(scene);
    AddEffectsAndSounds(scene);
    AddGameplayFeel(scene);
    BuildHero(object);
    BuildFollowCamera(scene.Create("Camera"));
    AddScreen(scene, managers.AddComponent<RangePlay>());
    AddWayBack(scene);
}

void BuildTurret(SceneObject& object, const ThingSettings& settings) {
    static const auto foot =
        shapes::Cone(0.45f, 0.3f, 0.7f, 14, 0.04f).Paint(Color::Hex(0x4a5270)).Move({0, 0.35f, 0}).Share();
    static const auto gun = [] {
        Mesh mesh = shapes::BeveledBox({0.5f, 0.36f, 0.56f}, 0.08f).Paint(Color::Hex(0xe8483a));
        mesh.Add(shapes::Cylinder(0.1f, 0.5f, 12).Paint(Color::Hex(0x2a2f45)), {0, 0, 0.45f}, {90, 0, 0});
        return mesh.Share();
    }();
    object.SetLayer(layers::kWalls[1]);
    object.AddComponent<CapsuleCollider>([](CapsuleCollider& capsule) {
        capsule.SetRadius(0.45f);
        capsule.SetHeight(1.2f);
        capsule.SetCenter({0, 0.6f, 0});
    });
    AddModel(object, foot);
    SceneObject& head = object.AddChild("head");
    head.SetLocalPosition({0, 0.9f, 0});
    AddModel(head, gun);
    object.AddComponent<TestTurret>([&](TestTurret& turret) {
        turret.head = &head;
        turret.range = settings.Number("range", turret.range);
    });
}

void BuildStroller(SceneObject& object, const ThingSettings& settings) {
    BuildFigure(object, *HostageLook(false), GuardGraph(GuardWeapon::None));
    object.AddComponent<Gait>();
    object.AddComponent<NavigationAgent>(
        [&](NavigationAgent& agent) { agent.SetSpeed(settings.Number("speed", 1.7f)); });
    object.AddComponent<Stroller>([&](Stroller& stroller) { stroller.way = settings.Points("way"); });
}

void BuildSparks(SceneObject& object, const ThingSettings&) {
    object.SetRotation(LookRotation(kUp, kForward));
    object.AddComponent<ParticleSystem>([](ParticleSystem& sparks) {
        sparks.loops = true;
        sparks.rate = 36;
        sparks.coneAngle = 18;
        sparks.startSpeed = {3.5f, 5};
        sparks.gravity = 7;
        sparks.startSize = {0.3f, 0.6f};
        sparks.startLifetime = {0.9f, 1.3f};
        sparks.spin = {-200, 200};
        sparks.startColor = {Color::Hex(0xffd23f), Color::Hex(0xff7a4d)};
        sparks.sizeOverLife = Curve::Smooth({{0, 0.3f}, {0.2f, 1}, {1, 0}});
        sparks.SetSharedMaterial(StarPaint());
    });
}

void BuildSign(SceneObject& object, const ThingSettings& settings) {
    object.SetPosition(object.Position() + kUp * 0.03f);
    object.SetRotation(object.Rotation() * FromEuler({90, 0, 0}));
    object.AddComponent<WorldText>([&](WorldText& text) {
        text.text = settings.Text("text", "");
        text.size = settings.Number("size", 0.8f);
        text.outlineColor = kClear;
        text.color = Color::Hex(0x3a4670);
        text.order = -10;  // drawn below the characters who walk over it
    });
}

}  // namespace

void AddRangeThings(ThingCatalogue& catalogue) {
    catalogue.Add("hero", BuildHeroStart);
    catalogue.Add("test turret", BuildTurret);
    catalogue.Add("stroller", BuildStroller);
    catalogue.Add("sparks", BuildSparks);
    catalogue.Add("sign", BuildSign);
    AddArmoury(catalogue);
    AddProvingGround(catalogue);
    AddShowcase(catalogue);
}

}  // namespace game
