#pragma once
#include "game/base/singletons.h"

namespace game {

// How far one can walk in a level, seen from above: x, and z in place of y. The camera needs not show what
// lies outside.
class LevelFloor final : public SingletonMono<LevelFloor> {
public:
    Rect area;
};

}  // namespace game
