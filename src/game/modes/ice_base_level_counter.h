#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Text;
}

namespace game {

// "MISSION 3/10" while a level of the ice base's chain is played. Hidden until somebody tells the level.
class IceBaseLevelCounter final : public Component {
public:
    Ref<Text> label;

    void SetState(int levelIndex, int levelCount);
    // Tells the running level, if it belongs to the chain.
    static void ShowRunningLevel();
};

}  // namespace game
