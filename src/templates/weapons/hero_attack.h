#pragma once
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

struct WeaponKind;

// What makes a hero attack by himself, and the ring that shows how far he reaches.
void AddAttack(SceneObject& hero);

// Puts a weapon straight into his hand, past everything that he carries. For trying things out.
SceneObject& GiveWeapon(const WeaponKind& kind);

}  // namespace game
