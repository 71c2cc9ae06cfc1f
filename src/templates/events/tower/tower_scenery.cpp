#include "engine/render/camera.h"
#include "engine/render/effects/effect_looks.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene.h"
#include "engine/tweens/object_tweens.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/core/models.h"
#include "templates/core/scatter.h"
#include "templates/events/tower/tower_parts.h"

// The evening sky over the city in which the towers stand. It becomes night towards the higher floors.
namespace game::tower {
namespace {

constexpr float kGround = -8;  // height relative to the first floor
constexpr float kSky = 50;     // distance of the sky, behind the farthest houses

constexpr Color kGlow = Color::Hex(0xffb37a), kRose = Color::Hex(0xf27fb2), kViolet = Color::Hex(0x7a52c8);
constexpr Color kIndigo = Color::Hex(0x2d2a78), kNightSky = Color::Hex(0x12143c);

// Follows the camera sideways, so that it seems far away. Its height stays the same.
class Horizon final : public Component {
public:
    void OnCameraFrame() override {
        const Camera* eye = Camera::Main();
        if (!eye) return;
        Object().SetPosition({eye->Object().Position().x * 0.9f, 0, kSky});
    }
};

MeshRenderer& AddStill(SceneObject& parent, std::string name, const Mesh& mesh,
                       const std::shared_ptr<Material>& paint) {
    SceneObject& part = parent.AddChild(std::move(name));
    MeshRenderer& renderer = AddModel(part, mesh.Share(), paint);
    renderer.castsShadows = renderer.receivesShadows = false;
    return renderer;
}

std::shared_ptr<Material> Seen(const std::shared_ptr<Texture>& texture, const char* shader) {
    auto material = std::make_shared<Material>(shader);
    material->SetTexture("_MainTex", texture);
    return material;
}

void AddQuad(Mesh& mesh, Vec3 middle, Vec2 size, Color color) {
    const Vec3 x{size.x / 2, 0, 0}, y{0, size.y / 2, 0};
    mesh.AddQuad(middle - x - y, middle - x + y, middle + x + y, middle + x - y);
    mesh.uvs.insert(mesh.uvs.end(), {{0, 0}, {0, 1}, {1, 1}, {1, 0}});
    mesh.colors.insert(mesh.colors.end(), 4, color);
}

// --- the sky

Mesh SkyBands() {
    struct Band {
        float height;
        Color color;
    };
    constexpr Band kBands[] = {{-60, kGlow},  {-6, kGlow},      {6, kRose},      {24, kViolet},
                               {52, kIndigo}, {100, kNightSky}, {190, kNightSky}};
    constexpr float kHalf = 90;
    Mesh sky;
    for (size_t i = 0; i + 1 < std::size(kBands); ++i) {
        const Band &low = kBands[i], &high = kBands[i + 1];
        sky.AddQuad({-kHalf, low.height, 0}, {-kHalf, high.height, 0}, {kHalf, high.height, 0},
                    {kHalf, low.height, 0});
        sky.colors.insert(sky.colors.end(), {low.color, high.color, high.color, low.color});
    }
    return sky;
}

void AddStars(SceneObject& sky) {
    Scatter scatter(5);
    Mesh stars;
    for (int i = 0; i < 260; ++i) {
        const float height = scatter.Next(22, 150), size = scatter.Next(0.25f, 0.85f);
        const float shine = Clamp01((height - 20) / 40) * scatter.Next(0.4f, 1);
        AddQuad(stars, {scatter.Next(-45, 45), height, -1}, Vec2(size),
                Lerp(kWhite, kVolt, scatter.Next(0, 1)).WithAlpha(shine));
    }
    AddStill(sky, "stars", stars, Seen(StarTexture(), "additive"));
}

void AddMoon(SceneObject& sky) {
    Mesh glow, disc;
    constexpr Vec3 kPlace{-15, 33, -2};
    AddQuad(glow, kPlace, Vec2(44), Color::Hex(0xffd9f2, 0.55f));
    AddQuad(disc, kPlace - kForward, Vec2(12), Color::Hex(0xfff3e0));
    AddQuad(disc, kPlace + Vec3{1.6f, 1.3f, -1.1f}, Vec2(2.7f), Color::Hex(0xf5dfd2));
    AddQuad(disc, kPlace + Vec3{-2.1f, -1.3f, -1.1f}, Vec2(1.8f), Color::Hex(0xf5dfd2));
    AddQuad(disc, kPlace + Vec3{0.4f, -3.3f, -1.1f}, Vec2(1.3f), Color::Hex(0xf5dfd2));
    AddStill(sky, "moonlight", glow, Seen(GlowTexture(), "additive"));
    AddStill(sky, "moon", disc, Seen(DiscTexture(), "unlit_transparent"));
}

// --- the city

// A row of houses, paler with its distance.
void AddSkyline(SceneObject& city, int row, float distance, float lowest, float highest, Color color) {
    Scatter scatter(static_cast<uint32_t>(row) + 11);
    Mesh houses;
    constexpr Color kLights[] = {Color::Hex(0xffd98a), Color::Hex(0xffb86b), Color::Hex(0x9fe6ff)};
    for (float x = -62; x < 62;) {
        const float width = scatter.Next(4, 8), height = scatter.Next(lowest, highest);
        const Color wall = Lerp(color, kNightSky, scatter.Next(0, 0.25f));
        houses.Add(shapes::Box({width, height - kGround, 4}).Paint(wall),
                   Vec3{x + width / 2, (height + kGround) / 2, distance});
        if (scatter.Next(0, 1) > 0.6f)
            houses.Add(shapes::Box({0.25f, 3, 0.25f}).Paint(wall),
                       Vec3{x + width / 2, height + 1.5f, distance});
        for (float y = kGround + 2; y < height - 1; y += 1.5f)
            for (float window = x + 0.7f; window < x + width - 0.6f; window += 1.1f) {
                if (scatter.Next(0, 1) < 0.62f) continue;
                const Color light =
                    Lerp(wall, kLights[static_cast<size_t>(scatter.Next(0, 2.99f))], scatter.Next(0.45f, 1));
                houses.Add(shapes::Box({0.55f, 0.75f, 0.1f}).Paint(light), Vec3{window, y, distance - 2.05f});
            }
        x += width + scatter.Next(0.2f, 1.6f);
    }
    AddStill(city, "houses", houses, GlowingPaint());
}

void AddSquare(SceneObject& city) {
    Scatter scatter(3);
    Mesh ground, plants;
    const Color stone = Color::Hex(0x54508f);
    ground.Add(shapes::Plane({160, 90}, 4).Paint(Color::Hex(0x3f3d78)), Vec3{0, kGround, 0});
    for (int ring = 0; ring < 4; ++ring)
        ground.Add(shapes::Disc(5.0f + 3 * static_cast<float>(ring), 6.2f + 3 * static_cast<float>(ring), 36)
                       .Paint(ring % 2 ? stone : Lerp(stone, kRose, 0.25f)),
                   Vec3{0, kGround + 0.02f, 0});
    for (int i = 0; i < 60; ++i) {
        const float x = scatter.Next(-24, 24), z = scatter.Next(-3, 17), size = scatter.Next(0.8f, 1.5f);
        if (std::abs(x) < 6.2f) continue;
        plants.Add(shapes::Cylinder(0.16f, 1.4f, 6).Paint(Color::Hex(0x4a3558)), Vec3{x, kGround + 0.7f, z},
                   kZero, Vec3(size));
        plants.Add(shapes::Sphere(1.15f, 8, 6).Paint(Color::Hex(0x5c4fb0)), Vec3{x, kGround + 2.3f * size, z},
                   kZero, Vec3(size));
        plants.Add(shapes::Sphere(0.8f, 8, 6).Paint(Color::Hex(0x8a62c8)),
                   Vec3{x + 0.4f, kGround + 3.0f * size, z - 0.3f}, kZero, Vec3(size));
    }
    AddStill(city, "ground", ground, SurfacePaint());
    AddStill(city, "trees", plants, SurfacePaint());

    Mesh posts, lamps, halos;
    for (const float x : {-13.5f, -5.6f, 5.6f, 13.5f})
        for (const float z : {-5.5f, 6.0f}) {
            posts.Add(shapes::Cylinder(0.08f, 3.4f, 6).Paint(kNightSky), Vec3{x, kGround + 1.7f, z});
            lamps.Add(shapes::Sphere(0.32f, 8, 6).Paint(Color::Hex(0xfff0c0)), Vec3{x, kGround + 3.5f, z});
            AddQuad(halos, {x, kGround + 3.5f, z - 0.4f}, Vec2(4.5f), Color::Hex(0xffc98a, 0.55f));
        }
    AddStill(city, "posts", posts, SurfacePaint());
    AddStill(city, "lamps", lamps, GlowingPaint());
    AddStill(city, "halos", halos, Seen(GlowTexture(), "additive"));
}

// --- clouds that the tower rises through

void AddCloudBanks(SceneObject& sky) {
    Scatter scatter(23);
    for (int i = 0; i < 16; ++i) {
        const auto height = 7 + 6.5f * static_cast<float>(i);
        const float side = i % 2 ? 1.0f : -1.0f;
        const Color light = Lerp(Color::Hex(0xffc9d8), Color::Hex(0x8f8af0), Clamp01(height / 55));
        SceneObject& bank = AddPuffs(sky, {scatter.Next(12, 20), 2.2f, scatter.Next(5, 8), 9, i + 40},
                                     light.WithAlpha(0.55f), Lerp(light, kViolet, 0.5f).WithAlpha(0.4f));
        bank.SetLocalPosition({side * scatter.Next(9, 24), height, scatter.Next(14, 32)});
        tween::MoveLocalBy(bank, {-side * scatter.Next(3, 7), 0, 0}, scatter.Next(16, 30))
            .SetEase(Ease::InOutSine)
            .SetLoops(kEndless, Loop::BackAndForth);
    }
}

// A distant storm: now and then a lightning bolt appears somewhere in the camera's view.
class FarStorm final : public Component {
public:
    std::vector<Ref<SceneObject>> bolts;

