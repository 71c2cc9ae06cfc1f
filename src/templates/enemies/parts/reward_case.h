#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// The case that a mini boss leaves behind when he dies; see MiniBossRewrard.
void AddRewardCase(SceneObject& boss);

}  // namespace game
