#include "framework/level/layout/level_builder.h"

#include "engine/core/log.h"
#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "framework/level/layout/level_materials.h"
#include "framework/level/layout/level_surfaces.h"
#include "framework/level/layout/thing_catalogue.h"

namespace game {
namespace {
constexpr float kFloorThickness = 0.5f;

void AddBox(SceneObject& parent, const TileBlock& block, float bottom, float top, int layer) {
    SceneObject& object = parent.AddChild("block");
    object.SetStatic(true);
    object.SetLayer(layer);
    object.SetLocalPosition({static_cast<float>(block.x) + static_cast<float>(block.width) / 2,
                             (bottom + top) / 2,
                             static_cast<float>(block.z) + static_cast<float>(block.depth) / 2});
    object.AddComponent<BoxCollider>([&](BoxCollider& box) {
        box.SetSize({static_cast<float>(block.width), top - bottom, static_cast<float>(block.depth)});
    });
}

void AddSurface(SceneObject& level, const char* name, Mesh mesh,
                std::vector<std::shared_ptr<Material>> materials, int layer) {
    if (mesh.positions.empty()) return;
    SceneObject& object = level.AddChild(name);
    object.SetStatic(true);
    object.SetLayer(layer);
    object.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.SetMesh(std::make_shared<Mesh>(std::move(mesh)));
        renderer.SetSharedMaterials(std::move(materials));
    });
}
}  // namespace

ThingCatalogue& ThingCatalogue::Shared() {
    static ThingCatalogue catalogue;
    return catalogue;
}

const ThingBuilder* ThingCatalogue::Find(const std::string& name) const {
    const auto found = builders_.find(name);
    return found == builders_.end() ? nullptr : &found->second;
}

void CheckLevel(const LevelLayout& layout, const ThingCatalogue& catalogue) {
    for (const PlacedThing& placed : layout.things)
        if (!catalogue.Find(placed.thing))
            placed.settings.Complain("thing", "a known thing, not '" + placed.thing + "'");
}

void BuildLevel(Scene& scene, const LevelLayout& layout, const ThingCatalogue& catalogue) {
    const LevelMaterials& look = LevelMaterials::Shared();
    SceneObject& level = scene.Create("level");
    AddSurface(level, "floor", FloorMesh(layout), {look.floor}, layers::kDefault);
    AddSurface(level, "walls", BlockMesh(layout, Tile::Wall), {look.wall, look.wallTop}, layers::kWalls[0]);
    AddSurface(level, "low walls", BlockMesh(layout, Tile::LowWall), {look.wall, look.wallTop},
               layers::kDefault);
    AddSurface(level, "glass", BlockMesh(layout, Tile::Glass), {look.glass, look.glass}, layers::kGlass);

    AddBox(level, {0, 0, layout.width, layout.depth}, -kFloorThickness, 0, layers::kDefault);
    const std::pair<Tile, int> solids[] = {
        {Tile::Wall, layers::kWalls[0]}, {Tile::LowWall, layers::kDefault}, {Tile::Glass, layers::kGlass}};
    for (const auto& [tile, layer] : solids)
        for (const TileBlock& block : BlocksOf(layout, tile)) AddBox(level, block, 0, HeightOf(tile), layer);

    for (const PlacedThing& placed : layout.things) {
        SceneObject& object = scene.Create(placed.thing);
        object.SetPose(placed.pose);
        (*catalogue.Find(placed.thing))(object, placed.settings);
        for (const std::string& key : placed.settings.Unread())
            Log::Warning(layout.file + ": " + placed.thing + " has no setting '" + key + "'");
    }
}

}  // namespace game
