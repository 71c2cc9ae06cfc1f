#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Text;
}

namespace game {

// "MISSION 3/10" while a level of the ice base's chain is played.
class IceBaseLevelCounter final : public Component {
public:
    Ref<Text> label;

    void SetState(int levelIndex, int levelCount);
    void OnStarted() override;
};

}  // namespace game
