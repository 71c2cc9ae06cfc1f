#include "engine/render/render_system.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <limits>

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/render/directional_light.h"
#include "engine/render/drawing/camera_drawer.h"
#include "engine/render/drawing/frame_target.h"
#include "engine/render/drawing/static_batch.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/render_texture.h"
#include "engine/scene/world.h"

namespace engine {

namespace {
// Whether the processor draws, instead of a graphics card.
bool IsDrawnBySoftware() {
    static const bool software = [] {
        const char* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
        const std::string_view renderer = name ? name : "";
        return renderer.find("llvmpipe") != renderer.npos || renderer.find("softpipe") != renderer.npos;
    }();
    return software;
}

// Samples per pixel, for smooth edges. None when the processor draws: they would take nearly half of its time
// for a frame.
int Samples() {
    constexpr int kByQuality[] = {0, 2, 4};
    return IsDrawnBySoftware() ? 0 : kByQuality[GraphicsSettings::QualityLevel()];
}
}  // namespace

RenderSystem::RenderSystem(World& world)
    : world_(world),
      screenTarget_(std::make_unique<FrameTarget>()),
      textureTarget_(std::make_unique<FrameTarget>()) {
    world.At(Phase::Input, [this] { RememberPlaces(); });
    world.EventSceneLoaded.Add(nullptr, [this](Scene&) { BatchStaticObjects(); });
}

RenderSystem::~RenderSystem() = default;

int RenderSystem::AddLayer(float depth, Layer draw) {
    layers_.push_back({++lastLayer_, depth, std::move(draw)});
    std::ranges::stable_sort(layers_, {}, &DrawnLayer::depth);
    return lastLayer_;
}

void RenderSystem::RemoveLayer(int number) {
    std::erase_if(layers_, [=](const DrawnLayer& layer) { return layer.number == number; });
}

const std::vector<Camera*>& RenderSystem::CamerasInOrder() {
    const auto depth = [](const Camera* camera) { return camera->depth; };
    if (!std::ranges::is_sorted(cameras_, {}, depth)) std::ranges::stable_sort(cameras_, {}, depth);
    return cameras_;
}

// Only frames between two ticks need these places, so nothing is kept while no such frame is drawn.
void RenderSystem::RememberPlaces() {
    constexpr int64_t kLongestPause = 30;  // ticks since the last such frame
    if (Time::Tick() - lastBetween_ > kLongestPause) return;
    for (Renderer* renderer : renderers_) renderer->RememberPlaces();
    for (Camera* camera : cameras_) camera->place_.Remember(camera->Object());
}

void RenderSystem::JoinStaticMeshes() {
    if (batchedIn_ == Gpu::Generation()) return;
    batchedIn_ = Gpu::Generation();
    std::vector<MeshRenderer*> still;
    // Before a first scene is loaded, the persistent objects are left out.
    for (MeshRenderer* renderer : world_.Scenes().empty() ? world_.ActiveScene().FindAll<MeshRenderer>(true)
                                                          : world_.FindAll<MeshRenderer>(true))
        if (renderer->Object().IsStatic()) still.push_back(renderer);
    StaticBatch::Join(still);
}

void RenderSystem::DrawCamera(Camera& camera, FrameTarget& target) {
    const CameraDrawer::Scene scene{renderers_, DirectionalLight::Current(), settings, world_.DrawPart()};
    drawer_->Draw(camera, camera.DrawnPlace(), scene, target);
}

void RenderSystem::DrawOnce(Camera& camera) {
    if (!Gpu::Ready() || !camera.targetTexture) return;
    if (!drawer_) drawer_ = std::make_unique<CameraDrawer>();
    JoinStaticMeshes();
    RenderTexture& texture = *camera.targetTexture;
    textureTarget_->Begin(texture.Width(), texture.Height(), Samples());
    DrawCamera(camera, *textureTarget_);
    texture.BindAsTarget();
    textureTarget_->Show();
}

void RenderSystem::Draw() {
    if (!Gpu::Ready()) return;
    if (!drawer_) drawer_ = std::make_unique<CameraDrawer>();
    if (world_.DrawPart() < 1) lastBetween_ = Time::Tick();
    JoinStaticMeshes();
    drawer_->drawCalls = drawer_->triangles = drawer_->meshes = 0;

    const std::vector<Camera*> cameras = CamerasInOrder();
    for (Camera* camera : cameras)
        if (camera->targetTexture) DrawOnce(*camera);

    const Vec2 size = Input::ScreenSize();
    const int width = std::max(static_cast<int>(size.x), 1), height = std::max(static_cast<int>(size.y), 1);
    screenTarget_->Begin(width, height, Samples());
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    auto layer = layers_.begin();
    const auto drawLayersBelow = [&](float depth) {
        for (; layer != layers_.end() && layer->depth < depth; ++layer) {
            screenTarget_->Bind();
            glDisable(GL_DEPTH_TEST);
            glDisable(GL_CULL_FACE);
            glDisable(GL_STENCIL_TEST);
            glEnable(GL_BLEND);
            glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
            Guarded(layer->draw, [] { return "while drawing a layer"; });
        }
    };
    for (Camera* camera : cameras) {
        if (camera->targetTexture) continue;
        drawLayersBelow(camera->depth);
        DrawCamera(*camera, *screenTarget_);
    }
    drawLayersBelow(std::numeric_limits<float>::infinity());
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    screenTarget_->Show();
    statistics_ = {drawer_->drawCalls, drawer_->triangles, drawer_->meshes};
}

}  // namespace engine
