#include "engine/render/drawing/mesh_slice.h"

#include <deque>

#include "engine/core/random.h"

namespace engine {
namespace {

struct Corner {
    Vec3 position{0}, normal{0};
    Vec2 uv{0};
    Color color = kWhite;
    float height = 0;  // above the plane

    static Corner Between(const Corner& a, const Corner& b) {
        // The same point to the last bit from whichever triangle the edge is seen.
        const auto key = [](const Corner& c) { return std::tuple(c.position.x, c.position.y, c.position.z); };
        const Corner &first = key(a) < key(b) ? a : b, &second = key(a) < key(b) ? b : a;
        const float part = first.height / (first.height - second.height);
        return {glm::mix(first.position, second.position, part),
                Normalized(glm::mix(first.normal, second.normal, part)), glm::mix(first.uv, second.uv, part),
                Lerp(first.color, second.color, part), 0};
    }
};

class Half {
public:
    Half(const Mesh& source, Mesh& target) : source_(source), target_(target) {
        target_.Clear();
        target_.submeshes.resize(source.submeshes.size());
        kept_.assign(source.positions.size(), kNone);
    }
    // A corner of the mesh keeps its number's neighbours; a new one has none.
    uint32_t Keep(uint32_t index, const Corner& corner) {
        if (kept_[index] == kNone) kept_[index] = Add(corner);
        return kept_[index];
    }
    uint32_t Add(const Corner& corner) {
        target_.positions.push_back(corner.position);
        target_.normals.push_back(corner.normal);
        if (!source_.uvs.empty()) target_.uvs.push_back(corner.uv);
        target_.colors.push_back(corner.color);
        return static_cast<uint32_t>(target_.positions.size() - 1);
    }
    void Triangle(uint32_t a, uint32_t b, uint32_t c, size_t submesh) {
        const auto at = [&](uint32_t i) { return target_.positions[i]; };
        if (at(a) == at(b) || at(b) == at(c) || at(c) == at(a)) return;
        if (target_.submeshes.size() <= submesh) target_.submeshes.resize(submesh + 1);
        target_.submeshes[submesh].insert(target_.submeshes[submesh].end(), {a, b, c});
    }

private:
    static constexpr uint32_t kNone = ~0u;
    const Mesh& source_;
    Mesh& target_;
    std::vector<uint32_t> kept_;  // where each corner of the mesh went
};

struct Cut {
    Vec3 from, to;
};

// Joins the cuts through single triangles to closed outlines.
std::vector<std::vector<Vec3>> Outlines(std::vector<Cut> cuts) {
    constexpr float kSeam = 1e-4f;  // units; round shapes do not close to the last bit
    std::vector<std::vector<Vec3>> outlines;
    while (!cuts.empty()) {
        std::vector<Vec3> outline;
        for (auto at = std::prev(cuts.end()); at != cuts.end();) {
            outline.push_back(at->from);
            const Vec3 next = at->to;
            *at = cuts.back();
            cuts.pop_back();
            at =
                std::ranges::find_if(cuts, [&](const Cut& c) { return glm::distance(c.from, next) < kSeam; });
        }
        if (outline.size() >= 3) outlines.push_back(std::move(outline));
    }
    return outlines;
}

// Fills an outline that runs anticlockwise by cutting off its ears. Returns indices, three a triangle.
std::vector<uint32_t> Fill(const std::vector<Vec2>& outline) {
    const auto cross = [](Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; };
    std::vector<uint32_t> left(outline.size()), triangles;
    for (uint32_t i = 0; i < left.size(); ++i) left[i] = i;
    while (left.size() > 3) {
        size_t ear = left.size();
        for (size_t i = 0; i < left.size() && ear == left.size(); ++i) {
            const uint32_t corners[] = {left[(i + left.size() - 1) % left.size()], left[i],
                                        left[(i + 1) % left.size()]};
            const Vec2 a = outline[corners[0]], b = outline[corners[1]], c = outline[corners[2]];
            if (cross(b - a, c - b) <= 0) continue;
            const bool free = std::ranges::none_of(left, [&](uint32_t other) {
                const Vec2 p = outline[other];
                if (std::ranges::find(corners, other) != std::end(corners)) return false;
                return cross(b - a, p - a) >= 0 && cross(c - b, p - b) >= 0 && cross(a - c, p - c) >= 0;
            });
            if (free) ear = i;
        }
        if (ear == left.size()) ear = 0;  // it crosses itself, or only straight lines are left
        triangles.insert(triangles.end(), {left[(ear + left.size() - 1) % left.size()], left[ear],
                                           left[(ear + 1) % left.size()]});
        left.erase(left.begin() + static_cast<std::ptrdiff_t>(ear));
    }
    triangles.insert(triangles.end(), left.begin(), left.end());
    return triangles;
}

void Close(const std::vector<Cut>& cuts, Vec3 normal, Color inside, size_t submesh, Half& above,
           Half& below) {
    const Vec3 right = Normalized(glm::cross(std::abs(normal.y) < 0.9f ? kUp : kRight, normal));
    const Vec3 up = glm::cross(normal, right);
    for (const std::vector<Vec3>& outline : Outlines(cuts)) {
        std::vector<Vec2> flat;
        float area = 0;
        for (const Vec3& point : outline) flat.push_back({glm::dot(point, right), glm::dot(point, up)});
        for (size_t i = 0; i < flat.size(); ++i) {
            const Vec2 a = flat[i], b = flat[(i + 1) % flat.size()];
            area += a.x * b.y - a.y * b.x;
        }
        if (area <= 0) continue;  // the inner wall of a hollow body
        std::vector<uint32_t> top, bottom;
        for (const Vec3& point : outline) {
            top.push_back(above.Add({point, -normal, Vec2(0), inside}));
            bottom.push_back(below.Add({point, normal, Vec2(0), inside}));
        }
        const std::vector<uint32_t> triangles = Fill(flat);
        for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
            const uint32_t a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
            above.Triangle(top[a], top[c], top[b], submesh);
            below.Triangle(bottom[a], bottom[b], bottom[c], submesh);
        }
    }
}

}  // namespace

