#include "game/level/layout/thing_catalogue.h"
#include "templates/level/layout/things.h"

// Places for what levels will hold. A mark builds nothing yet, but it reads its settings, so that levels are
// written and checked as they will be played. Whoever builds the real thing adds it under the same name and
// takes the mark out here.
namespace game {

void AddMarks(ThingCatalogue& catalogue) {
    catalogue.Add("boss", [](SceneObject&, const ThingSettings& settings) { settings.Points("way"); });
    catalogue.Add("hostage", [](SceneObject&, const ThingSettings&) {});
}

}  // namespace game
