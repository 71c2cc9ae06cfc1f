#pragma once
#include <chrono>
#include <functional>
#include <optional>
#include <vector>

#include "game/base/singletons.h"
#include "game/core/boot/quality_setup.h"

namespace engine {
class Scene;
}

namespace game {

inline constexpr const char* kBenchmarkScene = "Benchmark";

// Draws a full scene as fast as the device can, to find the quality level that suits it.
class BenchmarkScene : public SingletonMono<BenchmarkScene> {
public:
    // Calls back with the result after two seconds; with none when no frame was drawn, as in a run without a
    // window.
    using OnComplete = std::function<void(std::optional<BenchmarkResult>)>;
    void RunBenchmark(OnComplete onComplete);

    static std::optional<BenchmarkResult> Judge(std::vector<float> samples);

    void OnApplicationPause(bool paused) override;
    void OnDestroyed() override;

private:
    using Clock = std::chrono::steady_clock;
    Routine Measure(OnComplete onComplete);
    void CountPicture();

    std::vector<float> samples_;  // frames a second, a value for each drawn frame
    std::optional<Clock::time_point> lastPicture_;
    bool paused_ = false;  // the player is in another window, and frames are drawn less often
    int layer_ = 0;
};

void BuildBenchmarkScene(Scene& scene);

}  // namespace game
