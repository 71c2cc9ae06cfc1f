#include "game/core/boot/benchmark_scene.h"

#include <numeric>

#include "engine/render/camera.h"
#include "engine/render/directional_light.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/render/render_system.h"
#include "engine/scene/world.h"
#include "game/base/log.h"

namespace game {
namespace {
constexpr float kBenchmarkTime = 2;                // seconds
constexpr float kHighFrom = 45, kMediumFrom = 30;  // frames a second
constexpr int kNoCap = 999;
constexpr int kBlocksAcross = 24;  // about as much as a large level shows
}  // namespace

void BenchmarkScene::RunBenchmark(OnComplete onComplete) {
    GraphicsSettings::SetFrameRateCap(kNoCap);
    GraphicsSettings::SetVerticalSync(false);
    StartRoutine(Measure(std::move(onComplete)));
}

Routine BenchmarkScene::Measure(OnComplete onComplete) {
    samples_.clear();
    layer_ = World::Current().System<RenderSystem>().AddLayer(0, [this] { CountPicture(); });
    co_await Seconds(kBenchmarkTime);
    World::Current().System<RenderSystem>().RemoveLayer(std::exchange(layer_, 0));
    GraphicsSettings::SetVerticalSync(true);
    if (onComplete) onComplete(Judge(samples_));
}

void BenchmarkScene::OnDestroyed() {
    if (layer_) World::Current().System<RenderSystem>().RemoveLayer(layer_);
}

void BenchmarkScene::OnApplicationPause(bool paused) {
    paused_ = paused;
    lastPicture_.reset();
}

void BenchmarkScene::CountPicture() {
    if (paused_) return;
    const Clock::time_point now = Clock::now();
    if (lastPicture_) {
        const float seconds = std::chrono::duration<float>(now - *lastPicture_).count();
        samples_.push_back(1 / seconds);
    }
    lastPicture_ = now;
}

std::optional<BenchmarkResult> BenchmarkScene::Judge(std::vector<float> samples) {
    std::erase_if(samples, [](float rate) { return std::isinf(rate); });  // two frames at the same clock time
    if (samples.empty()) return std::nullopt;
    const float average =
        std::accumulate(samples.begin(), samples.end(), 0.0f) / static_cast<float>(samples.size());
    DLog::Log("Benchmark average : " + std::to_string(average));
    if (average >= kHighFrom) return BenchmarkResult::High;
    return average >= kMediumFrom ? BenchmarkResult::Medium : BenchmarkResult::Low;
}

void BuildBenchmarkScene(Scene& scene) {
    scene.Create("Benchmark").AddComponent<BenchmarkScene>();

    SceneObject& sun = scene.Create("Sun");
    sun.SetRotation(FromEuler({50, 30, 0}));
    sun.AddComponent<DirectionalLight>();

    SceneObject& eye = scene.Create("Camera");
    eye.SetPosition({0, 18, -14});
    eye.LookAt(kZero);
    eye.AddComponent<Camera>();

    const auto block = std::make_shared<Mesh>(shapes::BeveledBox({0.7f, 1, 0.7f}, 0.05f));
    const auto material = std::make_shared<Material>("surface", Color::Hex(0xc8b8a0));
    for (int x = 0; x < kBlocksAcross; ++x) {
        for (int z = 0; z < kBlocksAcross; ++z) {
            SceneObject& object = scene.Create("Block");
            object.SetStatic(true);
            object.SetPosition(
                {static_cast<float>(x - kBlocksAcross / 2), 0, static_cast<float>(z - kBlocksAcross / 2)});
            object.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) { renderer.Set(block, material); });
        }
    }
}

}  // namespace game
