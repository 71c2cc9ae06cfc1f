#pragma once
#include <nlohmann/json.hpp>

#include "game/level/layout/thing_catalogue.h"
#include "support/guarded_floor.h"
#include "templates/boot/things.h"
#include "templates/ui/icons/game_icons.h"

namespace game {

// A guarded floor on which a test puts whatever a level file can place.
class FurnishedFloor : public GuardedFloor {
protected:
    static constexpr Vec3 kAway{-50, 0, -50};  // far from everything that a test looks at

    FurnishedFloor() {
        RegisterGameIcons();
        AddAllThings(catalogue_);
    }

    // The settings as in a level file: R"({"way": [[1, 2], [3, 4]]})".
    SceneObject& Put(const std::string& thing, Vec3 place, const std::string& settings = "{}",
                     float yaw = 0) {
        const ThingSettings read(thing, nlohmann::json::parse(settings));
        const Template made{thing, [&](SceneObject& object) { (*catalogue_.Find(thing))(object, read); }};
        return Instantiate(made, nullptr, {place, Yaw(yaw)});
    }
    template <typename Part>
    Part& Put(const std::string& thing, Vec3 place, const std::string& settings = "{}", float yaw = 0) {
        return *Put(thing, place, settings, yaw).GetComponentInChildren<Part>();
    }

private:
    ThingCatalogue catalogue_;
};

}  // namespace game
