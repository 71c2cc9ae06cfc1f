#include "engine/render/sample_room.h"

#include <map>

#include "engine/render/body_renderer.h"
#include "engine/render/camera.h"
#include "engine/render/directional_light.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"

using namespace engine;

namespace {

std::shared_ptr<Material> Paint(Color color) { return std::make_shared<Material>("surface", color); }

SceneObject& Place(World& world, std::shared_ptr<Mesh> mesh, std::shared_ptr<Material> material, Vec3 place,
                   float yaw = 0) {
    SceneObject& object = world.ActiveScene().Create("thing");
    object.SetPosition(place);
    object.SetRotation(Yaw(yaw));
    object.SetStatic(true);
    object.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) { renderer.Set(mesh, material); });
    return object;
}

struct BodyPart {
    std::shared_ptr<Mesh> mesh;
    Vec3 place;
};

const std::vector<BodyPart>& BodyParts() {
    static const std::vector<BodyPart> parts = [] {
        const Color skin = Color::Hex(0xf2c39b, 0), dark = Color::Hex(0x4a4658, 0), cloth = kWhite;
        const auto limb = [](float radius, float length, Color color) {
            return shapes::Capsule(radius, length, 10, 3).Paint(color).Share();
        };
        std::vector<BodyPart> made;
        made.push_back({shapes::RoundedBox({0.46f, 0.5f, 0.3f}, 0.12f).Paint(cloth).Share(), {0, 0.98f, 0}});
        made.push_back({shapes::RoundedBox({0.4f, 0.26f, 0.28f}, 0.1f).Paint(dark).Share(), {0, 0.7f, 0}});
        Mesh head = shapes::RoundedBox({0.36f, 0.38f, 0.36f}, 0.14f).Paint(skin);
        head.Add(shapes::RoundedBox({0.4f, 0.2f, 0.4f}, 0.09f).Paint(dark), {0, 0.13f, -0.02f});
        for (const float side : {-1.0f, 1.0f})
            head.Add(shapes::Sphere(0.03f, 8, 6).Paint(Color::Hex(0x202028, 0)),
                     {side * 0.08f, -0.02f, 0.175f});
        made.push_back({head.Share(), {0, 1.45f, 0}});
        for (const float side : {-1.0f, 1.0f}) {
            made.push_back({limb(0.085f, 0.34f, cloth), {side * 0.31f, 1.06f, 0}});
            made.push_back({limb(0.075f, 0.32f, skin), {side * 0.33f, 0.82f, 0.06f}});
            made.push_back({limb(0.1f, 0.4f, dark), {side * 0.12f, 0.5f, 0}});
            made.push_back({limb(0.085f, 0.36f, dark), {side * 0.12f, 0.24f, 0}});
            made.push_back(
                {shapes::RoundedBox({0.16f, 0.12f, 0.3f}, 0.05f).Paint(Color::Hex(0x2a2833, 0)).Share(),
                 {side * 0.12f, 0.06f, 0.05f}});
        }
        return made;
    }();
    return parts;
}

}  // namespace

SceneObject& SampleRoom::AddPerson(Vec3 place, float yaw, Color color) {
    SceneObject& person = world.ActiveScene().Create("person");
    person.SetPosition(place);
    person.SetRotation(Yaw(yaw));
    person.AddComponent<BodyRenderer>([&](BodyRenderer& body) {
        for (const BodyPart& part : BodyParts()) {
            SceneObject& bone = person.AddChild("bone");
            bone.SetLocalPosition(part.place);
            body.AddPart(part.mesh, bone);
        }
        body.SetSharedMaterial(Paint(color));
    });
    return person;
}

