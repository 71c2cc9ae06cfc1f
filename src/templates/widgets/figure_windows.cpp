#include "templates/widgets/figure_windows.h"

#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/physics/layers.h"
#include "engine/render/camera.h"
#include "engine/render/render_texture.h"
#include "engine/scene/scene.h"
#include "game/widgets/figure_window.h"

namespace game {
namespace {
constexpr float kApart = 100;  // metres between two stages; further than a stage's camera sees
constexpr Vec3 kFirst{-3000, 0, -3000};
constexpr float kSharpness = 1.25f;  // pixels to a canvas unit, so that edges are smooth

Vec3 NextPlace(const Scene& scene) {
    return kFirst - kRight * (kApart * static_cast<float>(scene.FindAll<UIFigureWindow>(true).size()));
}
}  // namespace

UIFigureWindow& AddFigureWindow(RectTransform& place, const FigureView& view) {
    Scene& scene = *place.Object().Scene();
    SceneObject& stage = scene.Create("Stage of " + place.Object().Name());
    stage.SetPosition(NextPlace(scene));

    const Vec2 pixels = place.Size() * kSharpness;
    const auto texture =
        std::make_shared<RenderTexture>(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    SceneObject& eye = stage.AddChild("Eye");
    eye.SetLocalPosition(view.eye);
    eye.LookAt(stage.Position() + view.target);
    Camera& camera = eye.AddComponent<Camera>([&](Camera& part) {
        part.targetTexture = texture;
        part.layerMask = MaskOf(layers::kInterface);
        part.fieldOfView = view.fieldOfView;
        part.farPlane = kApart / 2;
        part.clearColor = view.behind;
        part.fog = part.shadows = false;
    });
    Image& picture = place.Object().AddComponent<Image>([&](Image& image) {
        image.sprite = Sprite::Whole(texture);
        image.raycastTarget = false;
    });
    return place.Object().AddComponent<UIFigureWindow>([&](UIFigureWindow& window) {
        window.picture = &picture;
        window.camera = &camera;
        window.stage = &stage;
    });
}

}  // namespace game
