#include "engine/render/mesh_geometry.h"

#include <cstddef>

#include "engine/render/mesh.h"

namespace engine {

uint32_t MeshVertex::PackNormal(Vec3 normal) {
    uint32_t packed = 0;
    for (int i = 0; i < 3; ++i) {
        const int value = static_cast<int>(std::lround(glm::clamp(normal[i], -1.0f, 1.0f) * 127));
        packed |= static_cast<uint32_t>(value & 255) << (8 * i);
    }
    return packed;
}

uint32_t MeshVertex::PackColor(Color color) {
    const auto byte = [](float value) { return static_cast<uint32_t>(Clamp01(value) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

std::vector<VertexValue> MeshVertex::Layout() {
    using Type = VertexValue::Type;
    return {{0, 3, Type::Float, offsetof(MeshVertex, position)},
            {1, 4, Type::SignedByte, offsetof(MeshVertex, normal)},
            {2, 2, Type::Float, offsetof(MeshVertex, uv)},
            {3, 4, Type::UnitByte, offsetof(MeshVertex, color)},
            {4, 1, Type::Whole, offsetof(MeshVertex, place)}};
}

uint32_t MeshGeometry::NextNumber() {
    static uint32_t last = 0;
    return ++last;
}

MeshGeometry::Range MeshGeometry::Submesh(int submesh) const {
    return submesh < SubmeshCount() ? all_[submesh] : Range{};
}

void MeshGeometry::Update(std::span<const Mesh* const> meshes) {
    bool changed = geometry_.Empty() || versions_.size() != meshes.size();
    for (size_t i = 0; i < meshes.size() && !changed; ++i) changed = versions_[i] != meshes[i]->Version();
    if (!changed) return;

    versions_.clear();
    std::vector<MeshVertex> vertices;
    std::vector<uint32_t> firstVertex;
    size_t submeshCount = 0;
    for (size_t i = 0; i < meshes.size(); ++i) {
        const Mesh& mesh = *meshes[i];
        versions_.push_back(mesh.Version());
        firstVertex.push_back(static_cast<uint32_t>(vertices.size()));
        submeshCount = std::max(submeshCount, mesh.submeshes.size());
        const std::vector<Vec3> normals = mesh.NormalsOrComputed();
        for (size_t v = 0; v < mesh.positions.size(); ++v)
            vertices.push_back({mesh.positions[v], MeshVertex::PackNormal(normals[v]),
                                v < mesh.uvs.size() ? mesh.uvs[v] : Vec2(0),
                                v < mesh.colors.size() ? MeshVertex::PackColor(mesh.colors[v]) : ~0u,
                                static_cast<int32_t>(i)});
    }

    std::vector<uint32_t> indices;
    ranges_.assign(meshes.size(), std::vector<Range>(submeshCount));
    all_.assign(submeshCount, {});
    for (size_t submesh = 0; submesh < submeshCount; ++submesh) {
        all_[submesh].first = static_cast<int>(indices.size());
        for (size_t i = 0; i < meshes.size(); ++i) {
            Range& range = ranges_[i][submesh];
            range.first = static_cast<int>(indices.size());
            if (submesh >= meshes[i]->submeshes.size()) continue;
            for (const uint32_t index : meshes[i]->submeshes[submesh])
                if (index < meshes[i]->positions.size()) indices.push_back(firstVertex[i] + index);
            range.count = static_cast<int>(indices.size()) - range.first;
        }
        all_[submesh].count = static_cast<int>(indices.size()) - all_[submesh].first;
    }
    indexCount_ = static_cast<int>(indices.size());
    geometry_.SetVertices(vertices);
    geometry_.SetIndices(indices);
}

}  // namespace engine
