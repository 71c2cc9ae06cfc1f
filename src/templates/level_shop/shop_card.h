#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

inline constexpr Vec2 kShopCard{324, 470};  // canvas units

extern const Template kShopCardTemplate;

}  // namespace game
