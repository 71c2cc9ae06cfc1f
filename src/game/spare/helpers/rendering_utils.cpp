#include "game/spare/helpers/rendering_utils.h"

#include <map>

#include "engine/render/camera.h"
#include "engine/render/render_texture.h"
#include "engine/render/renderer.h"
#include "engine/scene/world.h"
#include "game/base/game.h"

namespace game {
namespace {
constexpr int kPictureLayer = 31;  // the object's layer while it is rendered
constexpr float kMargin = 2;       // how many times as high as the object the picture is
}  // namespace

Bounds RenderingUtils::GetBounds(const SceneObject& object) {
    Bounds all;
    bool first = true;
    for (const Renderer* renderer : object.GetComponentsInChildren<Renderer>()) {
        if (!renderer->Enabled()) continue;
        const Bounds own = renderer->WorldBounds();
        if (std::exchange(first, false)) all = own;
        all.Include(own.min);
        all.Include(own.max);
    }
    return all;
}

void RenderingUtils::PlaceCameraToFitObject(Camera& camera, const Bounds& bounds, float distance) {
    const Vec3 size = bounds.Size();
    const float largest = std::max({size.x, size.y, size.z});
    float back = 2 * largest;
    if (camera.orthographic) {
        camera.orthographicSize = largest;
    } else {
        back = largest / 2 + largest * distance / (2 * std::tan(Radians(camera.fieldOfView / 2)));
    }
    camera.Object().SetPosition(bounds.Center() - camera.Object().Forward() * back);
}

std::shared_ptr<RenderTexture> RenderingUtils::RenderObjectToTexture(SceneObject& object, Vec2 pixels,
                                                                     const RenderingSettings& settings) {
    const auto picture =
        std::make_shared<RenderTexture>(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    SceneObject& place = World::Current().ActiveScene().Create("Render camera");
    place.SetRotation(FromEuler(settings.cameraAngle));
    Camera& camera = place.AddComponent<Camera>([&](Camera& made) {
        made.orthographic = settings.orthographic;
        made.fieldOfView = settings.fov;
        made.clearColor = kClear;
        made.layerMask = 1u << kPictureLayer;
        made.targetTexture = picture;
        made.fog = made.shadows = false;
        made.SetEnabled(false);  // renders only when Render() is called
    });
    std::map<SceneObject*, int> layers;
    object.Visit([&](SceneObject& part) {
        layers[&part] = part.Layer();
        part.SetLayer(kPictureLayer);
        return true;
    });
    PlaceCameraToFitObject(camera, GetBounds(object), kMargin);
    camera.Render();
    for (const auto& [part, layer] : layers) part->SetLayer(layer);
    Destroy(place);
    return picture;
}

}  // namespace game
