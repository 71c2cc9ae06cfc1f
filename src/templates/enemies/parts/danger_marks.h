#pragma once
#include "engine/core/ref.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

// Marks on the floor that show where an enemy is about to strike.
namespace game {

class RadiusDrawer;
class SpriteAreaVisualisation;

Ref<SpriteAreaVisualisation> AddLandingStrip(SceneObject& enemy);
Ref<RadiusDrawer> AddReachRing(SceneObject& enemy, Color color);
extern const Template kLandingMark;  // one metre wide; shows where a shell will come down

}  // namespace game
