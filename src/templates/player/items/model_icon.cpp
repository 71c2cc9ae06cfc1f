#include "templates/player/items/model_icon.h"

#include <algorithm>

#include "engine/canvas/drawing.h"
#include "engine/render/mesh.h"
#include "game/base/game.h"
#include "templates/widgets/look.h"

namespace game {
namespace {
constexpr float kSize = 84;  // of 100 units, for the longer side
const Vec3 kLight = Normalized(Vec3(0.6f, 0.8f, -0.4f));

struct Face {
    std::array<Vec2, 3> corners;
    float depth;
    Color color;
};

// From the side and a little from above, turned so that the upper end points to the upper right corner.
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
            Face face{.depth = 0, .color = kWhite};
            Vec3 normal(0);
            for (size_t corner = 0; corner < 3; ++corner) {
                const uint32_t index = indices[i + corner];
                const Vec3 seen = view * model.positions[index];
                face.corners[corner] = {seen.x, seen.y};
                face.depth += seen.z;
                normal += view * normals[index];
            }
            if (normal.z > 0) continue;  // its back
            if (!model.colors.empty()) face.color = model.colors[indices[i]].WithAlpha(1);
            const float light = glm::dot(Normalized(normal), kLight);
            face.color =
                light > 0 ? Lerp(face.color, kWhite, light * 0.35f) : Lerp(face.color, kInk, -light * 0.35f);
            faces.push_back(face);
        }
    std::ranges::sort(faces, std::greater(), &Face::depth);
    return faces;
}

}  // namespace

void DrawModel(Drawing& drawing, const Mesh& model) {
    std::vector<Face> faces = FacesOf(model, View(model.LocalBounds()));
    Vec2 min(1e9f), max(-1e9f);
    for (const Face& face : faces)
        for (const Vec2 corner : face.corners) min = glm::min(min, corner), max = glm::max(max, corner);
    const Vec2 middle = (min + max) * 0.5f;
    const float scale = kSize / std::max(max.x - min.x, max.y - min.y);
    for (const Face& face : faces) {
        std::vector<Vec2> corners;
        for (const Vec2 corner : face.corners) corners.push_back((corner - middle) * scale + Vec2(50));
        const Contour shape = Contour::Polygon(corners);
        drawing.Fill(shape, face.color);
        drawing.Stroke(shape, 0.7f, face.color);  // or the ground would shine through between two faces
    }
    drawing.Rim(4, kInk);
}

void DrawUpgradeMark(Drawing& drawing) {
    const Contour arrow =
        Contour::Polygon({{78, 44}, {97, 23}, {86, 23}, {86, 5}, {70, 5}, {70, 23}, {59, 23}}, 2);
    drawing.Stroke(arrow, 9, kInk);
    drawing.Fill(arrow, kGreenKey.top, kGreenKey.below);
}

}  // namespace game
