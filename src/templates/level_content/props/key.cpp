#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/props/key_pickup.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/core/models.h"
#include "templates/level_content/props/keys.h"
#include "templates/level_content/props/props.h"

namespace game {
namespace {
constexpr Color kGold = Color::Hex(0xffc933);
constexpr float kKeyHeight = 0.7f;  // metres at which it floats

const std::shared_ptr<Mesh>& KeyMesh() {  // the key's middle is the origin
    static const auto mesh = [] {
        Mesh key = shapes::Torus(0.2f, 0.1f, 14, 6).Rotate({90, 0, 0}).Move(Vec3{0, 0.32f, 0});
        key.Add(shapes::BeveledBox({0.1f, 0.6f, 0.1f}, 0.02f), {0, -0.14f, 0});
        key.Add(shapes::BeveledBox({0.2f, 0.1f, 0.09f}, 0.02f), {0.12f, -0.36f, 0});
        key.Add(shapes::BeveledBox({0.16f, 0.1f, 0.09f}, 0.02f), {0.1f, -0.18f, 0});
        return key.Paint(kGold).Share();
    }();
    return mesh;
}

ParticleSystem& AddGlow(SceneObject& parent) {
    return parent.AddChild("glow").AddComponent<ParticleSystem>([](ParticleSystem& glow) {
        glow.loops = true;
        glow.playsWhenEnabled = false;
        glow.rate = 1.5f;
        glow.shape = ParticleSystem::Shape::Point;
        glow.startSpeed = 0;
        glow.startSize = 2.2f;
        glow.startLifetime = 1.3f;
        glow.startColor = kGold.WithAlpha(0.6f);
        glow.colorOverLife = {{0, kWhite.WithAlpha(0)}, {0.5f, kWhite}, {1, kWhite.WithAlpha(0)}};
        glow.followsObject = true;
        glow.SetSharedMaterial(GlowPaint());
    });
}
ParticleSystem& AddSparkles(SceneObject& parent) {
    return parent.AddChild("picked up").AddComponent<ParticleSystem>([](ParticleSystem& stars) {
        stars.playsWhenEnabled = false;
        stars.duration = 0.1f;
        stars.bursts = {{0, 16}};
        stars.shape = ParticleSystem::Shape::Sphere;
        stars.startSpeed = {1.5f, 4};
        stars.drag = 3;
        stars.startSize = {0.2f, 0.45f};
        stars.startLifetime = {0.4f, 0.7f};
        stars.startColor = {kGold, kWhite};
        stars.colorOverLife = FadesAfter(0.4f);
        stars.SetSharedMaterial(StarPaint());
    });
}
}  // namespace

const Template kKey{"key", [](SceneObject& object) {
                        SceneObject& shown = object.AddChild("key");
                        shown.SetLocalPosition({0, kKeyHeight, 0});
                        AddModel(shown, KeyMesh()).countsAsWall = false;
                        SceneObject& carried = object.AddChild("carried");
                        carried.SetLocalRotation(FromEuler({0, 0, 90}));
                        object.AddComponent<SphereCollider>([](SphereCollider& reach) {
                            reach.SetTrigger(true);
                            reach.SetRadius(0.6f);
                            reach.SetCenter({0, 0.6f, 0});
                        });
                        object.AddComponent<KeyPickup>([&](KeyPickup& key) {
                            key.keyTransform = &shown;
                            key.keyPickUpTransform = &carried;
                            key.keyGlow = &AddGlow(shown);
                            key.pickupAnim = &AddSparkles(shown);
                        });
                    }};

void AddKeys(ThingCatalogue& catalogue) {
    catalogue.Add("key", [](SceneObject& object, const ThingSettings&) { kKey.build(object); });
}

}  // namespace game
