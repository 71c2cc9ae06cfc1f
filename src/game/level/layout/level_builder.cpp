#include "game/level/layout/level_builder.h"

#include <set>

#include "engine/core/enum_names.h"
#include "engine/core/log.h"
#include "engine/navigation/navigation.h"
#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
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
// The colliders of walls and pits are this high, so that nobody looks or throws over a wall or steps into a
// pit. Walls are drawn lower, so that the camera sees who stands behind them.
constexpr float kSolidHeight = 2.5f;

void AddBox(SceneObject& parent, const PlanBlock& block, float bottom, float top, int layer) {
    SceneObject& object = parent.AddChild("block");
    object.SetStatic(true);
    object.SetLayer(layer);
    object.SetLocalPosition({block.x + block.width / 2, (bottom + top) / 2, block.z + block.depth / 2});
    object.AddComponent<BoxCollider>(
        [&](BoxCollider& box) { box.SetSize({block.width, top - bottom, block.depth}); });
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

// Light on the floor, such as a weapon's range and a danger area, would go on beyond the outer walls, where
// it hangs in the air. This hides it there, but not in the lifts nor on the mech's road.
void HideLightOutside(SceneObject& level, const LevelLayout& layout) {
    constexpr int kReach = 12;  // metres around the floor plan
    const int end = layout.depth + (layout.Has("mech_course") ? 0 : kReach);
    Mesh around;
    const auto add = [&](int left, int right, int z) {
        if (left < right)
            around.Add(shapes::Plane({right - left, 1}),
                       Vec3{static_cast<float>(left + right) / 2, kPlinth, static_cast<float>(z) + 0.5f});
    };
    for (int z = -kReach; z < end; ++z) {
        int left = 0, right = layout.width;
        while (left < right && layout.At(left, z) == Tile::Void) ++left;
        while (left < right && layout.At(right - 1, z) == Tile::Void) --right;
        add(-kReach, left, z);
        add(right, layout.width + kReach, z);
    }
    AddSurface(level, "light ends here", std::move(around), {std::make_shared<Material>("hidden")},
               layers::kDefault);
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
    Navigation::Current();  // creates the navigation, which builds its mesh in the first tick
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
    HideLightOutside(level, layout);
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
