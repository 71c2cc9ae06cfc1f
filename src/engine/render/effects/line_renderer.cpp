#include "engine/render/effects/line_renderer.h"

#include "engine/render/effects/band.h"
#include "engine/render/effects/effect_looks.h"
#include "engine/scene/scene_object.h"

namespace engine {

Bounds LineRenderer::WorldBounds() const {
    if (points.empty()) return {Object().Position(), Object().Position()};
    Bounds bounds{points.front(), points.front()};
    for (const Vec3& point : points) bounds.Include(point);
    if (!inWorldSpace) bounds = Moved(bounds, Object().LocalToWorld());
    return {bounds.min - width * 0.5f, bounds.max + width * 0.5f};
}

void LineRenderer::RememberPlaces() { place_.Remember(Object()); }

void LineRenderer::Collect(DrawList& list) {
    const Bounds bounds = WorldBounds();
    if (points.size() < 2 || !list.Sees(bounds, false)) return;
    thread_local std::vector<Vec3> placed;
    thread_local std::vector<float> along;
    placed = points;
    if (!inWorldSpace) {
        const Mat4 place = place_.Between(Object(), list.Part());
        for (Vec3& point : placed) point = Vec3(place * Vec4(point, 1));
    }
    along.assign(1, 0);
    for (size_t i = 1; i < placed.size(); ++i)
        along.push_back(along.back() + glm::distance(placed[i - 1], placed[i]));
    const float length = along.back() + (closed ? glm::distance(placed.back(), placed.front()) : 0);
    for (float& at : along) at /= std::max(length, 1e-6f);

    const std::shared_ptr<Material> material = SharedMaterial();
    list.BeginShape(material ? *material : *PlainEffectMaterial(), bounds.Center());
    Band{placed, along, width, widthAlong, color, textureRepeat, closed, textureShift}.Add(list);
}

}  // namespace engine
