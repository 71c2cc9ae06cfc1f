#include "game/core/boot/boot_game.h"

#include "engine/scene/world.h"
#include "game/core/boot/benchmark_scene.h"
#include "game/core/boot/game_objects.h"
#include "game/core/boot/loading_screen.h"
#include "game/core/boot/quality_setup.h"
#include "game/core/config/remote_config.h"
#include "game/core/publisher/pellum.h"

namespace game {
namespace {
BootOptions boot;

// Waits behind an empty picture until the publisher's services run.
class GameStart final : public Component {
public:
    void OnStarted() override { StartRoutine(Run()); }

private:
    Routine Run() {
        co_await Until([] { return Pellum::isInitialized; });
        if (boot.withLoadingScreen) {
            World::Current().LoadScene(kLoadingScreen);
        } else {
            QualityLevelSetup::ApplyStoredQuality();
            boot.startLevels();
        }
    }
};

void BuildGameLoading(Scene& scene) {
    AddPersistentObject(scene);
    scene.Create("Game start").AddComponent<GameStart>();
}
}  // namespace

void BootGame(World& world, BootOptions options) {
    boot = std::move(options);
    Pellum::config.appKey = "pindrel";
    Pellum::config.language = boot.language;
    Pellum::config.remoteConfigUpdated.Remove<&RemoteConfigInitter::RemoteConfigInit>();
    Pellum::config.remoteConfigUpdated.Add<&RemoteConfigInitter::RemoteConfigInit>();
    Pellum::init();
    world.LoadScene(kGameLoading);
}

std::optional<SceneRecipe> FindBootScene(const std::string& path) {
    if (path == kGameLoading) return SceneRecipe{BuildGameLoading, ""};
    if (path == kLoadingScreen)
        return SceneRecipe{[](Scene& scene) { BuildLoadingScreen(scene, boot.startLevels); }, ""};
    if (path == kBenchmarkScene) return SceneRecipe{BuildBenchmarkScene, ""};
    if (path == kCoreScene) return SceneRecipe{BuildCoreScene, ""};
    return std::nullopt;
}

}  // namespace game
