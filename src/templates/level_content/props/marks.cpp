#include <algorithm>

#include "game/level/layout/thing_catalogue.h"
#include "templates/level/layout/things.h"

// Places for what levels will hold. A mark builds nothing yet, but it reads its settings, so that levels are
// written and checked as they will be played. Whoever builds the real thing adds it under the same name and
// takes the mark out here.
namespace game {
namespace {

std::string Choice(const ThingSettings& settings, const std::string& key,
                   const std::vector<std::string>& choices) {
    const std::string choice = settings.Text(key, choices.front());
    if (std::find(choices.begin(), choices.end(), choice) != choices.end()) return choice;
    std::string names;
    for (const std::string& name : choices) names += (names.empty() ? "" : ", ") + name;
    settings.Complain(key, "one of " + names);
}

}  // namespace

void AddMarks(ThingCatalogue& catalogue) {
    catalogue.Add("boss", [](SceneObject&, const ThingSettings& settings) { settings.Points("way"); });
    // Hangs where it is placed; its circle of sight moves along the way.
    catalogue.Add("camera", [](SceneObject&, const ThingSettings& settings) {
        settings.Points("way");
        settings.Number("radius", 1);
    });
    // Closes a doorway, which lies across its forward.
    catalogue.Add("door", [](SceneObject&, const ThingSettings& settings) {
        Choice(settings, "lock", {"none", "key"});
        settings.Number("width", 2);
    });
    // A beam from one end of the way to the other.
    catalogue.Add("laser", [](SceneObject&, const ThingSettings& settings) {
        if (settings.Points("way").size() != 2) settings.Complain("way", "the two ends of the beam");
    });
    catalogue.Add("key", [](SceneObject&, const ThingSettings&) {});
    catalogue.Add("pickup", [](SceneObject&, const ThingSettings& settings) {
        Choice(settings, "kind", {"gems", "health"});
    });
    catalogue.Add("hostage", [](SceneObject&, const ThingSettings&) {});
}

}  // namespace game
