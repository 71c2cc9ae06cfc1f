#pragma once
#include "game/level_content/devices/character_enter_zone.h"
#include "templates/level_content/props/prop_model.h"

namespace game {

// Adds a mat with two footprints and a trigger. Returns the visible mat.
SceneObject& AddMat(SceneObject& object, Color color);
// Adds the mat on which the hero stands to use a device. The device's component must be on `object`, too: it
// gets the mat's trigger events and passes them on to the zone, which is on a child.
CharacterEnterZone& AddZone(SceneObject& object, Color color);

}  // namespace game
