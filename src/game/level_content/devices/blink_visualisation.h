#pragma once
#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Material;
class MeshRenderer;
}  // namespace engine

namespace game {

// A light that runs over a row of things once in a while, so that the eye finds them. Their second material
// shows it, and is removed when this component is disabled.
class BlinkVisualisation final : public Component {
public:
    static constexpr int kCyclesBetween = 8;

    float cyclePeriod = 0.33f;  // seconds for one run
    std::vector<Ref<MeshRenderer>> renderers;

    // Which cycle runs, and how far it is, 0 to 1.
    static void GetCycleData(float cyclePeriod, float& cyclePercentage, int& cycleNumber);

    void OnStarted() override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    std::vector<std::shared_ptr<Material>> instancedBlinkMats_;
};

}  // namespace game