    void OnStarted() override { StartRoutine(Rage()); }

private:
    Routine Rage() {
        constexpr float kSides = 15;  // metres to either side of the camera
        for (;;) {
            co_await Seconds(dice_.Next(2.5f, 7));
            const Camera* eye = Camera::Main();
            if (!eye) continue;
            SceneObject& bolt =
                *bolts[static_cast<size_t>(dice_.Next(0, static_cast<float>(bolts.size()) - 0.01f))];
            const Vec3 seen = eye->Object().Position();
            const float side = dice_.Next(-1, 1) > 0 ? kSides : -kSides;
            bolt.SetPosition({seen.x + side + dice_.Next(-3, 3), seen.y + dice_.Next(6, 16), 40});
            for (const float shine : {0.07f, 0.05f, 0.16f}) {
                bolt.SetActive(true);
                co_await Seconds(shine);
                bolt.SetActive(false);
                co_await Seconds(0.05f);
            }
        }
    }

    Scatter dice_{77};
};

void AddStorm(SceneObject& storm) {
    std::vector<Ref<SceneObject>> bolts;
    for (const uint32_t seed : {3u, 8u, 15u}) {
        Scatter scatter(seed);
        Mesh bolt, glow;
        Vec3 from{0, 9, 0};
        for (int i = 0; i < 8; ++i) {
            const Vec3 to = from + Vec3{scatter.Next(-1.9f, 1.9f), -2.2f, 0};
            const float half = 0.2f - 0.018f * static_cast<float>(i);
            bolt.AddQuad(from - kRight * half, from + kRight * half, to + kRight * half, to - kRight * half);
            bolt.AddQuad(to - kRight * half, to + kRight * half, from + kRight * half, from - kRight * half);
            from = to;
        }
        AddQuad(glow, {0, 2, 0.2f}, Vec2(26), Color::Hex(0xbfd8ff, 0.5f));
        SceneObject& object = storm.AddChild("bolt");
        AddStill(object, "line", bolt.Paint(Color::Hex(0xf2f8ff)), GlowingPaint());
        AddStill(object, "glow", glow, Seen(GlowTexture(), "additive"));
        object.SetActive(false);
        bolts.push_back(&object);
    }
    storm.AddComponent<FarStorm>([&](FarStorm& far) { far.bolts = std::move(bolts); });
}

}  // namespace

SceneObject& AddPuffs(SceneObject& parent, const Puffs& puffs, Color light, Color shade) {
    Scatter scatter(static_cast<uint32_t>(puffs.seed));
    Mesh bank;
    for (int i = 0; i < puffs.count; ++i) {
        const float part = (static_cast<float>(i) + 0.5f) / static_cast<float>(puffs.count) * 2 - 1;
        const float low = std::abs(part), size = puffs.size * scatter.Next(0.75f, 1.15f) * (1 - 0.35f * low);
        const Vec3 place{part * puffs.width / 2, scatter.Next(-0.5f, 0.5f) * puffs.height * (1 - 0.5f * low),
                         -0.02f * static_cast<float>(i)};
        AddQuad(bank, place, Vec2(size), Lerp(shade, light, Clamp01(0.5f + place.y / puffs.height)));
    }
    return AddStill(parent, "clouds", bank, PuffPaint()).Object();
}

void AddScenery(Scene& scene) {
    SceneObject& sky = scene.Create("Sky");
    sky.AddComponent<Horizon>();
    AddStill(sky, "colours", SkyBands(), GlowingPaint());
    AddStars(sky);
    AddMoon(sky);

    SceneObject& city = scene.Create("City");
    AddSkyline(city, 0, 46, 6, 20, Lerp(kRose, kViolet, 0.55f));
    AddSkyline(city, 1, 34, 1, 12, Lerp(kRose, kViolet, 0.8f));
    AddSkyline(city, 2, 22, -4, 5, Color::Hex(0x4a3a9a));
    AddSquare(city);
    AddCloudBanks(scene.Create("Clouds"));
    AddStorm(scene.Create("Storm"));
}

}  // namespace game::tower
