#include "templates/boot/boot_scenes.h"

#include "engine/scene/world.h"
#include "game/core/boot/benchmark_scene.h"
#include "game/core/boot/boot_game.h"
#include "game/core/boot/loading_screen.h"
#include "templates/boot/game_objects.h"

namespace game {
namespace {
void BuildGameLoading(Scene& scene) {
    AddPersistentObject(scene);
    scene.Create("Game start").AddComponent<GameStart>();
}
}  // namespace

std::optional<SceneRecipe> FindBootScene(const std::string& path) {
    if (path == kGameLoading) return SceneRecipe{BuildGameLoading, ""};
    if (path == kLoadingScreen)
        return SceneRecipe{[](Scene& scene) { BuildLoadingScreen(scene, GameStart::options.startLevels); },
                           ""};
    if (path == kBenchmarkScene) return SceneRecipe{BuildBenchmarkScene, ""};
    if (path == kCoreScene) return SceneRecipe{BuildCoreScene, ""};
    return std::nullopt;
}

}  // namespace game
