#include "templates/events/tower/tower_surroundings.h"

#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "templates/core/models.h"

namespace game {
namespace {

constexpr float kBlock = 7, kStreet = 2.6f;  // metres
constexpr float kTallest = 3;  // the highest house; taller ones would stick out of the level's pits

float Drawn(int x, int z, int what) {
    const auto mixed = static_cast<uint32_t>(x * 374761 + z * 668265 + what * 974711 + 4099) * 2654435761u;
    return static_cast<float>(mixed >> 8 & 0xffff) / 65536.0f;
}

void AddScenery(SceneObject& object, const char* name, const Mesh& mesh,
                const std::shared_ptr<Material>& paint) {
    SceneObject& part = object.AddChild(name);
    part.SetStatic(true);
    MeshRenderer& renderer = AddModel(part, mesh.Share(), paint);
    renderer.castsShadows = renderer.receivesShadows = false;
}

void BuildCity(SceneObject& object) {
    constexpr Color kRoofs[] = {Color::Hex(0x5a50a8), Color::Hex(0x6f5cc0), Color::Hex(0x4a4494),
                                Color::Hex(0x8264c4)};
    constexpr Color kSigns[] = {Color::Hex(0xff7ad9), Color::Hex(0x8fe9ff), Color::Hex(0xffd98a)};
    Mesh roofs, lights;
    roofs.Add(shapes::Plane({170, 170}, 4).Paint(Color::Hex(0x2f2a6a)));
    for (int x = -7; x <= 7; ++x)
        for (int z = -4; z <= 9; ++z) {
            const Vec3 place{static_cast<float>(x) * kBlock, 0, static_cast<float>(z) * kBlock};
            const float height = 0.6f + Drawn(x, z, 0) * (kTallest - 0.6f), side = kBlock - kStreet;
            const Color roof = kRoofs[static_cast<size_t>(Drawn(x, z, 1) * 3.99f)];
            roofs.Add(shapes::BeveledBox({side, height, side}, 0.12f).Paint(roof),
                      place + kUp * (height / 2));
            roofs.Add(shapes::Box({side - 0.7f, 0.04f, side - 0.7f}).Paint(Lerp(roof, kBlack, 0.2f)),
                      place + kUp * height);
            roofs.Add(shapes::BeveledBox({1.1f, 0.5f, 0.8f}, 0.06f).Paint(Lerp(roof, kWhite, 0.35f)),
                      place + Vec3{Drawn(x, z, 2) * 2 - 1, height + 0.2f, Drawn(x, z, 3) * 2 - 1});
            if (Drawn(x, z, 4) > 0.55f)
                lights.Add(shapes::Box({2.2f, 0.12f, 0.3f})
                               .Paint(kSigns[static_cast<size_t>(Drawn(x, z, 5) * 2.99f)]),
                           place + Vec3{0, height + 0.05f, -side / 2 + 0.25f});
            // Cars: white lights one way, red the other.
            for (int car = 0; car < 3; ++car) {
                const float way = (static_cast<float>(car) + Drawn(x, z, 6 + car)) * kBlock / 3 - kBlock / 2;
                const bool comes = car % 2 == 0;
                lights.Add(shapes::Box({0.18f, 0.08f, 0.5f})
                               .Paint(comes ? Color::Hex(0xfff0c0) : Color::Hex(0xff5a6e)),
                           place + Vec3{kBlock / 2 + (comes ? -0.5f : 0.5f), 0.1f, way});
            }
        }
    AddScenery(object, "roofs", roofs, SurfacePaint());
    AddScenery(object, "lights", lights, GlowingPaint());
}
}  // namespace

const Template& TowerSurroundings() {
    static const Template city{"surroundings", BuildCity};
    return city;
}

}  // namespace game
