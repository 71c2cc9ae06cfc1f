#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/render/texture.h"
#include "engine/scene/scene_object.h"
#include "game/core/play/flat_heights.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/devices/alert_camera.h"
#include "templates/level_content/devices/devices.h"
#include "templates/level_content/props/prop_model.h"

// A camera on a pole, with its circle of sight on the floor: amber while it looks around, red when it has
// found somebody.
namespace game {
namespace {
constexpr float kPoleHeight = 2.2f;  // metres
constexpr int kPixels = 256;

// The opacity of the circle of sight at a point. The circle's radius is almost 1.
float OpacityAt(Vec2 point) {
    const float radius = glm::length(point) * 1.04f, inside = 1 - radius;
    if (inside <= 0) return 0;
    const float edge = Clamp01(inside * 60) * Clamp01((0.06f - inside) * 60);
    const bool onCross = std::min(std::abs(point.x), std::abs(point.y)) < 0.012f && radius > 0.72f;
    const float fill = 0.26f + 0.24f * radius * radius;
    return std::max({edge, onCross ? 0.5f : 0, fill});
}

// The circle's radius is AlertCamera::kReferenceRadius metres; the picture is a little larger.
std::shared_ptr<Sprite> CircleOfSight() {
    static const std::shared_ptr<Sprite> sprite = [] {
        Picture picture(kPixels, kPixels);
        for (int y = 0; y < kPixels; ++y)
            for (int x = 0; x < kPixels; ++x) {
                const float alpha = OpacityAt((Vec2(x, y) + 0.5f) / (kPixels / 2.0f) - 1.0f);
                uint8_t* pixel = picture.At(x, y);
                pixel[0] = 255;
                pixel[1] = 176;
                pixel[2] = 24;
                pixel[3] = static_cast<uint8_t>(alpha * 255);
            }
        auto whole = std::make_shared<Sprite>(*Sprite::Whole(std::make_shared<Texture>(std::move(picture))));
        whole->pixelsPerUnit = kPixels / (2.08f * AlertCamera::kReferenceRadius);
        return whole;
    }();
    return sprite;
}

PropModel Pole() {
    return PropModel()
        .Tube(Color::Hex(0x353c52), 0.16f, 0.06f, kZero)
        .Tube(Color::Hex(0xa9b4c6), 0.045f, kPoleHeight, kZero);
}
PropModel Head() {
    constexpr Color kWhitePaint = Color::Hex(0xf4f7fc), kDark = Color::Hex(0x2f3858);
    PropModel head;
    head.Box(kWhitePaint, {0.34f, 0.3f, 0.62f}, {0, -0.15f, 0.06f});
    head.Box(kDark, {0.26f, 0.22f, 0.08f}, {0, -0.11f, 0.39f});
    return head.Box(Color::Hex(0xff9838), {0.36f, 0.06f, 0.3f}, {0, 0.13f, -0.05f});
}

void BuildCamera(SceneObject& object, const ThingSettings& settings) {
    const std::vector<Vec3> way = settings.Points("way");
    AddPart(object, "pole", Pole());
    SceneObject& head = AddPart(object, "head", Head(), {0, kPoleHeight, 0});
    static const auto lit = LightPaint(Color::Hex(0xff3b3b)), dark = LightPaint(Color::Hex(0x5b2430));
    MeshRenderer& lamp = AddLight(head, "lamp", shapes::Sphere(0.09f, 10, 6), lit, {0, 0.2f, 0.12f});

    SceneObject& points = object.AddChild("way");
    for (const Vec3& point : way) points.AddChild("point").SetPosition(point);
    SceneObject& circle = object.AddChild("circle of sight");
    const Vec3 start = way.empty() ? object.Position() + object.Forward() * 3.0f : way.front();
    circle.SetPosition({start.x, flat::kLight, start.z});
    circle.SetRotation(FromEuler({90, 0, 0}));
    SpriteRenderer& sprite = circle.AddComponent<SpriteRenderer>([](SpriteRenderer& look) {
        look.sprite = CircleOfSight();
        look.order = -2;
    });
    object.AddComponent<AlertCamera>([&](AlertCamera& camera) {
        camera.movePattern = way.size() < 2                   ? AlertCamera::MovePattern::Arc
                             : settings.Flag("cycled", false) ? AlertCamera::MovePattern::PointsCycled
                                                              : AlertCamera::MovePattern::Points;
        camera.R = settings.Number("radius", 1);
        camera.moveSpeed = settings.Number("speed", 1.6f);
        camera.arcAngle = settings.Number("swing", 60);
        camera.arcPeriod = 3;
        camera.alertRadius = 9;
        camera.alertDelay = 0.8f;
        camera.cameraObject = &head;
        camera.pointsParent = &points;
        camera.visionCircle = &sprite;
        camera.cameraMesh = &lamp;
        camera.emptyMat = dark;
        camera.glow = &lamp.Object();
    });
}
}  // namespace

void AddCameras(ThingCatalogue& catalogue) { catalogue.Add("camera", BuildCamera); }

}  // namespace game