MeshHalves Slice(const Mesh& mesh, Vec3 point, Vec3 normal, Color inside, int insideSubmesh) {
    MeshHalves halves;
    normal = Normalized(normal);
    if (normal == kZero) {
        halves.above = mesh;
        return halves;
    }
    Half above(mesh, halves.above), below(mesh, halves.below);
    const std::vector<Vec3> normals = mesh.NormalsOrComputed();
    std::vector<Cut> cuts;
    for (size_t submesh = 0; submesh < mesh.submeshes.size(); ++submesh) {
        const std::vector<uint32_t>& indices = mesh.submeshes[submesh];
        for (size_t i = 0; i + 2 < indices.size(); i += 3) {
            Corner corners[3];
            int higher = 0;
            for (int n = 0; n < 3; ++n) {
                const uint32_t index = indices[i + n];
                corners[n] = {mesh.positions[index], normals[index],
                              index < mesh.uvs.size() ? mesh.uvs[index] : Vec2(0),
                              index < mesh.colors.size() ? mesh.colors[index] : kWhite,
                              glm::dot(mesh.positions[index] - point, normal)};
                higher += corners[n].height >= 0;
            }
            if (higher == 0 || higher == 3) {
                Half& half = higher == 3 ? above : below;
                uint32_t kept[3];
                for (int n = 0; n < 3; ++n) kept[n] = half.Keep(indices[i + n], corners[n]);
                half.Triangle(kept[0], kept[1], kept[2], submesh);
                continue;
            }
            // One corner is alone on its side.
            int lone = 0;
            while ((corners[lone].height >= 0) != (higher == 1)) ++lone;
            const int next = (lone + 1) % 3, last = (lone + 2) % 3;
            const Corner first = Corner::Between(corners[lone], corners[next]);
            const Corner second = Corner::Between(corners[lone], corners[last]);
            Half& small = higher == 1 ? above : below;
            Half& large = higher == 1 ? below : above;
            small.Triangle(small.Keep(indices[i + lone], corners[lone]), small.Add(first), small.Add(second),
                           submesh);
            const uint32_t a = large.Keep(indices[i + next], corners[next]);
            const uint32_t b = large.Keep(indices[i + last], corners[last]);
            const uint32_t c = large.Add(second), d = large.Add(first);
            large.Triangle(a, b, c, submesh);
            large.Triangle(a, c, d, submesh);
            if (first.position == second.position) continue;
            if (higher == 1) {
                cuts.push_back({first.position, second.position});
            } else {
                cuts.push_back({second.position, first.position});
            }
        }
    }
    Close(cuts, normal, inside, static_cast<size_t>(std::max(insideSubmesh, 0)), above, below);
    halves.above.Changed();
    halves.below.Changed();
    return halves;
}

std::vector<Mesh> Shatter(const Mesh& mesh, int pieces, Color inside, int insideSubmesh) {
    std::deque<Mesh> left{mesh};
    // The piece that waits longest is always among the largest.
    for (int tries = pieces * 2; tries > 0 && std::ssize(left) < pieces; --tries) {
        const Mesh piece = std::move(left.front());
        left.pop_front();
        const Bounds& bounds = piece.LocalBounds();
        const Vec3 size = bounds.max - bounds.min;
        // Across its longest side, more or less.
        Vec3 normal(Random::Range(-0.5f, 0.5f), Random::Range(-0.5f, 0.5f), Random::Range(-0.5f, 0.5f));
        const int longest = size.x > size.y ? (size.x > size.z ? 0 : 2) : (size.y > size.z ? 1 : 2);
        normal[longest] = 1;
        const Vec3 middle = bounds.Center() + size * normal * Random::Range(-0.1f, 0.1f);
        MeshHalves halves = Slice(piece, middle, normal, inside, insideSubmesh);
        for (Mesh* half : {&halves.above, &halves.below})
            if (half->TriangleCount() > 0) left.push_back(std::move(*half));
    }
    return {std::make_move_iterator(left.begin()), std::make_move_iterator(left.end())};
}

}  // namespace engine
