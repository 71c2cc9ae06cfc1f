#include "templates/locations/surroundings.h"

#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
constexpr float kGroundSize = 160;  // metres, so far that its end is lost in the air

constexpr float kStreet = 19;          // metres from the middle, on either side
constexpr Vec2 kLargestLevel{19, 46};  // metres, with room for a tree beside it

// Numbers that look drawn but are the same in every run.
class Scatter {
public:
    float Next(float from, float to) {
        state_ = state_ * 1664525u + 1013904223u;
        return Lerp(from, to, static_cast<float>(state_ >> 8) / 16777216.0f);
    }
    // A place on the ground that no level stands on.
    Vec3 Place() {
        const Vec3 place{Next(-26, 26), 0, Next(-42, 42)};
        const bool below = std::abs(place.x) < kLargestLevel.x / 2 && std::abs(place.z) < kLargestLevel.y / 2;
        return below ? Place() : place;
    }

private:
    uint32_t state_ = 7;
};

void AddScenery(SceneObject& object, const char* name, const Mesh& mesh) {
    static const auto paint = std::make_shared<Material>("surface");
    SceneObject& part = object.AddChild(name);
    part.SetStatic(true);
    part.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.Set(mesh.Share(), paint);
        renderer.castsShadows = renderer.receivesShadows = false;
    });
}

Mesh Ground(Color color) { return shapes::Plane({kGroundSize, kGroundSize}, 16).Paint(color); }
Mesh Slab(Color color, Vec3 size) { return shapes::Box(size).Paint(color); }

Mesh Tree() {
    Mesh tree = shapes::Cylinder(0.18f, 1.2f, 6).Move(Vec3{0, 0.6f, 0}).Paint(Color::Hex(0x8a5d3d));
    tree.Add(shapes::Sphere(1, 8, 5).Paint(Color::Hex(0x5cb567)), Vec3{0, 1.9f, 0});
    return tree.Add(shapes::Sphere(0.7f, 8, 5).Paint(Color::Hex(0x74c877)), Vec3{0.4f, 2.5f, 0.2f});
}

Mesh Car(Color color) {
    Mesh car = shapes::BeveledBox({1.8f, 0.7f, 4}, 0.15f).Move(Vec3{0, 0.6f, 0}).Paint(color);
    car.Add(shapes::BeveledBox({1.5f, 0.6f, 2}, 0.15f).Paint(Color::Hex(0x3d4a63)), Vec3{0, 1.15f, -0.2f});
    return car.Add(shapes::BeveledBox({1.4f, 0.1f, 1.7f}, 0.03f).Paint(color), Vec3{0, 1.45f, -0.2f});
}

// Lawn and trees, with a street on either side.
void BuildPark(SceneObject& object) {
    Scatter scatter;
    Mesh lawn = Ground(Color::Hex(0x8fca7c));
    for (float x = -60; x < 60; x += 6)
        lawn.Add(Slab(Color::Hex(0x9bd386), {3, 0.02f, kGroundSize}), Vec3{x, 0, 0});
    AddScenery(object, "lawn", lawn);
    Mesh streets, trees, cars;
    for (const float x : {-kStreet, kStreet}) {
        streets.Add(Slab(Color::Hex(0xd8d3c6), {8, 0.08f, kGroundSize}), Vec3{x, 0.02f, 0});
        streets.Add(Slab(Color::Hex(0x6d7688), {6, 0.1f, kGroundSize}), Vec3{x, 0.03f, 0});
        for (float z = -60; z < 60; z += 5) streets.Add(Slab(kWhite, {0.2f, 0.12f, 2}), Vec3{x, 0.03f, z});
    }
    constexpr Color kPaints[] = {Color::Hex(0xf2695c), Color::Hex(0xffcf4d), Color::Hex(0x4d9de0), kWhite};
    for (int i = 0; i < 14; ++i) {
        const float side = i % 2 ? 1.0f : -1.0f;
        cars.Add(Car(kPaints[i % 4]),
                 Vec3{side * (kStreet + (i % 4 > 1 ? 1.5f : -1.5f)), 0, scatter.Next(-45, 45)});
    }
    const Mesh tree = Tree();
    for (int i = 0; i < 130; ++i) {
        const Vec3 place = scatter.Place();
        const float size = scatter.Next(0.8f, 1.4f);
        if (std::abs(std::abs(place.x) - kStreet) > 5)
            trees.Add(tree, place, {0, place.x * 50, 0}, Vec3(size));
    }
    AddScenery(object, "streets", streets);
    AddScenery(object, "cars", cars);
    AddScenery(object, "trees", trees);
}

// Drifts, firs and cliffs of ice.
void BuildIceField(SceneObject& object) {
    Scatter scatter;
    AddScenery(object, "snow", Ground(Color::Hex(0xdcebfa)));
    Mesh drifts, firs, cliffs;
    const Mesh drift = shapes::Sphere(1, 10, 5).Paint(Color::Hex(0xf4faff));
    Mesh fir = shapes::Cone(0.9f, 0.1f, 1.3f, 7).Move(Vec3{0, 1, 0}).Paint(Color::Hex(0x3f7f86));
    fir.Add(shapes::Cone(0.7f, 0, 1.2f, 7).Paint(Color::Hex(0x5a9ca0)), Vec3{0, 1.9f, 0});
    fir.Add(shapes::Cone(0.4f, 0, 0.6f, 7).Paint(kWhite), Vec3{0, 2.35f, 0});
    const Mesh cliff = shapes::Cone(1, 0.55f, 1, 6).Move(Vec3{0, 0.5f, 0}).Flat().Paint(Color::Hex(0x9bd3f5));
    for (int i = 0; i < 40; ++i)
        drifts.Add(drift, scatter.Place(), kZero,
                   {scatter.Next(2, 5), scatter.Next(0.15f, 0.4f), scatter.Next(2, 5)});
    for (int i = 0; i < 110; ++i)
        firs.Add(fir, scatter.Place(), {0, scatter.Next(0, 360), 0}, Vec3(scatter.Next(0.9f, 1.7f)));
    for (int i = 0; i < 16; ++i) {
        Vec3 place = scatter.Place();
        place.x += place.x > 0 ? 10.0f : -10.0f;
        cliffs.Add(cliff, place, {0, scatter.Next(0, 360), 0},
                   {scatter.Next(2, 4), scatter.Next(2, 4.5f), scatter.Next(2, 4)});
    }
    AddScenery(object, "drifts", drifts);
    AddScenery(object, "firs", firs);
    AddScenery(object, "cliffs", cliffs);
}
}  // namespace

const Template& OfficeSurroundings() {
    static const Template park{"surroundings", BuildPark};
    return park;
}

const Template& IceBaseSurroundings() {
    static const Template field{"surroundings", BuildIceField};
    return field;
}

}  // namespace game
