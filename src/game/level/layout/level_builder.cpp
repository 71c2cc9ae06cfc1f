#include "game/level/layout/level_builder.h"

#include <set>

#include "engine/core/enum_names.h"
#include "engine/core/log.h"
#include "engine/navigation/navigation.h"
#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "game/core/look/level_materials.h"
#include "game/level/layout/glass_panes.h"
#include "game/level/layout/level_surfaces.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/road/locations/location_specific.h"
#include "game/road/progression/own_game_mode.h"

namespace game {
namespace {
constexpr float kFloorThickness = 0.5f;
// Walls are drawn lower than they are, so that the camera sees who stands behind them. Nobody looks or throws
// over one, nor steps into a pit.
constexpr float kSolidHeight = 2.5f;
constexpr float kKerb = 0.2f;  // above the light on the floor, below all that flies

void AddBox(SceneObject& parent, const PlanBlock& block, float bottom, float top, int layer) {
    SceneObject& object = parent.AddChild("block");
    object.SetStatic(true);
    object.SetLayer(layer);
    object.SetLocalPosition({block.x + block.width / 2, (bottom + top) / 2, block.z + block.depth / 2});
    object.AddComponent<BoxCollider>([&](BoxCollider& box) {
        box.SetSize({block.width, top - bottom, block.depth});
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

// Light on the floor goes on behind a low wall, but not out over the sea: it ends at a kerb within the last
// one. Nobody touches that, so that nobody hangs at its seams.
void AddKerbs(SceneObject& level, const LevelLayout& layout, int layer) {
    constexpr float kInset = 0.1f, kWidth = 1 - 2 * kInset;
    for (int z = 0; z < layout.depth; ++z)
        for (int x = 0; x < layout.width; ++x) {
            if (layout.At(x, z) != Tile::LowWall) continue;
            const float left = static_cast<float>(x), near = static_cast<float>(z);
            if (layout.At(x - 1, z) == Tile::Void || layout.At(x + 1, z) == Tile::Void)
                AddBox(level, {left + kInset, near, kWidth, 1}, 0, kKerb, layer);
            if (layout.At(x, z - 1) == Tile::Void || layout.At(x, z + 1) == Tile::Void)
                AddBox(level, {left, near + kInset, 1, kWidth}, 0, kKerb, layer);
        }
}

GameModeType ReadMode(const LevelLayout& layout) {
    const std::string name = layout.settings.Text("mode", NameOf(GameModeType::Default));
    if (const std::optional<GameModeType> mode = EnumFrom<GameModeType>(name)) return *mode;
    layout.settings.Complain("mode", "the name of a mode, not '" + name + "'");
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
    std::set<std::string_view> ends;
    for (const PlacedThing& placed : layout.things) {
        if (!catalogue.Find(placed.thing))
            placed.settings.Complain("thing", "a known thing, not '" + placed.thing + "'");
        const bool isEnd = placed.thing == "entrance" || placed.thing == "exit";
        if (isEnd && !ends.insert(placed.thing).second)
            placed.settings.Complain("thing", "no second " + placed.thing);
    }
    ReadMode(layout);
}

void BuildLevel(Scene& scene, const LevelLayout& layout, const ThingCatalogue& catalogue) {
    const LevelMaterials& look = LevelMaterials::Shared();
    Navigation::Current();  // from the first tick on, whoever asks for a way first
    SceneObject& level = scene.Create("level");
    const int wall = layers::kWalls[0];
    if (const GameModeType mode = ReadMode(layout); mode != GameModeType::Default)
        level.AddComponent<OwnGameMode>([=](OwnGameMode& own) { own.mode = mode; });
    AddSurface(level, "floor", FloorMesh(layout), {look.floor}, layers::kDefault);
    AddSurface(level, "carpet", CarpetMesh(layout), {look.carpet}, layers::kDefault);
    AddSurface(level, "walls", BlockMesh(layout, Tile::Wall), {look.wall, look.wallTop}, wall);
    AddSurface(level, "low walls", BlockMesh(layout, Tile::LowWall), {look.wall, look.ledge},
               layers::kDefault);
    AddSurface(level, "plinths", PlinthMesh(layout), {look.wallTop}, layers::kDefault);
    AddSurface(level, "foundation", FoundationMesh(layout), {look.foundation}, layers::kDefault);
    AddSurface(level, "pits", PitMesh(layout), {look.pit, look.wallTop}, layers::kDefault);

    const auto addSolids = [&](const std::vector<PlanBlock>& blocks, float bottom, float top, int layer) {
        for (const PlanBlock& block : blocks) AddBox(level, block, bottom, top, layer);
    };
    const auto is = [](Tile tile) { return [tile](Tile other) { return other == tile; }; };
    addSolids(BlocksOf(layout, [](Tile tile) { return tile != Tile::Void && tile != Tile::Pit; }),
              -kFloorThickness, 0, layers::kDefault);
    addSolids(BlocksOf(layout, is(Tile::Wall)), 0, kSolidHeight, wall);
    addSolids(BlocksOf(layout, is(Tile::LowWall)), 0, HeightOf(Tile::LowWall), layers::kDefault);
    AddKerbs(level, layout, wall);
    AddGlassPanes(level, layout);
    // Shots and looks pass over a pit.
    addSolids(BlocksOf(layout, is(Tile::Pit)), 0, kSolidHeight, layers::kIgnored);

    SceneObject& surroundings = level.AddChild("surroundings");
    surroundings.SetLocalPosition({static_cast<float>(layout.width) / 2, -kFoundationDepth, 0});
    surroundings.AddComponent<LocationSpecific>(
        [](LocationSpecific& specific) { specific.uniqueString = "street_background"; });

    for (const PlacedThing& placed : layout.things) {
        SceneObject& object = scene.Create(placed.thing);
        object.SetPose(placed.pose);
        (*catalogue.Find(placed.thing))(object, placed.settings);
        for (const std::string& key : placed.settings.Unread())
            Log::Warning(layout.file + ": " + placed.thing + " has no setting '" + key + "'");
    }
    for (const std::string& key : layout.settings.Unread())
        Log::Warning(layout.file + ": a level has no setting '" + key + "'");
}

}  // namespace game