SampleRoom::SampleRoom(World& world, int guardCount) : world(world) {
    light = &world.ActiveScene().Create("sun");
    light->SetRotation(FromEuler({52, -38, 0}));
    light->AddComponent<DirectionalLight>();

    camera = &world.ActiveScene().Create("camera");
    camera->SetPosition({0, 13.5f, -8.6f});
    camera->SetRotation(FromEuler({58, 0, 0}));
    camera->AddComponent<Camera>().fieldOfView = 42;

    const auto floor = Paint(Color::Hex(0xcdbfa8)), floorDark = Paint(Color::Hex(0xc2b299)),
               wall = Paint(Color::Hex(0x4f86a8)), cap = Paint(Color::Hex(0xf3efe4)),
               wood = Paint(Color::Hex(0xe0a458)), metal = Paint(Color::Hex(0x4fb09a));
    Place(world, shapes::Box({16, 0.1f, 24}).Share(), Paint(Color::Hex(0x8d7f6c)), {0, -0.2f, 0});
    const auto tile = shapes::BeveledBox({1.98f, 0.2f, 1.98f}, 0.02f).Share();
    for (int x = -4; x < 4; ++x)
        for (int z = -6; z < 6; ++z)
            Place(world, tile, (x + z) % 2 ? floor : floorDark, {x * 2 + 1, -0.1f, z * 2 + 1});

    const auto addWall = [&](Vec3 size, Vec3 place) {
        Place(world, shapes::BeveledBox(size, 0.05f).Share(), wall, place + Vec3(0, size.y / 2, 0));
        Place(world, shapes::BeveledBox({size.x + 0.1f, 0.14f, size.z + 0.1f}, 0.04f).Share(), cap,
              place + Vec3(0, size.y + 0.05f, 0));
    };
    addWall({0.5f, 1.7f, 24}, {-8, 0, 0});
    addWall({0.5f, 1.7f, 24}, {8, 0, 0});
    addWall({16, 1.7f, 0.5f}, {0, 0, 12});
    addWall({6, 1.7f, 0.5f}, {-5, 0, 2});
    addWall({5, 1.7f, 0.5f}, {5, 0, -1});

    Mesh crate = shapes::BeveledBox({0.9f, 0.9f, 0.9f}, 0.04f).Paint(Color::Hex(0xf4e2c4));
    for (const float side : {-1.0f, 1.0f})
        for (const float edge : {-1.0f, 1.0f}) {
            crate.Add(shapes::BeveledBox({0.12f, 1, 0.12f}, 0.02f), {side * 0.44f, 0, edge * 0.44f});
            crate.Add(shapes::BeveledBox({1, 0.12f, 0.12f}, 0.02f), {0, side * 0.44f, edge * 0.44f});
            crate.Add(shapes::BeveledBox({0.12f, 0.12f, 1}, 0.02f), {side * 0.44f, edge * 0.44f, 0});
        }
    const auto crateMesh = crate.Share();
    const auto barrel = shapes::Cylinder(0.42f, 1.1f, 14, 0.06f).Share();
    Place(world, crateMesh, wood, {-3.4f, 0.5f, -1.2f}, 12);
    Place(world, crateMesh, wood, {-4.5f, 0.5f, -1.0f}, -6);
    Place(world, crateMesh, wood, {-3.9f, 1.5f, -1.1f}, 30);
    Place(world, crateMesh, wood, {5.6f, 0.5f, 4.4f}, 40);
    Place(world, barrel, metal, {3.1f, 0.55f, 0.4f});
    Place(world, barrel, metal, {4.1f, 0.55f, 0.5f});
    Place(world, shapes::Torus(0.7f, 0.3f).Share(), Paint(Color::Hex(0x3b3f4c)), {-5.5f, 0.15f, 5});

    hero = &AddPerson({0.4f, 0, -2.4f}, 20, Color::Hex(0x2f9bff));
    for (int i = 0; i < guardCount; ++i) {
        const float column = static_cast<float>(i % 10), row = static_cast<float>(i / 10);
        guards.push_back(&AddPerson({-3 + column * (guardCount > 10 ? 1.1f : 2.1f), 0, 3.6f + row * 1.2f},
                                    180 + 25 * column, Color::Hex(0xf0503c)));
    }
}
