#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Walks from point to point for ever, and rests a while at each.
class Stroller final : public Component {
public:
    std::vector<Vec3> way;
    float rest = 1.5f;  // seconds

    void OnStarted() override;

private:
    Routine Stroll();
};

}  // namespace game
