#include "templates/level_content/minigames/overlay_parts.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/icons.h"
#include "engine/canvas/image.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/effects/world_text.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene.h"
#include "game/level_content/minigames/mini_game_overlay.h"
#include "game/level_content/minigames/shade_and_blur.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/core/models.h"

namespace game::overlay {
namespace {
constexpr float kCameraDistance = 1500;
// The boards stand this far below the middle of the screen, clear of the HUD's goal counter.
constexpr float kBelowMiddle = 180;
constexpr float kOverLevel = 1;  // drawing order of the puzzle's camera: after the level's
constexpr int kBackdropOrder = 100;

// Keeps the whole board in view, whatever the shape of the screen.
class FitsView final : public Component {
public:
    Ref<Camera> view;
    void OnCreated() override { OnFrame(); }
    void OnFrame() override {
        view->orthographicSize = std::max(kViewHeight, kViewWidth / std::max(view->Aspect(), 0.01f)) / 2;
    }
};

Camera& AddView(SceneObject& object, Vec3 place) {
    SceneObject& eye = object.AddChild("view");
    eye.SetPose({place + kUp * kBelowMiddle - kForward * kCameraDistance, kNoRotation});
    Camera& camera = eye.AddComponent<Camera>([](Camera& view) {
        view.orthographic = true;
        view.nearPlane = 10;
        view.farPlane = 2 * kCameraDistance;
        view.depth = kOverLevel;
        view.clear = Camera::Clear::Depth;
        view.fog = view.shadows = false;
    });
    eye.AddComponent<FitsView>([&](FitsView& fits) { fits.view = &camera; });
    return camera;
}

Image& AddCover(SceneObject& canvas, const char* name, Color color) {
    RectTransform& cover = AddRect(canvas, name).Stretch();
    return cover.Object().AddComponent<Image>([=](Image& image) {
        image.color = color;
        image.raycastTarget = false;
    });
}

void AddBackdrop(SceneObject& object) {
    if (object.Scene() && !object.Scene()->FindAll<UIShadeAndBlur>(true).empty()) return;
    SceneObject& canvas = object.AddChild("backdrop");
    canvas.AddComponent<Canvas>([](Canvas& surface) {
        surface.kind = Canvas::Kind::Camera;
        surface.order = kBackdropOrder;
    });
    Image& blur = AddCover(canvas, "blur", kWhite);
    Image& shade = AddCover(canvas, "shade", Color::Hex(0x11183c).WithAlpha(0.55f));
    Camera& lens = object.AddChild("lens").AddComponent<Camera>([](Camera& view) { view.SetEnabled(false); });
    canvas.AddComponent<UIShadeAndBlur>([&](UIShadeAndBlur& backdrop) {
        backdrop.blurImage = &blur;
        backdrop.shadeImage = &shade;
        backdrop.lens = &lens;
    });
}

ParticleSystem& AddWinEffect(SceneObject& parent) {
    SceneObject& object = parent.AddChild("win effect");
    object.SetLocalPosition({0, 0, -300});
    return object.AddComponent<ParticleSystem>([](ParticleSystem& stars) {
        stars.playsWhenEnabled = false;
        stars.duration = 0.1f;
        stars.bursts = {{0, 40}};
        stars.shape = ParticleSystem::Shape::Sphere;
        stars.radius = 150;
        stars.startSpeed = {500, 1400};
        stars.drag = 3;
        stars.startSize = {40, 110};
        stars.startLifetime = {0.4f, 0.8f};
        stars.startColor = {Color::Hex(0xffd23f), Color::Hex(0x9bef5a)};
        stars.spin = {-200, 200};
        stars.colorOverLife = FadesAfter(0.5f);
        stars.SetSharedMaterial(StarPaint());
    });
}
}  // namespace

Vec3 PlaceOf(int n) { return {8192 + 4096 * static_cast<float>(n), 0, 8192}; }

void Frame::GiveTo(MiniGameOverlay& overlay) const {
    overlay.camera = camera;
    overlay.allVisual = allVisual;
    overlay.closeButton = closeButton;
    overlay.winEffect = winEffect;
}

Frame AddFrame(SceneObject& object, int place, Vec2 closeButton) {
    // The camera belongs to the parent, since the overlay's object moves down when it closes.
    Camera& camera = AddView(*object.Parent(), PlaceOf(place));
    AddBackdrop(*object.Parent());
    object.SetPose({PlaceOf(place), kNoRotation});
    SceneObject& all = object.AddChild("all");
    SceneObject& close =
        AddSlab(all, "close", Color::Hex(0xf5405e), {130, 130, 50}, Vec3(closeButton, -60), 40).Object();
    AddIcon(close, "cross", 84, {0, 0, -40});
    return {&camera, &all, &AddTouchBox(close, {170, 170, 60}), &AddWinEffect(all)};
}

MeshRenderer& AddShape(SceneObject& parent, const char* name, std::shared_ptr<Mesh> mesh,
                       std::shared_ptr<Material> paint, Vec3 at) {
    SceneObject& object = parent.AddChild(name);
    object.SetLocalPosition(at);
    return object.AddComponent<MeshRenderer>(
        [&](MeshRenderer& look) { look.Set(std::move(mesh), std::move(paint)); });
}

MeshRenderer& AddSlab(SceneObject& parent, const char* name, Color color, Vec3 size, Vec3 at, float radius) {
    const float softest = std::min({size.x, size.y, size.z}) / 2;
    return AddShape(parent, name, shapes::RoundedBox(size, std::min(radius, softest)).Paint(color).Share(),
                    SurfacePaint(), at);
}

SpriteRenderer& AddIcon(SceneObject& parent, const char* icon, float size, Vec3 at, Color color) {
    SceneObject& object = parent.AddChild(icon);
    object.SetLocalPosition(at);
    return object.AddComponent<SpriteRenderer>([=](SpriteRenderer& look) {
        auto sprite = std::make_shared<Sprite>(*Icons::Get(icon, 256));
        sprite->pixelsPerUnit = sprite->area.width / size;
        look.sprite = std::move(sprite);
        look.color = color;
        look.order = 20;
    });
}

WorldText& AddWords(SceneObject& parent, std::string text, float size, Vec3 at, Color color) {
    SceneObject& object = parent.AddChild("words");
    object.SetLocalPosition(at);
    return object.AddComponent<WorldText>([&](WorldText& words) {
        words.text = std::move(text);
        words.size = size;
        words.color = color;
        words.outlineColor = kClear;
    });
}

BoxCollider& AddTouchBox(SceneObject& object, Vec3 size) {
    object.SetLayer(layers::kInterface);
    return object.AddComponent<BoxCollider>([=](BoxCollider& box) { box.SetSize(size); });
}

}  // namespace game::overlay
