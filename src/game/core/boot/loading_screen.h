#pragma once
#include <functional>
#include <optional>

#include "engine/core/ref.h"
#include "engine/routines/routine.h"
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/boot/quality_setup.h"

namespace engine {
class CanvasGroup;
class Scene;
class SceneObject;
}  // namespace engine

namespace game {

inline constexpr const char* kLoadingScreen = "LoadingScreen";

// The start of the game as the player sees it: the splash gives way to a bar that fills while the saved state
// is compared with the account's copy and, on the first launches, the device is measured. Then the levels
// begin.
class GameStartCustom final : public Component {
public:
    Ref<SceneObject> bar;  // the coloured part that moves into the bar
    Ref<CanvasGroup> splashScreenCanvasGroup;
    std::function<void()> startLevels;

    void OnStarted() override;

private:
    Routine Load();
    void RunBenchmark(Scene& loaded);
    void OnBenchmarkCompleted(std::optional<BenchmarkResult> result);
    void StartGame();

    void SetBar(float part);  // 1 is full
    Routine MoveBar(float part, float seconds);
};

void BuildLoadingScreen(Scene& scene, std::function<void()> startLevels);

}  // namespace game
