#include "templates/level_content/props/broken_pieces.h"

#include <numeric>

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
constexpr float kSmallest = 0.06f;             // metres; no edge of a collider is shorter
constexpr float kLightest = 1, kHeaviest = 6;  // kilograms

// Groups the mesh's corners: those in the same place belong together, and so do those of a triangle.
class Connections {
public:
    explicit Connections(const Mesh& mesh) : parents_(mesh.positions.size()) {
        std::iota(parents_.begin(), parents_.end(), size_t{0});
        std::map<std::array<int, 3>, size_t> places;
        for (size_t i = 0; i < parents_.size(); ++i) {
            const Vec3 at = mesh.positions[i] * 2000.0f;
            const std::array<int, 3> key{static_cast<int>(std::lround(at.x)),
                                         static_cast<int>(std::lround(at.y)),
                                         static_cast<int>(std::lround(at.z))};
            Join(i, places.try_emplace(key, i).first->second);
        }
        for (const auto& triangles : mesh.submeshes)
            for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
                Join(triangles[i], triangles[i + 1]);
                Join(triangles[i], triangles[i + 2]);
            }
    }
    size_t PartOf(size_t corner) {
        while (parents_[corner] != corner) corner = parents_[corner] = parents_[parents_[corner]];
        return corner;
    }

private:
    void Join(size_t a, size_t b) { parents_[PartOf(a)] = PartOf(b); }
    std::vector<size_t> parents_;
};

// Returns, for each corner of the mesh, the number of the piece to which it belongs.
std::vector<size_t> ShareOut(const Mesh& mesh, size_t pieces) {
    Connections connections(mesh);
    std::map<size_t, Bounds> parts;
    for (size_t i = 0; i < mesh.positions.size(); ++i) {
        const Vec3 at = mesh.positions[i];
        parts.try_emplace(connections.PartOf(i), Bounds{at, at}).first->second.Include(at);
    }
    std::vector<std::pair<size_t, Bounds>> bySize(parts.begin(), parts.end());
    const auto volume = [](const Bounds& box) {
        const Vec3 size = box.Size() + 0.02f;
        return size.x * size.y * size.z;
    };
    std::stable_sort(bySize.begin(), bySize.end(),
                     [&](const auto& a, const auto& b) { return volume(a.second) > volume(b.second); });
    const size_t leaders = std::min(pieces, bySize.size());
    std::map<size_t, size_t> pieceOf;
    for (size_t i = 0; i < bySize.size(); ++i) {
        size_t nearest = std::min(i, leaders - 1);
        for (size_t leader = 0; i >= leaders && leader < leaders; ++leader) {
            const auto away = [&](size_t other) {
                const Bounds& box = bySize[other].second;
                const Vec3 middle = bySize[i].second.Center();
                return glm::distance(middle, glm::clamp(middle, box.min, box.max));
            };
            if (away(leader) < away(nearest)) nearest = leader;
        }
        pieceOf[bySize[i].first] = nearest;
    }
    std::vector<size_t> shares(mesh.positions.size());
    for (size_t i = 0; i < shares.size(); ++i) shares[i] = pieceOf[connections.PartOf(i)];
    return shares;
}

std::vector<MeshPiece> Cut(const Mesh& mesh, int pieces) {
    const std::vector<size_t> shares = ShareOut(mesh, static_cast<size_t>(pieces));
    const std::vector<Vec3> normals = mesh.NormalsOrComputed();
    std::vector<Mesh> cut(static_cast<size_t>(pieces));
    std::vector<uint32_t> places(mesh.positions.size());
    for (Mesh& piece : cut) piece.submeshes.resize(mesh.submeshes.size());
    for (size_t i = 0; i < mesh.positions.size(); ++i) {
        Mesh& piece = cut[shares[i]];
        places[i] = static_cast<uint32_t>(piece.positions.size());
        piece.positions.push_back(mesh.positions[i]);
        piece.normals.push_back(normals[i]);
        if (!mesh.uvs.empty()) piece.uvs.push_back(mesh.uvs[i]);
        if (!mesh.colors.empty()) piece.colors.push_back(mesh.colors[i]);
    }
    for (size_t submesh = 0; submesh < mesh.submeshes.size(); ++submesh)
        for (const uint32_t corner : mesh.submeshes[submesh])
            cut[shares[corner]].submeshes[submesh].push_back(places[corner]);

    std::vector<MeshPiece> result;
    for (Mesh& piece : cut) {
        if (piece.positions.empty()) continue;
        piece.Changed();
        const Bounds box = piece.LocalBounds();
        piece.Move(-box.Center());
        result.push_back({piece.Share(), box.Center(), box.Size()});
    }
    return result;
}
}  // namespace

const std::vector<MeshPiece>& PiecesOf(const std::shared_ptr<Mesh>& mesh, int pieces) {
    static std::map<std::pair<std::shared_ptr<Mesh>, int>, std::vector<MeshPiece>> known;
    const auto [found, isNew] = known.try_emplace({mesh, pieces});
    if (isNew) {
        // Forgets meshes that were built for one level only, and that nobody else uses any more.
        std::erase_if(known, [](const auto& entry) { return entry.first.first.use_count() == 1; });
        found->second = Cut(*mesh, pieces);
    }
    return found->second;
}

void BreaksIntoPieces::OnStarted() {
    for (const MeshPiece& piece : PiecesOf(look->GetMesh(), pieces)) {
        SceneObject& object = brokenParent->AddChild("piece");
        object.SetLocalPosition(piece.middle);
        object.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) {
            renderer.SetMesh(piece.mesh);
            renderer.SetSharedMaterials(look->SharedMaterials());
            renderer.countsAsWall = false;
        });
        // The collider is smaller than the piece; otherwise overlapping pieces would push one another away.
        const Vec3 size = glm::max(piece.size * 0.8f, Vec3(kSmallest));
        object.AddComponent<BoxCollider>([&](BoxCollider& box) { box.SetSize(size); });
        object.AddComponent<Rigidbody>([&](Rigidbody& body) {
            body.SetMass(std::clamp(size.x * size.y * size.z * density, kLightest, kHeaviest));
        });
    }
}

SceneObject& AddPieces(SceneObject& object, MeshRenderer& look, int pieces) {
    SceneObject& broken = object.AddChild("broken");
    broken.SetActive(false);
    object.AddComponent<BreaksIntoPieces>([&](BreaksIntoPieces& breaks) {
        breaks.brokenParent = &broken;
        breaks.look = &look;
        breaks.pieces = pieces;
    });
    return broken;
}

}  // namespace game
