#pragma once
#include <vector>

#include "engine/core/random.h"
#include "engine/math/math.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class RectTransform;
}

namespace game {

// Lets flakes fall over a screen for as long as it is open.
class UISnowfall final : public Component {
public:
    std::vector<Ref<RectTransform>> flakes;
    Vec2 speed{70, 240};  // canvas units a second, of the smallest and the largest flake
    float sway = 40;      // canvas units to either side

    void OnCreated() override;
    void OnFrame() override;

private:
    struct Fall {
        Vec2 place;
        float speed;
        float phase;  // where its swaying begins, degrees
    };
    std::vector<Fall> falls_;
    float time_ = 0;
};

}  // namespace game
