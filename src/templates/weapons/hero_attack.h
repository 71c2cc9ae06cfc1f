#pragma once
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

class FieldOfView;
struct WeaponKind;

// What makes a hero attack by himself, and the ring that shows how far he reaches.
void AddAttack(SceneObject& hero);
// The light on the floor within it; the object has nothing else to show.
FieldOfView& AddReachLight(SceneObject& floor);

// Puts a weapon straight into his hand, past everything that he carries. For trying things out.
SceneObject& GiveWeapon(const WeaponKind& kind);

}  // namespace game
