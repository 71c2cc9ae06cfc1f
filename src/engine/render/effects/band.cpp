#include "engine/render/effects/band.h"

namespace engine {

void Band::Add(DrawList& list) const {
    const size_t count = points.size();
    if (count < 2) return;
    thread_local std::vector<DrawList::Corner> corners;
    thread_local std::vector<uint32_t> indices;
    corners.clear();
    indices.clear();
    const CameraView& view = list.View();
    const size_t steps = closed ? count + 1 : count;
    float length = 0;
    Vec3 lastSide = view.right;
    for (size_t step = 0; step < steps; ++step) {
        const size_t i = step % count;
        const Vec3 before = points[i > 0 ? i - 1 : closed ? count - 1 : 0];
        const Vec3 after = points[i + 1 < count ? i + 1 : closed ? 0 : count - 1];
        if (step > 0) length += glm::distance(points[i], points[(step - 1) % count]);
        const Vec3 toCamera = view.orthographic ? -view.forward : view.position - points[i];
        Vec3 side = Normalized(glm::cross(Normalized(after - before), Normalized(toCamera)));
        if (side == kZero) side = lastSide;
        lastSide = side;
        const float at = step == count ? 1 : along[i];
        const Vec3 half = side * (width * 0.5f * (widthAlong.Empty() ? 1 : widthAlong(at)));
        const Color tint = color.Evaluate(at);
        const float u = (textureRepeat > 0 ? length / textureRepeat : at) - textureShift;
        const auto first = static_cast<uint32_t>(corners.size());
        corners.push_back({points[i] - half, {u, 0}, tint});
        corners.push_back({points[i] + half, {u, 1}, tint});
        if (step > 0)
            indices.insert(indices.end(), {first - 2, first, first + 1, first - 2, first + 1, first - 1});
    }
    list.AddTriangles(corners, indices);
}

}  // namespace engine
