#pragma once
#include <string>

#include "game/level/layout/thing_catalogue.h"
#include "support/guarded_floor.h"
#include "templates/boot/things.h"
#include "templates/ui/icons/game_icons.h"

namespace game {

// A floor on which things stand as level files place them, without a level and its flow around them.
class ThingFloor : public GuardedFloor {
protected:
    ThingFloor() {
        RegisterGameIcons();
        AddAllThings(ThingCatalogue::Shared());
    }

    // As a level file places it.
    SceneObject& Lay(const std::string& thing, Vec3 place,
                     nlohmann::json settings = nlohmann::json::object()) {
        SceneObject& object = Create(thing);
        object.SetPosition(place);
        (*ThingCatalogue::Shared().Find(thing))(object, ThingSettings("test", std::move(settings)));
        return object;
    }
};

}  // namespace game
