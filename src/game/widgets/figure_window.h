#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Camera;
class Image;
}  // namespace engine

namespace game {

// A widget that shows a 3D object, such as a chest or a hero. The object stands on a stage of its own, far
// from the level, before a camera that sees only layers::kInterface. templates/widgets/figure_windows.h makes
// them.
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

// Shows the figure to the stage's camera, or hides it. A hidden figure stays active, and its animations go
// on.
void SetSeenOnStage(SceneObject& figure, bool seen);

}  // namespace game
