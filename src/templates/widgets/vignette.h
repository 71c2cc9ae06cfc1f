#pragma once
#include <memory>

#include "engine/render/sprite.h"

namespace game {

// A sprite that is white along the edges of the screen and clear in the middle. The image tints it.
std::shared_ptr<engine::Sprite> Vignette();

}  // namespace game
