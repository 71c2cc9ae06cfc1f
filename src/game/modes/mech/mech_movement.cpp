#include "game/modes/mech/mech_movement.h"

#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "game/base/touch_input.h"
#include "game/modes/mech/mech_course.h"
#include "game/modes/mech/mech_hijack_config.h"

namespace game {

void MechShootingMovement::Update(float deltaTime) {
    player_.SetPosition(player_.Position() +
                        shootingStart_.startAnchor->Forward() *
                            (config_.MoveSpeed * forwardMoveSpeedMultiplier_ * deltaTime));
    // The player can't move the mech during a pause.
    if (isMouseMoveEnabled_ && deltaTime > 0) mouseMoveMovement_.Update();
}

// --- the finger

// Follows any finger that moves, since the first finger on the screen may only rest there.
void MechShootingMouseMoveMovement::Update() {
    for (const Touch& touch : InputHelper::GetTouches())
        if (touch.change != Vec2(0)) MouseMovePlayer(touch.position - touch.change, touch.position);
}

void MechShootingMouseMoveMovement::MouseMovePlayer(Vec2 previous, Vec2 current) {
    player_.SetPosition(
        ClampMechMoveExtent(player_.Position() + CalculateWorldMouseMoveDelta(previous, current)));
}

Vec3 MechShootingMouseMoveMovement::CalculateWorldMouseMoveDelta(Vec2 start, Vec2 end) const {
    const Vec3 right = shootingStart_.startAnchor->Right();
    return right * glm::dot(ScreenPointToMovePlanePoint(end) - ScreenPointToMovePlanePoint(start), right);
}

Vec3 MechShootingMouseMoveMovement::ClampMechMoveExtent(Vec3 position) const {
    return shootingStart_.WithAside(
        position, std::clamp(shootingStart_.Aside(position), -config_.MoveExtent, config_.MoveExtent));
}

Vec3 MechShootingMouseMoveMovement::ScreenPointToMovePlanePoint(Vec2 screenPoint) const {
    const CameraRay ray = gameCamera_.ScreenPointToRay(screenPoint);
    const Vec3 up = shootingStart_.startAnchor->Up();
    const float height = glm::dot(shootingStart_.startAnchor->Position() - ray.origin, up);
    const float slope = glm::dot(ray.direction, up);
    if (slope == 0 || height / slope < 0) throw Error("the finger points past the ground of the course");
    return ray.origin + ray.direction * (height / slope);
}

}  // namespace game
