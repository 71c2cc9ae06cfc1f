#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/directional_light.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/props/props_script.h"
#include "templates/core/models.h"
#include "templates/level_content/props/broken_pieces.h"
#include "templates/level_content/props/props.h"

namespace game {
namespace {

// A wooden crate that falls, tumbles and can be pushed.
void BuildCrate(SceneObject& object, const ThingSettings& settings) {
    const float size = settings.Number("size", 0.8f);
    static const std::shared_ptr<Mesh> mesh = [] {
        Mesh crate = shapes::BeveledBox(Vec3(0.92f), 0.03f).Paint(Color::Hex(0xd9a066));
        for (const float side : {-0.46f, 0.46f}) {  // a frame of battens on every edge
            for (const float other : {-0.46f, 0.46f}) {
                crate.Add(shapes::BeveledBox({1, 0.14f, 0.14f}, 0.02f).Paint(Color::Hex(0xb07a45)),
                          Vec3{0, side, other});
                crate.Add(shapes::BeveledBox({0.14f, 1, 0.14f}, 0.02f).Paint(Color::Hex(0xb07a45)),
                          Vec3{side, 0, other});
                crate.Add(shapes::BeveledBox({0.14f, 0.14f, 1}, 0.02f).Paint(Color::Hex(0xb07a45)),
                          Vec3{side, other, 0});
            }
        }
        return crate.Share();
    }();

    object.SetLocalScale(size);
    object.SetPosition(object.Position() + kUp * (settings.Number("height", 0) + size / 2));
    object.AddComponent<BoxCollider>();
    object.AddComponent<Rigidbody>([&](Rigidbody& body) { body.SetMass(20 * size); });
    MeshRenderer& look = AddModel(object, mesh);
    SceneObject& pieces = AddPieces(object, look, 6);
    object.AddComponent<PropsScript>([&](PropsScript& crate) {
        crate.audioPlace = AudioPlace::Destr_Bookshelf;
        crate.movable = true;
        crate.power = 2.5f;
        crate.brokenParent = &pieces;
        crate.clear = &object;
    });
}

void BuildSun(SceneObject& object, const ThingSettings&) {
    object.SetRotation(FromEuler({55, -35, 0}));
    object.AddComponent<DirectionalLight>();
}

}  // namespace

void AddBasicThings(ThingCatalogue& catalogue) {
    catalogue.Add("crate", BuildCrate);
    catalogue.Add("sun", BuildSun);
}

}  // namespace game
