#pragma once
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

class FieldOfView;
struct WeaponKind;

// Adds the components that make a hero attack by himself, and the ring that shows his weapon's range.
void AddAttack(SceneObject& hero);
// Adds the light on the floor that fills a weapon's range, up to a bright rim. `floor` must have no other
// renderer.
FieldOfView& AddReachLight(SceneObject& floor);

// Puts a weapon directly into the hero's hand, without changing his inventory. For tests and test ranges.
SceneObject& GiveWeapon(const WeaponKind& kind);

}  // namespace game
