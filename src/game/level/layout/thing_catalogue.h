#pragma once
#include <functional>
#include <map>
#include <string>

#include "game/level/layout/level_layout.h"

namespace engine {
class SceneObject;
}

namespace game {

// Adds components and children to an object that already stands in its place.
using ThingBuilder = std::function<void(SceneObject&, const ThingSettings&)>;

// Everything that a level file can place, by name.
class ThingCatalogue {
public:
    static ThingCatalogue& Shared();

    void Add(const std::string& name, ThingBuilder builder) { builders_[name] = std::move(builder); }
    // Null when there is no such thing.
    const ThingBuilder* Find(const std::string& name) const;

private:
    std::map<std::string, ThingBuilder> builders_;
};

}  // namespace game
