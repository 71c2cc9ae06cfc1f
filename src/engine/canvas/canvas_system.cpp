#include "engine/canvas/canvas_system.h"

#include <algorithm>

#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/canvas_renderer.h"
#include "engine/canvas/graphic.h"
#include "engine/canvas/icons.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/rect_parts.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/render/drawing/camera_view.h"
#include "engine/render/render_system.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

constexpr float kOverlayDepth = 1000;  // above every camera

SceneObject* Hit(SceneObject& object, Vec2 point) {
    if (!object.ActiveSelf()) return nullptr;
    RectTransform* rect = object.Rectangle();
    if (rect) {
        const CanvasGroup* group = RectParts::GroupOn(*rect);
        if (group && group->Enabled() && !group->blocksTouches) return nullptr;
        const Mask* mask = RectParts::MaskOn(*rect);
        if (mask && mask->Enabled() && rect->Contains(point) == mask->inverse) return nullptr;
    }
    // What is drawn last lies on top.
    const std::vector<SceneObject*>& children = object.Children();
    for (size_t i = children.size(); i-- > 0;)
        if (SceneObject* hit = Hit(*children[i], point)) return hit;
    const Graphic* graphic = rect ? RectParts::GraphicOn(*rect) : nullptr;
    return graphic && graphic->Enabled() && graphic->raycastTarget && rect->Contains(point) ? &object
                                                                                            : nullptr;
}

}  // namespace

CanvasSystem::CanvasSystem(World& world) : world_(world), touches_(*this) {
    // Creates the input system first, so that it takes a tick's input before the callback below runs.
    Input::Touches();
    world.At(Phase::Input, [this] {
        Refresh();
        touches_.Dispatch();
    });
    world.At(Phase::Canvas, [this] { Refresh(); });
    layers_.push_back(std::make_unique<Layer>());
    Layer& overlays = *layers_.front();
    overlays.number = world.System<RenderSystem>().AddLayer(kOverlayDepth, [&overlays] {
        Draw(overlays);
        Icons::DrawNextPrepared();
    });
}

CanvasSystem::~CanvasSystem() {
    for (const auto& layer : layers_) world_.System<RenderSystem>().RemoveLayer(layer->number);
}

void CanvasSystem::Add(Canvas& canvas) {
    if (canvas.kind == Canvas::Kind::Overlay) {
        std::vector<Canvas*>& overlays = layers_.front()->canvases;
        const auto above = std::ranges::upper_bound(overlays, canvas.order, {}, &Canvas::order);
        overlays.insert(above, &canvas);
        return;
    }
    auto layer = std::make_unique<Layer>();
    layer->canvases = {&canvas};
    const Camera* camera = canvas.SeenBy();
    const float above = 0.5f + static_cast<float>(canvas.order) * 0.001f;
    layer->number = world_.System<RenderSystem>().AddLayer((camera ? camera->depth : 0) + above,
                                                           [&layer = *layer] { Draw(layer); });
    // The overlays stay in front; behind them, canvases of a higher order are touched first.
    const auto below = std::find_if(layers_.begin() + 1, layers_.end(), [&](const auto& other) {
        return other->canvases.front()->order <= canvas.order;
    });
    layers_.insert(below, std::move(layer));
}

void CanvasSystem::Remove(Canvas& canvas) {
    for (size_t i = 0; i < layers_.size(); ++i) {
        if (std::erase(layers_[i]->canvases, &canvas) == 0 || i == 0) continue;
        world_.System<RenderSystem>().RemoveLayer(layers_[i]->number);
        layers_.erase(layers_.begin() + static_cast<std::ptrdiff_t>(i));
        return;
    }
}

void CanvasSystem::Refresh() {
    for (const auto& layer : layers_)
        for (Canvas* canvas : layer->canvases) canvas->Refresh();
    std::vector<Canvas*>& overlays = layers_.front()->canvases;
    if (!std::ranges::is_sorted(overlays, {}, &Canvas::order))
        std::ranges::stable_sort(overlays, {}, &Canvas::order);
}

SceneObject* CanvasSystem::Hit(Vec2 screenPoint) const {
    for (const auto& layer : layers_)
        for (size_t i = layer->canvases.size(); i-- > 0;)
            if (SceneObject* hit = engine::Hit(layer->canvases[i]->Object(), screenPoint)) return hit;
    return nullptr;
}

void CanvasSystem::Draw(Layer& layer) {
    if (layer.canvases.empty()) return;
    if (!layer.renderer) layer.renderer = std::make_unique<CanvasRenderer>();
    const Canvas& canvas = *layer.canvases.front();
    if (canvas.kind != Canvas::Kind::Overlay) {
        const Camera* camera = canvas.SeenBy();
        if (!camera) return;
        // A canvas in the world stays where it is while the camera moves past it; a canvas in front of the
        // camera moves along with it.
        const bool stands = canvas.kind == Canvas::Kind::World;
        const Mat4 place = stands ? camera->DrawnPlace() : camera->Object().LocalToWorld();
        layer.renderer->Draw(layer.canvases, CameraView(*camera, place, false).viewProjection);
        return;
    }
    // Maps pixels of the screen to clip space; depth does not count.
    const Vec2 size = Input::ScreenSize();
    Mat4 projection(1);
    projection[0].x = 2 / size.x;
    projection[1].y = 2 / size.y;
    projection[2].z = 0;
    projection[3] = {-1, -1, 0, 1};
    layer.renderer->Draw(layer.canvases, projection);
}

int CanvasSystem::DrawCalls() const {
    int calls = 0;
    for (const auto& layer : layers_) calls += layer->renderer ? layer->renderer->DrawCalls() : 0;
    return calls;
}

int CanvasSystem::PaintedAgain() const {
    int graphics = 0;
    for (const auto& layer : layers_) graphics += layer->renderer ? layer->renderer->PaintedAgain() : 0;
    return graphics;
}

}  // namespace engine
