#pragma once
#include <vector>

#include "engine/scene/scene_object.h"
#include "game/base/singletons.h"

namespace engine {
class CanvasGroup;
class Image;
}  // namespace engine

namespace game {

class FloatingJoystick;

// Activates the parts of the HUD when a level begins, and can hide them for screenshots and measurements.
class UIController final : public SingletonMono<UIController> {
public:
    Ref<Image> flash;
    Ref<FloatingJoystick> joystick;
    std::vector<Ref<CanvasGroup>> uiGroups;  // what ShowUI hides
    const Template* fpsCounterPrefab = nullptr;

    void ShowUI(bool show);
    void ShowJoystick(bool show);
    void ShowFps(bool show);

    void OnCreated() override;

private:
    Ref<SceneObject> fpsCounter_;  // made when it is first shown
};

}  // namespace game
