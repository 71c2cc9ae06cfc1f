#pragma once
#include <memory>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Material;
class Mesh;
}  // namespace engine

namespace game {

// A flat shape of light that grows a little while it fades, and is gone: the trace of a blade, the ring of a
// landing.
class FadingShape final : public Component {
public:
    struct Look {
        Color color = kWhite;
        float seconds = 0.2f;
        float growth = 1.2f;  // factor on the shape's size, reached at the end
    };
    Look look;

    void OnCreated() override;
};

void AddFadingShape(SceneObject& object, const std::shared_ptr<Mesh>& mesh, const FadingShape::Look& look);

}  // namespace game
