#pragma once
#include <vector>

#include "engine/routines/routine.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// Stains that a level shows one after the other when it begins.
class BloodStains final : public Component {
public:
    std::vector<Ref<SpriteRenderer>> blood;

    void OnStarted() override;

private:
    Routine Appear();
};

}  // namespace game
