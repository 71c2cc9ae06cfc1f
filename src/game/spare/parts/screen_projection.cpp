#include "game/spare/parts/screen_projection.h"

#include <array>

#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "game/base/debug_draw.h"
#include "game/base/vector_ext.h"

namespace game {
namespace {
constexpr float kNear = 1, kFar = 100;     // metres before the camera
constexpr float kBorderTilt = 30;          // degrees
constexpr Vec3 kBorderShift{0, -0.5f, 0};  // in the border's own space
}  // namespace

Vec2 ProjectionClicker::Project() const {
    const Camera* camera = Camera::Main();
    if (!camera || Input::Touches().empty()) return {0, 0};
    const Vec2 finger = Input::Touches().front().position;
    const Vec3 from = camera->ScreenToWorldPoint({finger, distance0});
    RayHit hit;
    if (!DDraw::Raycast(from, camera->ScreenToWorldPoint({finger, distanceMax}) - from, hit,
                        distanceMax - distance0, planeMask))
        return {0, 0};
    return axis == Axis::XY ? Vec2(hit.point) : ToXZ(hit.point);
}

void ProjectionClicker::OnFrame() {
    const Vec2 projected = Project();
    cursorTarget.SetValue(projected);
    for (const engine::Touch& touch : Input::Touches()) {
        const Vec2 place = axis == Axis::Cam_Perpendicular ? touch.position : projected;
        if (touch.phase == TouchPhase::Began && onBegan) onBegan->Raise(this, place);
        if (touch.phase == TouchPhase::Ended && onEnded) onEnded->Raise(this, place);
    }
}

void SetBorders::OnCreated() {
    const Camera& camera = *Camera::Main();
    std::array<Vec3, 4> corners{};
    constexpr Vec2 kCorners[]{{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    for (size_t i = 0; i < corners.size(); ++i) {
        const Vec3 near = camera.ViewportToWorldPoint({kCorners[i], kNear});
        const Vec3 way = camera.ViewportToWorldPoint({kCorners[i], kFar}) - near;
        RayHit hit;
        if (DDraw::Raycast(near, way, hit, glm::length(way), planeMask)) corners[i] = hit.point;
    }
    const std::vector<SceneObject*>& borders = Object().Children();
    for (size_t i = 0; i < std::min(borders.size(), corners.size()); ++i) {
        const Vec3 from = corners[i], to = corners[(i + 1) % corners.size()];
        SceneObject& border = *borders[i];
        border.SetPose({(from + to) * 0.5f, RotateTo(Vec2(to - from)) * FromEuler({kBorderTilt, 0, 0})});
        border.SetLocalScale(SetX(border.LocalScale(), glm::distance(from, to) * 2));
        border.SetPosition(border.ToWorld(kBorderShift));
    }
}

}  // namespace game
