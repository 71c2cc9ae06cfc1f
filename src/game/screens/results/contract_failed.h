#pragma once
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

// The entrance of every screen of a lost level: the shade, then the words one after the other, and the
// picture with a bang. The caller has hidden words and picture before.
inline constexpr float kFailedSmall = 0.6f, kFailedPopTime = 0.3f;  // scale at the start; seconds
Routine ShowContractFailed(Image& shade, float shadeAlpha, Text& contract, Text& failed, Image& picture);

}  // namespace game
