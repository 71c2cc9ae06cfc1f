#pragma once

namespace game {

// Sets which layers do not collide with each other; they are the same in every level.
void SetCollisionLayers();

}  // namespace game
