#pragma once
#include "game/level_content/devices/character_enter_zone.h"
#include "templates/level_content/props/prop_model.h"

namespace game {

// A mat with two footprints and its trigger. Returns what is seen of it.
SceneObject& AddMat(SceneObject& object, Color color);
// The mat where the hero stops to use something. What uses it sits on the same object and hears of the same
// trigger; the zone lies on a child, out of the trigger's reach.
CharacterEnterZone& AddZone(SceneObject& object, Color color);

}  // namespace game
