#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

// Those who fight at the hero's side.
namespace game {

extern const Template kPlayerDrone;  // PlayerDrone
extern const Template kMiniBurger;   // MiniBurgerAI

}  // namespace game
