#include "templates/level_content/props/furniture.h"

#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level/locations/location_specific.h"
#include "templates/level/layout/things.h"
#include "templates/level_content/props/prop_model.h"

namespace game {
namespace {

// What one can do with a piece, whatever it looks like in a location.
struct Kind {
    const char* name;
    Vec3 size;           // of its collider, in metres; nothing bumps into what has none
    bool hides = false;  // too tall to look or shoot over
};
constexpr Kind kKinds[] = {
    {"desk", {1.8f, 0.8f, 0.8f}},
    {"chair", {0.45f, 0.8f, 0.45f}},
    {"table", {2, 0.8f, 1.1f}},
    {"shelf", {1, 1.6f, 0.5f}, true},
    {"servers", {1, 1.6f, 0.8f}, true},
    {"plant", {0.5f, 1.1f, 0.5f}},
    {"sofa", {1.9f, 0.8f, 0.85f}},
    {"lamp", {0.3f, 1.5f, 0.3f}},
    {"cooler", {0.5f, 1.1f, 0.45f}},
    {"machine", {1, 1.6f, 0.75f}, true},
    {"copier", {0.95f, 0.95f, 0.65f}},
    {"lockers", {1, 1.5f, 0.5f}, true},
    {"pallet", {1.1f, 1, 1.1f}},
    {"barrel", {0.6f, 0.9f, 0.6f}},
    {"pipes", {1, 0.7f, 0.35f}},
    {"fence", {1, 0.9f, 0.12f}},
    {"board", kZero},
    {"heap", {0.9f, 0.5f, 0.8f}},
    {"statue", {1.5f, 1.9f, 1.5f}, true},
    {"warning", kZero},
};

void Build(SceneObject& object, const Kind& kind) {
    object.SetStatic(true);
    if (kind.hides) object.SetLayer(layers::kWalls[1]);
    if (kind.size != kZero)
        object.AddComponent<BoxCollider>([&](BoxCollider& box) {
            box.SetSize(kind.size);
            box.SetCenter({0, kind.size.y / 2, 0});
        });
    MeshRenderer& renderer = object.AddComponent<MeshRenderer>([&](MeshRenderer& look) {
        look.SetMesh(OfficeFurniture(kind.name).front());
        look.SetSharedMaterials(PropModel::Paint());
    });
    object.AddComponent<LocationSpecific>([&](LocationSpecific& specific) {
        specific.uniqueString = FurnitureId(kind.name);
        specific.changeType = LocationSpecific::ChangeType::MeshMat;
        specific.matRenderer = &renderer;
    });
}

}  // namespace

FurnitureLooks Looks(std::initializer_list<PropModel> models) {
    FurnitureLooks looks;
    for (const PropModel& model : models) looks.push_back(model.Share());
    return looks;
}

std::vector<std::string> FurnitureNames() {
    std::vector<std::string> names;
    for (const Kind& kind : kKinds) names.push_back(kind.name);
    return names;
}

std::string FurnitureId(const std::string& name) { return "fur_" + name; }

void AddFurniture(ThingCatalogue& catalogue) {
    for (const Kind& kind : kKinds)
        catalogue.Add(kind.name, [&kind](SceneObject& object, const ThingSettings&) { Build(object, kind); });
}

}  // namespace game
