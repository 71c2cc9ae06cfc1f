#pragma once
#include "engine/math/math.h"
#include "game/base/game.h"

namespace engine {
class Camera;
class SceneObject;
}  // namespace engine

namespace game {

class MechShootingStart;
struct MechHijackConfig;

// Lets the player's finger drag the mech from side to side.
class MechShootingMouseMoveMovement {
public:
    MechShootingMouseMoveMovement(SceneObject& player, const MechHijackConfig& config,
                                  const MechShootingStart& start, const Camera& gameCamera)
        : player_(player), config_(config), shootingStart_(start), gameCamera_(gameCamera) {}

    void Update();
    void MouseMovePlayer(Vec2 previous, Vec2 current);

private:
    Vec3 CalculateWorldMouseMoveDelta(Vec2 start, Vec2 end) const;
    Vec3 ClampMechMoveExtent(Vec3 position) const;
    Vec3 ScreenPointToMovePlanePoint(Vec2 screenPoint) const;

    SceneObject& player_;
    const MechHijackConfig& config_;
    const MechShootingStart& shootingStart_;
    const Camera& gameCamera_;
};

// Moves the mech forward along the course by itself, and to the side with the player's finger.
class MechShootingMovement {
public:
    MechShootingMovement(SceneObject& player, const MechHijackConfig& config, const MechShootingStart& start,
                         const Camera& gameCamera)
        : player_(player),
          config_(config),
          shootingStart_(start),
          mouseMoveMovement_(player, config, start, gameCamera) {}

    void Update(float deltaTime);
    void SetMouseMoveEnabled(bool isEnabled) { isMouseMoveEnabled_ = isEnabled; }
    void SetForwardMoveSpeedMultiplier(float multiplier) { forwardMoveSpeedMultiplier_ = multiplier; }

private:
    SceneObject& player_;
    const MechHijackConfig& config_;
    const MechShootingStart& shootingStart_;
    MechShootingMouseMoveMovement mouseMoveMovement_;
    bool isMouseMoveEnabled_ = true;
    float forwardMoveSpeedMultiplier_ = 1;
};

}  // namespace game
