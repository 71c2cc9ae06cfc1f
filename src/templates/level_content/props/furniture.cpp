#include "templates/level_content/props/furniture.h"

#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/props/props_script.h"
#include "game/road/locations/location_specific.h"
#include "templates/level_content/props/broken_pieces.h"
#include "templates/level_content/props/coins.h"
#include "templates/level_content/props/prop_model.h"

namespace game {
namespace {

// What breaks a piece of furniture. Pieces that can hide the hero only break by explosions.
enum class Breaks { Never, ByTouch, ByShots, ByExplosions };

// The properties of a kind of furniture, the same in all locations.
struct FurnitureKind {
    const char* name;
    Vec3 size;  // size of the collider, in metres; zero for a piece without one
    Breaks breaks = Breaks::Never;
    AudioPlace sound = kOfWood;
    bool hides = false;  // too tall to look or shoot over
};
constexpr FurnitureKind kFurniture[] = {
    {"desk", {1.8f, 0.8f, 0.8f}, Breaks::ByShots},
    {"chair", {0.45f, 0.8f, 0.45f}, Breaks::ByTouch},
    {"table", {2, 0.8f, 1.1f}, Breaks::ByShots},
    {"shelf", {1, 1.6f, 0.5f}, Breaks::ByExplosions, kOfWood, true},
    {"servers", {1, 1.6f, 0.8f}, Breaks::ByExplosions, kOfSteel, true},
    {"plant", {0.5f, 1.1f, 0.5f}, Breaks::ByTouch, AudioPlace::Destr_Flower},
    {"sofa", {1.9f, 0.8f, 0.85f}, Breaks::ByShots},
    {"lamp", {0.3f, 1.5f, 0.3f}, Breaks::ByTouch, kOfGlass},
    {"cooler", {0.5f, 1.1f, 0.45f}, Breaks::ByTouch, kOfGlass},
    {"machine", {1, 1.6f, 0.75f}, Breaks::ByExplosions, kOfSteel, true},
    {"copier", {0.95f, 0.95f, 0.65f}, Breaks::ByShots, kOfSteel},
    {"lockers", {1, 1.5f, 0.5f}, Breaks::ByExplosions, kOfSteel, true},
    {"pallet", {1.1f, 1, 1.1f}, Breaks::ByShots},
    {"barrel", {0.6f, 0.9f, 0.6f}, Breaks::ByShots, kOfSteel},
    {"pipes", {1, 0.7f, 0.35f}},
    {"fence", {1, 0.9f, 0.12f}, Breaks::ByTouch},
    {"board", kZero},
    {"heap", {0.9f, 0.5f, 0.8f}, Breaks::ByShots, AudioPlace::Destr_Flower},
    {"statue", {1.5f, 1.9f, 1.5f}, Breaks::Never, AudioPlace::None, true},
    {"sculpture", {1, 1.8f, 1}, Breaks::ByExplosions, kOfGlass, true},
    {"washer", {1, 1.5f, 0.8f}, Breaks::ByExplosions, kOfSteel, true},
    {"ingots", {1.1f, 0.7f, 1.1f}, Breaks::ByShots, kOfSteel},
    {"warning", kZero},
    {"bench", {1.5f, 0.9f, 0.7f}, Breaks::ByShots},
    {"booth", {1.5f, 0.9f, 2.1f}, Breaks::ByShots},
    {"berth", {1, 1.5f, 2}, Breaks::ByExplosions, kOfSteel, true},
    {"boiler", {2.1f, 2.2f, 5}, Breaks::Never, AudioPlace::None, true},
    {"tank", {1.9f, 2, 5}, Breaks::Never, AudioPlace::None, true},
};

void MakeBreakable(SceneObject& object, const FurnitureKind& kind, MeshRenderer& look, int coins) {
    SceneObject& pieces = AddPieces(object, look);
    if (kind.breaks == Breaks::ByExplosions) {
        object.AddComponent<BreakableWall>([&](BreakableWall& wall) {
            wall.audioPlace = kind.sound;
            wall.brokenParent = &pieces;
            wall.clear = &object;
        });
        return;
    }
    object.AddComponent<PropsScript>([&](PropsScript& prop) {
        prop.audioPlace = kind.sound;
        prop.movable = kind.breaks == Breaks::ByShots;
        prop.power = 2.5f;
        prop.brokenParent = &pieces;
        prop.clear = &object;
        prop.moneyDrop.lootPrefab = &kThrownCoin;
        prop.moneyDrop.LootAmount = coins;
    });
}

void BuildFurniture(SceneObject& object, const FurnitureKind& kind, const ThingSettings& settings) {
    object.SetStatic(true);
    if (kind.hides) object.SetLayer(layers::kWalls[1]);
    if (kind.size != kZero)
        object.AddComponent<BoxCollider>([&](BoxCollider& box) {
            box.SetSize(kind.size);
            box.SetCenter({0, kind.size.y / 2, 0});
        });
    MeshRenderer& renderer = object.AddComponent<MeshRenderer>([&](MeshRenderer& look) {
        look.SetMesh(LooksOf(kind.name, OfficeFurniture()).meshes.front());
        look.SetSharedMaterials(PropModel::Paint());
    });
    object.AddComponent<LocationSpecific>([&](LocationSpecific& specific) {
        specific.uniqueString = FurnitureId(kind.name);
        specific.changeType = LocationSpecific::ChangeType::MeshMat;
        specific.matRenderer = &renderer;
    });
    if (kind.breaks != Breaks::Never) MakeBreakable(object, kind, renderer, settings.Integer("coins", 0));
}

}  // namespace

FurnitureLooks Looks(std::initializer_list<PropModel> models, AudioPlace sound) {
    FurnitureLooks looks{.sound = sound};
    for (const PropModel& model : models) looks.meshes.push_back(model.Share());
    return looks;
}

FurnitureLooks LooksOf(const std::string& name, const FurnitureTable& location) {
    for (const FurnitureTable* table : {&location, &TrainFurniture()})
        if (const auto found = table->find(name); found != table->end()) return found->second;
    return {};
}

std::vector<std::string> FurnitureNames() {
    std::vector<std::string> names;
    for (const FurnitureKind& kind : kFurniture) names.push_back(kind.name);
    return names;
}

std::string FurnitureId(const std::string& name) { return "fur_" + name; }

void AddFurniture(ThingCatalogue& catalogue) {
    for (const FurnitureKind& kind : kFurniture)
        catalogue.Add(kind.name, [&kind](SceneObject& object, const ThingSettings& settings) {
            BuildFurniture(object, kind, settings);
        });
}

}  // namespace game
