#include "templates/player/perks/goo_things.h"

#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "game/player/perks/goo_trap.h"
#include "templates/core/models.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
constexpr Color kGoo = Color::Hex(0x4a3a78), kShine = Color::Hex(0x8f74dd);

const std::shared_ptr<Mesh>& Blob() {
    static const auto mesh = [] {
        Mesh blob = shapes::Sphere(0.22f, 14, 10).Paint(kGoo);
        blob.Add(shapes::Sphere(0.08f, 8, 6).Paint(kShine), {-0.08f, 0.16f, 0.06f});
        return blob.Share();
    }();
    return mesh;
}

const std::shared_ptr<Mesh>& Puddle() {
    static const auto mesh = [] {
        Mesh puddle;
        for (int i = 0; i < 7; ++i) {
            const Vec3 place = Yaw(51 * static_cast<float>(i)) * Vec3(0, 0.03f, 0.3f);
            puddle.Add(shapes::Sphere(0.28f, 14, 8).Paint(kGoo), place, kZero,
                       {1, 0.3f + 0.06f * static_cast<float>(i % 3), 1});
        }
        puddle.Add(shapes::Sphere(0.3f, 14, 8).Paint(kGoo), {0, 0.06f, 0}, kZero, {1, 0.6f, 1});
        for (const float side : {-0.1f, 0.1f})
            puddle.Add(shapes::Sphere(0.07f, 10, 8).Paint(kWhite), {side, 0.24f, 0.12f});
        return puddle.Share();
    }();
    return mesh;
}
}  // namespace

const Template kFlyingGoo{"Flying goo",
                          [](SceneObject& object) { AddModel(object, Blob()).countsAsWall = false; }};
const Template kTrapSplash{"Goo splash", [](SceneObject& object) { AddCloud(object, kShine, 0.5f); }};
const Template kGooTrap{"Goo trap", [](SceneObject& object) {
                            SceneObject& lying = object.AddChild("Puddle");
                            AddModel(lying, Puddle());
                            SceneObject& jumping = object.AddChild("Blob");
                            AddModel(jumping, Blob()).countsAsWall = false;
                            object.AddComponent<BlackgooTrapAI>([&](BlackgooTrapAI& trap) {
                                trap.trap = &lying;
                                trap.airParticle = &jumping;
                                trap.splash = &kTrapSplash;
                            });
                        }};

}  // namespace game
