#include "engine/canvas/painter.h"

#include <array>

#include "engine/canvas/icon_atlas.h"
#include "engine/render/mesh_geometry.h"

namespace engine {
namespace {

Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

std::array<Vec2, 4> Corners(const Rect& box) {
    return {Vec2(box.x, box.y),
            {box.x + box.width, box.y},
            {box.x + box.width, box.y + box.height},
            {box.x, box.y + box.height}};
}

// The part of a convex polygon that lies inside another, anticlockwise one.
std::vector<Vec2> Intersect(std::vector<Vec2> polygon, std::span<const Vec2> frame) {
    for (size_t i = 0; i < frame.size() && !polygon.empty(); ++i) {
        const Vec2 from = frame[i], along = frame[(i + 1) % frame.size()] - from;
        const auto side = [&](Vec2 p) { return along.x * (p.y - from.y) - along.y * (p.x - from.x); };
        std::vector<Vec2> kept;
        for (size_t j = 0; j < polygon.size(); ++j) {
            const Vec2 a = polygon[j], b = polygon[(j + 1) % polygon.size()];
            const float sideA = side(a), sideB = side(b);
            if (sideA >= 0) kept.push_back(a);
            if ((sideA >= 0) != (sideB >= 0)) kept.push_back(glm::mix(a, b, sideA / (sideA - sideB)));
        }
        polygon = std::move(kept);
    }
    return polygon;
}

constexpr float kSmoothEdge = 1.5f;  // canvas units around a shape for its smooth edge

}  // namespace

// A rectangle whose `coord` runs evenly from its lower left to its upper right corner.
struct CanvasPainter::Quad {
    Rect box;
    Vec2 lowerLeft, upperRight;  // `coord` at these two corners
    CanvasVertex corner;
    Color top, bottom;
    Rect colored;  // between whose lower and upper edge the colours run
};

CanvasPainter::CanvasPainter(PaintedGraphic& target, Rect box, const Mat4& toWorld)
    : target_(target), box_(box), toWorld_(toWorld) {}

void CanvasPainter::AddPolygon(const Quad& quad, std::span<const Vec2> points) {
    const auto corner = [&](Vec2 point) {
        CanvasVertex vertex = quad.corner;
        const Vec2 part = (point - Vec2(quad.box.x, quad.box.y)) / Vec2(quad.box.width, quad.box.height);
        const float height = quad.colored.height > 0 ? (point.y - quad.colored.y) / quad.colored.height : 0;
        vertex.position = Vec3(toWorld_ * Vec4(point, 0, 1));
        vertex.coord = glm::mix(quad.lowerLeft, quad.upperRight, part);
        vertex.color = MeshVertex::PackColor(Lerp(quad.bottom, quad.top, Clamp01(height)) * target_.tint);
        vertex.mask = target_.mask;
        return vertex;
    };
    if (points.size() < 3) return;
    for (const Vec2 point : points) target_.corners.push_back(corner(point));
    target_.fans.push_back(static_cast<uint8_t>(points.size()));
}

void CanvasPainter::Add(const Quad& quad) {
    if (!(quad.box.width > 0 && quad.box.height > 0)) return;
    const std::array corners = Corners(quad.box);
    if (cuts_.empty()) return AddPolygon(quad, corners);
    for (const std::vector<Vec2>& cut : cuts_)
        AddPolygon(quad, Intersect({corners.begin(), corners.end()}, cut));
}

void CanvasPainter::RoundRect(const Rect& box, const Surface& surface) {
    const float edge = kSmoothEdge + surface.softness;
    const Vec2 half{box.width / 2, box.height / 2};
    const Rect around{box.x - edge, box.y - edge, box.width + edge * 2, box.height + edge * 2};
    Quad quad{around, -half - edge, half + edge, {}, surface.top, surface.bottom, box};
    quad.corner.kind = CanvasVertex::Shape;
    quad.corner.shape = {half, std::min({surface.radius, half.x, half.y}), surface.softness};
    quad.corner.slide = surface.slide;
    quad.corner.outline = MeshVertex::PackColor(surface.outlineColor * target_.tint);
    quad.corner.outlineWidth = surface.outline;
    Add(quad);
}

void CanvasPainter::Picture(const Rect& box, const Rect& part, const Texture* texture, Color color) {
    Quad quad{box, {part.x, part.y + part.height}, {part.x + part.width, part.y}, {}, color, color, box};
    const bool icon = !texture || texture == &IconAtlas::Shared().Picture();
    quad.corner.kind = icon ? CanvasVertex::Icon : CanvasVertex::Picture;
    if (!icon) target_.picture = texture;
    Add(quad);
}

void CanvasPainter::Letter(const Rect& box, const Rect& part, float edge, float softness, Color color,
                           Over over) {
    Quad quad{box, {part.x, part.y + part.height}, {part.x + part.width, part.y}, {}, color, color, box};
    quad.corner.kind = CanvasVertex::Letter;
    quad.corner.shape = {edge, softness, over.edge, 0};
    quad.corner.slide = over.away;
    Add(quad);
}

void CanvasPainter::CutBox(const Rect& box) {
    const std::array corners = Corners(box);
    cuts_.assign(1, {corners.begin(), corners.end()});
}

void CanvasPainter::CutSector(float part, bool clockwise) {
    cuts_.clear();
    if (part >= 1) return CutBox({-1e5f, -1e5f, 2e5f, 2e5f});
    const Vec2 middle = box_.Center();
    const float far = (box_.width + box_.height) * 4;
    const auto ray = [&](float turn) {
        const float angle = turn * 2 * kPi * (clockwise ? 1.0f : -1.0f);
        return middle + Vec2(std::sin(angle), std::cos(angle)) * far;
    };
    // Quarters, as a cut has to be convex.
    for (float from = 0; from < part; from += 0.25f) {
        const Vec2 a = ray(from), b = ray(std::min(from + 0.25f, part));
        cuts_.push_back(clockwise ? std::vector{middle, b, a} : std::vector{middle, a, b});
    }
    // With `part` 0 nothing may stay, so the only piece lies far away.
    if (cuts_.empty()) cuts_.push_back({Vec2(1e6f), Vec2(1e6f + 10, 1e6f), Vec2(1e6f, 1e6f + 10)});
}

}  // namespace engine
