#pragma once
#include <memory>

#include "engine/render/sprite.h"

namespace game {

// White along the edges of the screen and clear in the middle; the image gives it its colour.
std::shared_ptr<engine::Sprite> Vignette();

}  // namespace game
