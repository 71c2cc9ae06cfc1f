#include "templates/road/locations/surroundings.h"

#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "templates/core/models.h"
#include "templates/core/scatter.h"

namespace game {
namespace {
constexpr float kGroundSize = 240;  // metres, so large that its end is lost in the fog
constexpr float kStreet = 19;       // metres from the middle, on either side
constexpr Vec3 kLake{-4, 0, -9}, kLakeSize{11, 1, 5};
constexpr float kFrontStreet = -8;
constexpr Vec2 kSmallestLevel{19, 28};  // metres, with room for a tree beside it
constexpr uint32_t kSeed = 1854940886;
constexpr float kTallest = 3.4f;  // metres: what stands under a larger level must not look out of its pits

// A place on the ground that is in sight from some level.
Vec3 PlaceInSight(Scatter& scatter) {
    const Vec3 place{scatter.Next(-26, 26), 0, scatter.Next(-22, 56)};
    const bool below = std::abs(place.x) < kSmallestLevel.x / 2 && place.z > -2 && place.z < kSmallestLevel.y;
    return below ? PlaceInSight(scatter) : place;
}

void AddScenery(SceneObject& object, const char* name, const Mesh& mesh) {
    SceneObject& part = object.AddChild(name);
    part.SetStatic(true);
    part.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.Set(mesh.Share(), SurfacePaint());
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
    for (const float axle : {-1.25f, 1.25f})
        car.Add(shapes::Cylinder(0.38f, 1.96f, 10).Paint(Color::Hex(0x2b3144)), Vec3{0, 0.38f, axle},
                {0, 0, 90});
    return car.Add(shapes::BeveledBox({1.4f, 0.1f, 1.7f}, 0.03f).Paint(color), Vec3{0, 1.45f, -0.2f});
}

// Lawn and trees between three streets.
void BuildPark(SceneObject& object) {
    Scatter scatter(kSeed);
    Mesh lawn = Ground(Color::Hex(0x8fca7c));
    for (float x = -60; x < 60; x += 6)  // flat stripes: a slab's dark sides would show as rows of dots
        lawn.Add(shapes::Plane({3, kGroundSize}).Paint(Color::Hex(0x9bd386)), Vec3{x, 0.01f, 0});
    AddScenery(object, "lawn", lawn);

    Mesh streets, trees, cars;
    const auto addStreet = [&](Vec3 middle, float length, float turn) {
        streets.Add(Slab(Color::Hex(0xd8d3c6), {7, 0.08f, length}), middle, {0, turn, 0});
        streets.Add(Slab(Color::Hex(0x77808f), {5, 0.1f, length}), middle + kUp * 0.01f, {0, turn, 0});
        for (float way = -length / 2 + 2; way < length / 2; way += 5)
            streets.Add(Slab(kWhite, {0.2f, 0.12f, 2}), middle + Yaw(turn) * Vec3{0, 0.01f, way},
                        {0, turn, 0});
    };
    for (const float x : {-kStreet, kStreet}) addStreet({x, 0, 0}, kGroundSize, 0);
    addStreet({0, 0.02f, kFrontStreet}, 2 * kStreet - 5, 90);

    constexpr Color kPaints[] = {Color::Hex(0xf2695c), Color::Hex(0xffcf4d), Color::Hex(0x4d9de0), kWhite};
    for (int i = 0; i < 16; ++i) {
        const bool across = i % 4 == 3;
        const float lane = i % 2 ? 1.3f : -1.3f;
        // Four cars share a lane, and none touches the next.
        const float way = 1.75f * static_cast<float>(i) - 15 + scatter.Next(0, 2.5f);
        const Vec3 place = across ? Vec3{way, 0, kFrontStreet + lane}
                                  : Vec3{(i % 4 ? kStreet : -kStreet) + lane, 0, 18 + way * 2.5f};
        const float ahead = lane > 0 ? 0.0f : 180.0f;  // cars drive on the right
        cars.Add(Car(kPaints[(i + i / 4) % 4]), place, {0, across ? -90.0f : ahead, 0});
    }
    const Mesh tree = Tree();
    for (int i = 0; i < 130; ++i) {
        const Vec3 place = PlaceInSight(scatter);
        const float size = scatter.Next(0.6f, 1) * kTallest / 3.2f;
        if (std::abs(std::abs(place.x) - kStreet) > 4.5f && std::abs(place.z - kFrontStreet) > 4.5f)
            trees.Add(tree, place, {0, place.x * 50, 0}, Vec3(size));
    }
    AddScenery(object, "streets", streets);
    AddScenery(object, "cars", cars);
    AddScenery(object, "trees", trees);
}

// Drifts, firs, cliffs of ice and a frozen lake.
void BuildIceField(SceneObject& object) {
    Scatter scatter(kSeed);
    AddScenery(object, "snow", Ground(Color::Hex(0xd2e2f4)));
    Mesh drifts, firs, cliffs;
    drifts.Add(shapes::Disc(0, 1, 11).Paint(Color::Hex(0x9fd8f7)), kLake + kUp * 0.01f, kZero, kLakeSize);
    drifts.Add(shapes::Disc(0, 1, 11).Paint(Color::Hex(0xbfe8fc)), kLake + kUp * 0.02f, kZero, {10, 1, 4.2f});
    const Mesh drift = shapes::Disc(0, 1, 9).Paint(Color::Hex(0xf4faff));
    Mesh fir = shapes::Cone(0.9f, 0.1f, 1.3f, 7).Move(Vec3{0, 1, 0}).Paint(Color::Hex(0x3f7f86));
    fir.Add(shapes::Cone(0.7f, 0, 1.2f, 7).Paint(Color::Hex(0x5a9ca0)), Vec3{0, 1.9f, 0});
    fir.Add(shapes::Cone(0.4f, 0, 0.6f, 7).Paint(kWhite), Vec3{0, 2.35f, 0});
    const Mesh cliff = shapes::Cone(1, 0.55f, 1, 6).Move(Vec3{0, 0.5f, 0}).Flat().Paint(Color::Hex(0x9bd3f5));
    for (int i = 0; i < 50; ++i) {
        const Vec3 place = PlaceInSight(scatter) + kUp * scatter.Next(0.03f, 0.1f);
        const Vec3 size{scatter.Next(1, 3), 1, scatter.Next(1, 4)};
        if (glm::length((place - kLake) / (kLakeSize + size)) > 1) drifts.Add(drift, place, kZero, size);
    }
    for (int i = 0; i < 120; ++i) {
        const Vec3 place = PlaceInSight(scatter);
        const float size = scatter.Next(0.7f, 1) * kTallest / 2.65f;
        if (std::abs(place.z - kLake.z) > 6) firs.Add(fir, place, {0, place.x * 50, 0}, Vec3(size));
    }
    for (int i = 0; i < 20; ++i)
        cliffs.Add(cliff, PlaceInSight(scatter), {0, scatter.Next(0, 360), 0},
                   {scatter.Next(1, 2.5f), scatter.Next(1, kTallest), scatter.Next(1, 2.5f)});
    AddScenery(object, "drifts", drifts);
    AddScenery(object, "firs", firs);
    AddScenery(object, "cliffs", cliffs);
}

// Nothing but sea, a few islands, and small boats that keep out of the ship's way.
void BuildSea(SceneObject& object) {
    // The sea's colour is mixed in, as if it shone through.
    constexpr Color kCrest = Color::Hex(0x5cc8d8), kFoam = Color::Hex(0xa6e3ec);
    const Mesh crest = shapes::Disc(0, 1, 9).Paint(kCrest), foam = shapes::Disc(0, 1, 9).Paint(kFoam);
    Scatter scatter(kSeed);
    AddScenery(object, "sea", Ground(Color::Hex(0x2fb3c9)));
    Mesh waves, wake, islands, boats;
    for (int i = 0; i < 220; ++i)
        waves.Add(i % 4 ? crest : foam, Vec3{scatter.Next(-30, 30), 0.02f, scatter.Next(-24, 60)},
                  {0, scatter.Next(-9, 9), 0}, {scatter.Next(0.4f, 1.2f), 1, 0.06f});
    for (int i = 0; i < 140; ++i) {
        const float side = i % 2 ? 1.0f : -1.0f, way = scatter.Next(-20, 44), aside = scatter.Next(0, 1.6f);
        wake.Add(foam, Vec3{side * (9.2f + std::max(0.0f, 12 - way) * 0.25f + aside * aside), 0.03f, way},
                 {0, side * 9, 0}, {scatter.Next(0.08f, 0.2f), 1, scatter.Next(0.6f, 1.8f)});
    }
    const Mesh tree = Tree();
    Mesh island = shapes::Cone(1, 0.8f, 0.12f, 11).Paint(Color::Hex(0xf6e0a4));
    island.Add(shapes::Cone(0.7f, 0.4f, 0.2f, 9).Paint(Color::Hex(0x7fcb78)), Vec3{0.05f, 0.12f, 0});
    Mesh boat = shapes::BeveledBox({1.3f, 0.5f, 3}, 0.2f).Move(Vec3{0, 0.25f, 0}).Paint(kWhite);
    boat.Add(Slab(Color::Hex(0xc98748), {0.9f, 0.1f, 2.2f}), Vec3{0, 0.5f, 0});
    boat.Add(shapes::Cone(1, 0, 2.4f, 3).Paint(Color::Hex(0xff6f52)), Vec3{0, 1.9f, 0}, kZero, {0.12f, 1, 1});
    for (int i = 0; i < 9; ++i) {
        const Vec3 place{(i % 2 ? 1.0f : -1.0f) * scatter.Next(17, 25), 0, -16 + 9 * static_cast<float>(i)};
        if (i % 3 == 1) {
            boats.Add(boat, place, {0, scatter.Next(0, 360), 0});
            continue;
        }
        const float size = scatter.Next(2.2f, 4);
        islands.Add(island, place, {0, scatter.Next(0, 360), 0}, {size, 1.6f, size * 1.2f});
        islands.Add(tree, place + kUp * 0.4f, kZero, Vec3(0.75f));
    }
    AddScenery(object, "waves", waves);
    AddScenery(object, "wake", wake);
    AddScenery(object, "islands", islands);
    AddScenery(object, "boats", boats);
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

const Template& ShipSurroundings() {
    static const Template sea{"surroundings", BuildSea};
    return sea;
}

}  // namespace game
