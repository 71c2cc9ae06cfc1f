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

// Lets the device draw a full scene as fast as it can, to learn how good its pictures may be.
class BenchmarkScene : public SingletonMono<BenchmarkScene> {
public:
    // Tells the result after two seconds; none when nobody looked, as in a run without a window.
    using OnComplete = std::function<void(std::optional<BenchmarkResult>)>;
    void RunBenchmark(OnComplete onComplete);

    static std::optional<BenchmarkResult> Judge(std::vector<float> samples);

    void OnApplicationPause(bool paused) override;
    void OnDestroyed() override;

private:
    using Clock = std::chrono::steady_clock;
    Routine Measure(OnComplete onComplete);
    void CountPicture();

    std::vector<float> samples_;  // pictures a second, one for each
    std::optional<Clock::time_point> lastPicture_;
    bool paused_ = false;  // the player is elsewhere, and pictures come seldom
    int layer_ = 0;
};

void BuildBenchmarkScene(Scene& scene);

}  // namespace game
