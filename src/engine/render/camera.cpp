#include "engine/render/camera.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/render/render_system.h"
#include "engine/render/render_texture.h"
#include "engine/scene/world.h"

namespace engine {

Camera* Camera::Main() {
    for (Camera* camera : World::Current().System<RenderSystem>().CamerasInOrder())
        if (!camera->targetTexture) return camera;
    return nullptr;
}

Vec2 Camera::PixelSize() const { return targetTexture ? targetTexture->Size() : Input::ScreenSize(); }

float Camera::Aspect() const {
    const Vec2 size = PixelSize();
    return size.x / std::max(size.y, 1.0f);
}

float Camera::ViewAngle() const {
    if (Aspect() >= leastAspect) return fieldOfView;
    return glm::degrees(2 * std::atan(std::tan(Radians(fieldOfView) / 2) * leastAspect / Aspect()));
}

Mat4 Camera::View() const {
    const Pose pose = Object().WorldPose();
    return glm::mat4_cast(glm::inverse(pose.rotation)) * glm::translate(Mat4(1), -pose.position);
}

Mat4 Camera::DrawnPlace() const { return place_.Between(Object(), World::Current().DrawPart()); }

// LH: the game's space is left-handed. NO: OpenGL's depth runs from -1 to 1.
Mat4 Camera::Projection() const {
    const float near = std::max(nearPlane, 0.001f), far = std::max(farPlane, near + 0.01f);
    if (orthographic) {
        const float high = std::max(orthographicSize, 1e-4f), wide = high * Aspect();
        return glm::orthoLH_NO(-wide, wide, -high, high, near, far);
    }
    return glm::perspectiveLH_NO(Radians(std::clamp(ViewAngle(), 1.0f, 179.0f)), Aspect(), near, far);
}

Vec3 Camera::WorldToViewportPoint(Vec3 world) const {
    const Vec4 seen = View() * Vec4(world, 1);
    const Vec4 clip = Projection() * seen;
    const float w = std::abs(clip.w) < 1e-6f ? 1e-6f : clip.w;
    return {clip.x / w * 0.5f + 0.5f, clip.y / w * 0.5f + 0.5f, seen.z};
}

Vec3 Camera::WorldToScreenPoint(Vec3 world) const {
    return WorldToViewportPoint(world) * Vec3(PixelSize(), 1);
}

Vec3 Camera::ViewportToWorldPoint(Vec3 viewport) const {
    const Vec2 side = Vec2(viewport) * 2.0f - 1.0f;
    const float high = orthographic ? orthographicSize : std::tan(Radians(ViewAngle()) / 2) * viewport.z;
    const Pose pose = Object().WorldPose();
    return pose.position + pose.rotation * Vec3(side.x * high * Aspect(), side.y * high, viewport.z);
}

Vec3 Camera::ScreenToWorldPoint(Vec3 screen) const {
    return ViewportToWorldPoint(screen / Vec3(glm::max(PixelSize(), Vec2(1)), 1));
}

CameraRay Camera::ViewportPointToRay(Vec2 viewport) const {
    const Vec3 near = ViewportToWorldPoint(Vec3(viewport, nearPlane));
    const Vec3 far = ViewportToWorldPoint(Vec3(viewport, nearPlane + 1));
    return {near, Normalized(far - near)};
}

CameraRay Camera::ScreenPointToRay(Vec2 screen) const {
    return ViewportPointToRay(screen / glm::max(PixelSize(), Vec2(1)));
}

void Camera::Render() { World::Current().System<RenderSystem>().DrawOnce(*this); }

void Camera::OnEnabled() { World::Current().System<RenderSystem>().cameras_.push_back(this); }
void Camera::OnDisabled() { std::erase(World::Current().System<RenderSystem>().cameras_, this); }

}  // namespace engine
