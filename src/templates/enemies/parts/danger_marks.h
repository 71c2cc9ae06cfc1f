#pragma once
#include "engine/core/ref.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

// What tells on the floor where somebody is about to strike.
namespace game {

class RadiusDrawer;
class SpriteAreaVisualisation;

Ref<SpriteAreaVisualisation> AddLandingStrip(SceneObject& enemy);
Ref<RadiusDrawer> AddReachRing(SceneObject& enemy, Color color);
extern const Template kLandingMark;  // of one unit; where a shell will come down

}  // namespace game
