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

// Makes the HUD ready when a level begins, whatever state its objects were left in, and can hide it from the
// view of somebody who takes pictures or measures.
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
