#pragma once
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

// How every screen of a lost level comes in: the shade, then the words one after the other, and the picture
// with a blow. They are hidden before.
inline constexpr float kFailedSmall = 0.6f, kFailedPopTime = 0.3f;  // how its things pop in; seconds
Routine ShowContractFailed(Image& shade, float shadeAlpha, Text& contract, Text& failed, Image& picture);

}  // namespace game
