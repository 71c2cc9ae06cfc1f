#include "templates/level/flow/level_ends.h"

#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/level/flow/level_end_node.h"
#include "templates/core/models.h"

namespace game {
namespace {
const std::shared_ptr<Material>& OpenPaint() {
    static const auto open = std::make_shared<Material>("unlit", Color::Hex(0x3fe08c));
    return open;
}
const std::shared_ptr<Material>& ClosedPaint() {
    static const auto closed = std::make_shared<Material>("unlit", Color::Hex(0xff5a5a));
    return closed;
}

Mesh NoEntrySign() {
    Mesh sign = shapes::Cylinder(0.42f, 0.08f, 24, 0.02f).Paint(Color::Hex(0xe8394a));
    return sign.Add(shapes::BeveledBox({0.56f, 0.1f, 0.16f}, 0.02f).Paint(kWhite)).Rotate({-60, 0, 0});
}
}  // namespace

Ref<MeshRenderer> AddSignal(SceneObject& parent, const Mesh& mesh, Vec3 position) {
    SceneObject& signal = parent.AddChild("signal");
    signal.SetLocalPosition(position);
    return &signal.AddComponent<MeshRenderer>(
        [&](MeshRenderer& renderer) { renderer.Set(mesh.Share(), OpenPaint()); });
}

Mesh ExitArrow(float size) {
    const Vec2 outline[] = {{0, 0.35f}, {0.42f, -0.07f},  {0.42f, -0.35f},
                            {0, 0.07f}, {-0.42f, -0.35f}, {-0.42f, -0.07f}};
    return shapes::Extrude(outline, 0.03f).Move(glm::scale(Mat4(1), {size, 1, size}));
}

void AddEndFloor(SceneObject& parent, Vec3 middle) {
    SceneObject& floor = parent.AddChild("floor");
    floor.SetStatic(true);
    floor.SetLocalPosition(middle);
    floor.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetSize({kLevelEndWidth, 0.5f, kLevelEndDepth});
        box.SetCenter({0, -0.25f, 0});
    });
}

void AddWayIn(SceneObject& object, LevelEndNode& exit, float height) {
    for (const float distance : {-0.75f, -1.35f, -1.95f})
        exit.arrows.push_back(AddSignal(object, ExitArrow(0.9f), {0, 0.02f, distance}));
    exit.arrowsNegativeMaterial = ClosedPaint();

    SceneObject& sign = object.AddChild("no entry");
    sign.SetLocalPosition({0, height + 0.6f, 0});
    AddModel(sign, NoEntrySign().Share());
    sign.SetActive(false);
    exit.negativeSign = &sign;

    // Stops the hero at a locked exit; at an open one he touches the exit's trigger before he gets here.
    // Being a wall, it also stops enemies who are pulled or thrown, since nobody could reach them behind it.
    SceneObject& doorway = object.AddChild("doorway");
    doorway.SetLayer(layers::kWalls[1]);
    doorway.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetSize({kLevelEndWidth, 2, 0.3f});
        box.SetCenter({0, 1, 0.05f});
    });
    object.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetTrigger(true);
        box.SetSize({kLevelEndWidth - 0.2f, 1, 0.8f});
        box.SetCenter({0, 0.5f, -0.5f});
    });
    exit.relativeUserPos0 = {0, 0, -0.7f};
    exit.userSpeedToPos0 = 4;
    exit.userSpeedToPos1 = 3;
}

}  // namespace game
