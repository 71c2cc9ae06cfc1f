#include "game/level/layout/glass_panes.h"

#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/core/look/level_materials.h"
#include "game/level/layout/level_surfaces.h"
#include "game/level_content/props/glass.h"

namespace game {
namespace {
constexpr float kWidest = 2;            // metres; a longer run of glass is divided into panes
constexpr float kPaneHeight = 2.5f;     // of the collider, so that nobody throws over it
constexpr int kColumns = 3, kRows = 2;  // of the pieces of a broken pane

void AddShards(SceneObject& broken, Vec3 size, float bottom) {
    const bool along = size.x > size.z;
    const Vec3 piece = along ? Vec3{size.x / kColumns, size.y / kRows, size.z}
                             : Vec3{size.x, size.y / kRows, size.z / kColumns};
    const Vec3 shown = piece * 0.96f;
    const auto lower = shapes::Box(shown).Share();
    // The upper pieces carry the rail.
    const auto upper = PaneMesh(shown).Move({0, -kPlinth - shown.y / 2, 0}).Share();
    for (int column = 0; column < kColumns; ++column)
        for (int row = 0; row < kRows; ++row) {
            const float side = static_cast<float>(column) - static_cast<float>(kColumns - 1) / 2;
            SceneObject& shard = broken.AddChild("shard");
            shard.SetLocalPosition({along ? side * piece.x : 0,
                                    bottom + (static_cast<float>(row) + 0.5f) * piece.y,
                                    along ? 0 : side * piece.z});
            shard.AddComponent<MeshRenderer>([&](MeshRenderer& look) {
                const LevelMaterials& paint = LevelMaterials::Shared();
                if (row + 1 < kRows) return look.Set(lower, paint.glass);
                look.SetMesh(upper);
                look.SetSharedMaterials({paint.glass, paint.wallTop});
            });
            shard.AddComponent<BoxCollider>([&](BoxCollider& box) { box.SetSize(piece * 0.8f); });
            shard.AddComponent<Rigidbody>([](Rigidbody& body) { body.SetMass(0.6f); });
        }
}

void AddPane(SceneObject& level, const PlanBlock& block) {
    const float height = HeightOf(Tile::Glass);
    SceneObject& pane = level.AddChild("pane");
    pane.SetStatic(true);
    pane.SetLayer(layers::kGlass);
    pane.SetLocalPosition({block.x + block.width / 2, 0, block.z + block.depth / 2});
    const Vec3 glass{block.width, height - kPlinth - kRail, block.depth};
    pane.AddComponent<MeshRenderer>([&](MeshRenderer& look) {
        const LevelMaterials& paint = LevelMaterials::Shared();
        look.SetMesh(PaneMesh(glass).Share());
        look.SetSharedMaterials({paint.glass, paint.wallTop});
    });
    pane.AddComponent<BoxCollider>([&](BoxCollider& box) {
        box.SetSize({block.width, kPaneHeight, block.depth});
        box.SetCenter({0, kPaneHeight / 2, 0});
    });
    SceneObject& broken = pane.AddChild("broken");
    broken.SetActive(false);
    AddShards(broken, glass, kPlinth);
    // Closes the way until the pane breaks; then guards can follow the hero through it.
    auto& obstacle = pane.AddComponent<NavigationObstacle>([&](NavigationObstacle& closed) {
        closed.SetSize({block.width, kPaneHeight, block.depth});
        closed.SetCenter({0, kPaneHeight / 2, 0});
    });
    pane.AddComponent<GlassScript>([&](GlassScript& script) {
        script.audioPlace = AudioPlace::Destr_Window;
        script.brokenParent = &broken;
        script.clearGlass = &pane;
        script.obstacle = &obstacle;
    });
}
}  // namespace

void AddGlassPanes(SceneObject& level, const LevelLayout& layout) {
    for (const PlanBlock& run : PanesOf(layout)) {
        const bool along = run.width > run.depth;
        const float length = std::max(run.width, run.depth);
        const int count = std::max(1, static_cast<int>(std::ceil(length / kWidest)));
        for (int i = 0; i < count; ++i) {
            const float size = length / static_cast<float>(count), start = size * static_cast<float>(i);
            AddPane(level, along ? PlanBlock{run.x + start, run.z, size, run.depth}
                                 : PlanBlock{run.x, run.z + start, run.width, size});
        }
    }
}

}  // namespace game
