#include "engine/render/drawing/camera_view.h"

#include <algorithm>

#include "engine/render/camera.h"

namespace engine {

CameraView::CameraView(const Camera& camera, const Mat4& place, bool upsideDown)
    : position(place[3]),
      right(Normalized(Vec3(place[0]))),
      up(Normalized(Vec3(place[1]))),
      forward(Normalized(Vec3(place[2]))),
      upsideDown(upsideDown),
      orthographic(camera.orthographic) {
    Mat4 projection = camera.Projection();
    if (upsideDown)
        for (int column = 0; column < 4; ++column) projection[column][1] *= -1;
    const Mat4 pose(Vec4(right, 0), Vec4(up, 0), Vec4(forward, 0), Vec4(position, 1));
    viewProjection = projection * glm::inverse(pose);

    const Mat4 rows = glm::transpose(viewProjection);
    for (int i = 0; i < 3; ++i) {
        edges[2 * i] = rows[3] + rows[i];
        edges[2 * i + 1] = rows[3] - rows[i];
    }
    for (Vec4& edge : edges) edge /= std::max(glm::length(Vec3(edge)), 1e-6f);

    const Mat4 toWorld = glm::inverse(viewProjection);
    for (int i = 0; i < 4; ++i) {
        const float x = i & 1 ? 1.0f : -1.0f, y = i & 2 ? 1.0f : -1.0f;
        const Vec4 near = toWorld * Vec4(x, y, -1, 1), far = toWorld * Vec4(x, y, 1, 1);
        nearCorners[i] = Vec3(near) / near.w;
        farCorners[i] = Vec3(far) / far.w;
    }
}

bool CameraView::Sees(Vec3 middle, float radius, bool castsShadow) const {
    for (const Vec4& edge : edges) {
        float inside = glm::dot(Vec3(edge), middle) + edge.w;
        if (castsShadow) inside += std::max(glm::dot(Vec3(edge), shadowWay), 0.0f);
        if (inside < -radius) return false;
    }
    return true;
}

ShadowArea::ShadowArea(const CameraView& view, Vec3 lightDirection, float lowestInView, int shadowPixels,
                       int heightPixels)
    : lowest(std::floor(lowestInView + 0.01f)) {
    constexpr float kFarthest = 45;  // metres from the camera
    constexpr float kHeadroom = 2.5f;
    // Where the rays through the view's four corners reach the ground, and the height kHeadroom above it.
    std::array<Vec3, 8> corners;
    for (int i = 0; i < 4; ++i) {
        const Vec3 from = view.nearCorners[i];
        const Vec3 way = Normalized(view.farCorners[i] - from);
        const float most = std::min(kFarthest, glm::distance(from, view.farCorners[i]));
        const auto to = [&](float height) {
            return way.y < -1e-3f ? std::clamp((height - from.y) / way.y, 0.0f, most) : most;
        };
        corners[2 * i] = from + way * to(lowest);
        corners[2 * i + 1] = from + way * to(lowest + kHeadroom);
    }
    Vec3 middle{0};
    for (const Vec3& corner : corners) middle += corner / 8.0f;
    float radius = 0;
    for (const Vec3& corner : corners) radius = std::max(radius, glm::distance(middle, corner));
    radius = std::ceil(radius * 0.5f + 0.05f) * 2;

    const Quat turn = LookRotation(lightDirection);
    const float pixel = 2 * radius / static_cast<float>(shadowPixels);
    Vec3 local = glm::inverse(turn) * middle;
    local.x = std::floor(local.x / pixel) * pixel;
    local.y = std::floor(local.y / pixel) * pixel;
    const float depth = radius + 10;
    depthScale = radius / depth;
    const Mat4 toLight = glm::translate(Mat4(1), -local) * glm::mat4_cast(glm::inverse(turn));
    shadowProjection = glm::scale(Mat4(1), Vec3(1 / radius, 1 / radius, 1 / depth)) * toLight;

    const float heightPixel = 2 * radius / static_cast<float>(heightPixels);
    heightCorner = {std::floor((middle.x - radius) / heightPixel) * heightPixel,
                    std::floor((middle.z - radius) / heightPixel) * heightPixel};
    heightSize = 2 * radius;
    // On the map, x runs to the right and z upwards; high places are near.
    heightProjection = Mat4(0);
    heightProjection[0][0] = 2 / heightSize;
    heightProjection[2][1] = 2 / heightSize;
    heightProjection[1][2] = -2 / kHeightRange;
    heightProjection[3] = {-2 * heightCorner.x / heightSize - 1, -2 * heightCorner.y / heightSize - 1,
                           1 + 2 * lowest / kHeightRange, 1};
}

}  // namespace engine
