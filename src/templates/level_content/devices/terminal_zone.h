#pragma once
#include "game/level_content/devices/character_enter_zone.h"
#include "templates/level_content/props/prop_model.h"

namespace game {

// Adds a mat with two footprints and a trigger. Returns the visible mat.
SceneObject& AddMat(SceneObject& object, Color color);
// Adds the mat on which the hero stands to use a device. The device's component sits on the same object and
// gets the same trigger events; the zone is on a child object, which doesn't get them.
CharacterEnterZone& AddZone(SceneObject& object, Color color);

}  // namespace game
