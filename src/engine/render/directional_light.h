#pragma once
#include "engine/math/math.h"
#include "engine/scene/component.h"

namespace engine {

// The sun: it shines along its object's forward. Of several the one enabled last counts.
class DirectionalLight final : public Component {
public:
    Color color = Color::Hex(0xfff2d8);
    float intensity = 1;
    float shadowStrength = 0.75f;  // 0: no shadow, 1: only the ambient light is left in it

    static DirectionalLight* Current();  // null when there is none

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
