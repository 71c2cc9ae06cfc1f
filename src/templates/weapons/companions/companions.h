#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

// Companions who fight at the hero's side.
namespace game {

extern const Template kPlayerDrone;  // has a PlayerDrone
extern const Template kMiniBurger;   // has a MiniBurgerAI

}  // namespace game
