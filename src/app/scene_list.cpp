#include "app/scene_list.h"

#include "app/run_options.h"
#include "engine/scene/world.h"
#include "framework/level/layout/level_builder.h"
#include "framework/level/layout/thing_catalogue.h"
#include "templates/things/things.h"

namespace game {
namespace {
SceneRecipe FindScene(const std::string& path) {
    LevelLayout layout = LevelLayout::Load(path);
    CheckLevel(layout, ThingCatalogue::Shared());
    return {
        [layout = std::move(layout)](Scene& scene) { BuildLevel(scene, layout, ThingCatalogue::Shared()); },
        ""};
}
}  // namespace

void StartGame(World& world, const RunOptions& options) {
    AddAllThings(ThingCatalogue::Shared());
    world.SetSceneSource(FindScene);
    world.LoadScene(options.level.empty() ? "room" : options.level);
}

}  // namespace game
