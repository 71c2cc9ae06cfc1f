#include "templates/player/items/model_icon.h"

#include <algorithm>
#include <limits>

#include "engine/canvas/drawing.h"
#include "engine/render/mesh.h"
#include "game/base/game.h"
#include "templates/widgets/look.h"

namespace game {
namespace {
constexpr float kSize = 84;  // width or height of the drawn model, in a picture that is 100 wide and high
const Vec3 kLight = Normalized(Vec3(0.6f, 0.8f, -0.4f));

struct Face {
    std::array<Vec3, 3> corners;  // z: how far away
    Color color;
};

// From the side and a little from above, turned so that a standing model's top, or a lying model's front,
// points to the upper right corner.
Quat View(const Bounds& bounds) {
    const Vec3 size = bounds.max - bounds.min;
    const bool upright = size.y > size.z;
    return AngleAxis(upright ? 40 : -35, -kForward) * AngleAxis(-12, kRight) *
           AngleAxis(upright ? 60 : 90, kUp);
}

std::vector<Face> FacesOf(const Mesh& model, const Quat& view) {
    const std::vector<Vec3> normals = model.NormalsOrComputed();
    std::vector<Face> faces;
    for (const std::vector<uint32_t>& indices : model.submeshes)
        for (size_t i = 0; i + 2 < indices.size(); i += 3) {
            Face face{.color = kWhite};
            Vec3 normal(0);
            for (size_t corner = 0; corner < 3; ++corner) {
                const uint32_t index = indices[i + corner];
                face.corners[corner] = view * model.positions[index];
                normal += view * normals[index];
            }
            if (normal.z > 0) continue;  // seen from behind
            if (!model.colors.empty()) face.color = model.colors[indices[i]].WithAlpha(1);
            const float light = glm::dot(Normalized(normal), kLight);
            face.color =
                light > 0 ? Lerp(face.color, kWhite, light * 0.35f) : Lerp(face.color, kInk, -light * 0.35f);
            faces.push_back(face);
        }
    return faces;
}

// A depth buffer: for each point of a square, the nearest face. The parts of a model stick in each other, so
// sorting the faces would not do.
class NearestFaces {
public:
    NearestFaces(int side, const std::vector<Face>& faces)
        : side_(side), points_(static_cast<size_t>(side) * side) {
        for (const Face& face : faces) Add(face);
    }

    // The mean of a point and its eight neighbours.
    Color Around(Vec2 place) {
        Color sum = kClear;
        for (int y = -1; y <= 1; ++y)
            for (int x = -1; x <= 1; ++x) {
                const Face* face = At(static_cast<int>(place.x) + x, static_cast<int>(place.y) + y).face;
                if (!face) continue;
                const Color& color = face->color;
                sum = {sum.r + color.r, sum.g + color.g, sum.b + color.b, sum.a + 1};
            }
        return sum.a == 0 ? kClear : Color{sum.r / sum.a, sum.g / sum.a, sum.b / sum.a, sum.a / 9};
    }

private:
    struct Point {
        float depth = std::numeric_limits<float>::max();
        const Face* face = nullptr;
    };
    Point& At(int x, int y) { return points_[static_cast<size_t>(y) * side_ + x]; }

    void Add(const Face& face) {
        const auto& [a, b, c] = face.corners;
        const Vec3 normal = glm::cross(b - a, c - a);
        if (normal.z == 0) return;
        const Vec2 slope = Vec2(normal) / -normal.z;
        const auto isWithin = [&](Vec2 place, Vec2 from, Vec2 to) {
            const Vec2 edge = to - from, way = place - from;
            return (edge.x * way.y - edge.y * way.x) * normal.z >= 0;
        };
        const auto point = [&](float at) { return std::clamp(static_cast<int>(at), 0, side_ - 1); };
        const Vec3 min = glm::min(a, glm::min(b, c)), max = glm::max(a, glm::max(b, c));
        for (int y = point(min.y); y <= point(max.y); ++y)
            for (int x = point(min.x); x <= point(max.x); ++x) {
                const Vec2 place(x + 0.5f, y + 0.5f);
                if (!isWithin(place, a, b) || !isWithin(place, b, c) || !isWithin(place, c, a)) continue;
                const float depth = a.z + glm::dot(slope, place - Vec2(a));
                if (Point& seen = At(x, y); depth < seen.depth) seen = {depth, &face};
            }
    }

    int side_;
    std::vector<Point> points_;
};

}  // namespace

void DrawModel(Drawing& drawing, const Mesh& model) {
    std::vector<Face> faces = FacesOf(model, View(model.LocalBounds()));
    Vec3 min(1e9f), max(-1e9f);
    for (const Face& face : faces)
        for (const Vec3 corner : face.corners) min = glm::min(min, corner), max = glm::max(max, corner);
    const Vec3 middle = (min + max) * 0.5f;
    const int side = drawing.Pixels() * 3;  // nine points to a pixel, for smooth edges
    const float unit = static_cast<float>(side) / 100;
    const float scale = kSize * unit / std::max(max.x - min.x, max.y - min.y);
    for (Face& face : faces)
        for (Vec3& corner : face.corners) corner = (corner - middle) * scale + Vec3(50 * unit);
    NearestFaces seen(side, faces);
    drawing.Paint([&](Vec2 place) { return seen.Around(place * unit); });
    drawing.Rim(4, kInk);
}

void DrawUpgradeMark(Drawing& drawing) {
    const Contour arrow =
        Contour::Polygon({{75, 44}, {94, 23}, {83, 23}, {83, 5}, {67, 5}, {67, 23}, {56, 23}}, 2);
    drawing.Stroke(arrow, 9, kInk);
    drawing.Fill(arrow, kGreenKey.top, kGreenKey.below);
}

}  // namespace game
