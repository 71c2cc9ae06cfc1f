#pragma once
#include <functional>

#include "engine/routines/routine.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Camera;
}

namespace game::tower {

// The camera of the hub. It rises along the tower as the player drags it, and flies by itself to show a new
// tower, or to go over to the next one.
class CameraController final : public Component {
public:
    using Action = std::function<void()>;

    Ref<SceneObject> startPoint;  // the camera's place and direction at the foot of the tower
    Ref<Camera> camera;

    // --- following the player's finger
    void SetupCamera(int currentLevelIndex);  // replaces the camera that follows the hero
    void InitCameraAndScroll();               // fits them to the current tower
    void ResetToStartPos();
    void SetupCameraPos(int levelIndex);
    void SetCameraPos(Vec3 position);
    void Move(int levelIndex);
    void TweenScrollbar(float endValue, float duration);

    // Shows a place for a while, then flies down to where the camera was.
    void StartIntro(Vec3 startPos, Action enableFog, Action endCallback, float delay);
    // Flies from a finished tower to a place at the top of the next one, then down to its foot.
    void StartOutro(Action onSecondTowerStart, Action onSecondTowerZoomOut, Action onOutroEnded,
                    Vec3 movePos);

    void OnLateFrame() override;

private:
    Routine IntroCoroutine(Vec3 startPos, Action enableFog, Action endCallback, float delay);
    Routine OutroCoroutine(Action onSecondTowerStart, Action onSecondTowerZoomOut, Action onOutroEnded,
                           Vec3 movePos);
    Routine ZoomCoroutine(Vec3 bossPos, Vec3 initialPos, Action enableFog, Action endCallback, float delay);
    SceneObject& Eye() const;

    float towerHeight_ = 0;  // metres; the camera's height at the top end of the scroll
};

}  // namespace game::tower
