#pragma once

namespace game {

// Which of the layers do not touch each other; the same in every level.
void SetCollisionLayers();

}  // namespace game
