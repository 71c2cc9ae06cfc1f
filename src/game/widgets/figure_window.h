#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Camera;
class Image;
}  // namespace engine

namespace game {

// A picture among the widgets that shows something solid: a chest, a hero. That stands on a stage of its own,
// far from the level, before a camera that sees only layers::kInterface.
// templates/widgets/figure_windows.h makes them.
class UIFigureWindow final : public Component {
public:
    Ref<Image> picture;
    Ref<Camera> camera;
    Ref<SceneObject> stage;  // active only while the window is

    // Where a point of the stage is seen, in pixels of the screen.
    Vec3 PointOnScreen(Vec3 worldPoint) const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
};

// The camera of the stage does not see it, and it goes on with whatever it does.
void SetSeenOnStage(SceneObject& figure, bool seen);

}  // namespace game
