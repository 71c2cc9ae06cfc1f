#include "engine/render/effects/trail_renderer.h"

#include "engine/core/time.h"
#include "engine/render/effects/band.h"
#include "engine/render/effects/effect_looks.h"
#include "engine/scene/scene_object.h"

namespace engine {

void TrailRenderer::Clear() { points_.clear(); }

void TrailRenderer::OnEnabled() {
    Renderer::OnEnabled();
    Clear();
}

void TrailRenderer::RememberPlaces() { place_.Remember(Object()); }

void TrailRenderer::OnLateFrame() {
    const double now = Time::Now();
    const auto old =
        std::ranges::find_if(points_, [&](const Point& point) { return now - point.born < time; });
    points_.erase(points_.begin(), old);
    if (!emitting) return;
    const Vec3 position = Object().Position();
    if (points_.empty() || glm::distance(points_.back().position, position) >= minDistance)
        points_.push_back({position, now});
}

Bounds TrailRenderer::WorldBounds() const {
    Bounds bounds{Object().Position(), Object().Position()};
    if (!emitting && !points_.empty()) bounds = {points_.front().position, points_.front().position};
    for (const Point& point : points_) bounds.Include(point.position);
    return {bounds.min - width * 0.5f, bounds.max + width * 0.5f};
}

void TrailRenderer::Collect(DrawList& list) {
    const Bounds bounds = WorldBounds();
    if (points_.empty() || time <= 0 || !list.Sees(bounds, false)) return;
    // The points from the object backwards. The older a point is, the farther along the band it lies.
    thread_local std::vector<Vec3> placed;
    thread_local std::vector<float> along;
    placed.clear();
    along.clear();
    if (emitting) {
        placed.push_back(Vec3(place_.Between(Object(), list.Part())[3]));
        along.push_back(0);
    }
    const double now = Time::Now() - Time::Delta() * (1 - list.Part());
    for (size_t i = points_.size(); i-- > 0;) {
        // Between two ticks, the newest point may lie ahead of where the object is drawn.
        if (emitting && points_[i].born > now) continue;
        placed.push_back(points_[i].position);
        along.push_back(Clamp01(static_cast<float>((now - points_[i].born) / time)));
    }
    const std::shared_ptr<Material> material = SharedMaterial();
    list.BeginShape(material ? *material : *PlainEffectMaterial(), bounds.Center());
    Band{placed, along, width, widthAlong, color}.Add(list);
}

}  // namespace engine
