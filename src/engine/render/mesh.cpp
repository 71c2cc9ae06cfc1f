#include "engine/render/mesh.h"

#include "engine/render/mesh_geometry.h"

namespace engine {
namespace {

uint64_t Checksum(const Mesh& mesh) {
    uint64_t sum = 0;
    const auto add = [&sum](const auto& list) {
        const std::string_view bytes(reinterpret_cast<const char*>(list.data()),
                                     list.size() * sizeof(*list.data()));
        sum = (sum ^ std::hash<std::string_view>()(bytes)) * 0x9e3779b97f4a7c15ull + list.size();
    };
    add(mesh.positions), add(mesh.normals), add(mesh.uvs), add(mesh.colors);
    for (const std::vector<uint32_t>& submesh : mesh.submeshes) add(submesh);
    return sum;
}

std::shared_ptr<MeshGeometry> GeometryOfEqual(const Mesh& mesh) {
    // Never destroyed, since meshes in static variables still need it while the program ends.
    static auto& all = *new std::unordered_map<uint64_t, std::weak_ptr<MeshGeometry>>;
    const uint64_t sum = Checksum(mesh);
    std::weak_ptr<MeshGeometry>& known = all[sum];
    if (std::shared_ptr<MeshGeometry> geometry = known.lock()) return geometry;
    const std::shared_ptr<MeshGeometry> made(new MeshGeometry, [sum](MeshGeometry* geometry) {
        all.erase(sum);
        delete geometry;
    });
    known = made;
    return made;
}

}  // namespace

Mesh::Mesh() = default;
Mesh::~Mesh() = default;
Mesh::Mesh(const Mesh& other)
    : positions(other.positions),
      normals(other.normals),
      uvs(other.uvs),
      colors(other.colors),
      submeshes(other.submeshes) {}

Mesh& Mesh::operator=(const Mesh& other) {
    positions = other.positions;
    normals = other.normals;
    uvs = other.uvs;
    colors = other.colors;
    submeshes = other.submeshes;
    Changed();
    return *this;
}

void Mesh::Changed() { ++version_; }

const Bounds& Mesh::LocalBounds() const {
    if (boundsVersion_ != version_) {
        boundsVersion_ = version_;
        bounds_ = positions.empty() ? Bounds{} : Bounds{positions.front(), positions.front()};
        for (const Vec3& position : positions) bounds_.Include(position);
    }
    return bounds_;
}

int Mesh::TriangleCount() const {
    size_t indices = 0;
    for (const auto& submesh : submeshes) indices += submesh.size();
    return static_cast<int>(indices / 3);
}

MeshGeometry& Mesh::Geometry() const {
    const bool changed = geometryVersion_ != version_;
    if (geometryVersion_ == 0) {
        geometry_ = GeometryOfEqual(*this);
    } else if (changed && !ownGeometry_) {
        geometry_ = std::make_shared<MeshGeometry>();
        ownGeometry_ = true;
    }
    geometryVersion_ = version_;
    const Mesh* self = this;
    if (ownGeometry_ || geometry_->Empty()) geometry_->Update({&self, 1});
    return *geometry_;
}

// --- building

void Mesh::Clear() {
    positions.clear();
    normals.clear();
    uvs.clear();
    colors.clear();
    submeshes.assign(1, {});
    Changed();
}

void Mesh::AddTriangle(Vec3 a, Vec3 b, Vec3 c, int submesh) {
    const auto first = static_cast<uint32_t>(positions.size());
    positions.insert(positions.end(), {a, b, c});
    if (submeshes.size() <= static_cast<size_t>(submesh)) submeshes.resize(submesh + 1);
    submeshes[submesh].insert(submeshes[submesh].end(), {first, first + 1, first + 2});
    Changed();
}

void Mesh::AddQuad(Vec3 a, Vec3 b, Vec3 c, Vec3 d, int submesh) {
    const auto first = static_cast<uint32_t>(positions.size());
    positions.insert(positions.end(), {a, b, c, d});
    if (submeshes.size() <= static_cast<size_t>(submesh)) submeshes.resize(submesh + 1);
    submeshes[submesh].insert(submeshes[submesh].end(),
                              {first, first + 1, first + 2, first, first + 2, first + 3});
    Changed();
}

std::vector<Vec3> Mesh::NormalsOrComputed() const {
    if (normals.size() == positions.size()) return normals;
    std::vector<Vec3> computed(positions.size(), kZero);
    for (const auto& submesh : submeshes)
        for (size_t i = 0; i + 2 < submesh.size(); i += 3) {
            const uint32_t a = submesh[i], b = submesh[i + 1], c = submesh[i + 2];
            // Its length grows with the triangle's area, so that large triangles count for more.
            const Vec3 normal = glm::cross(positions[b] - positions[a], positions[c] - positions[a]);
            computed[a] += normal, computed[b] += normal, computed[c] += normal;
        }
    for (Vec3& normal : computed) {
        const float length = glm::length(normal);
        normal = length > 0 ? normal / length : kUp;
    }
    return computed;
}

Mesh& Mesh::Add(const Mesh& other, const Mat4& place) {
    if (&other == this) return Add(Mesh(other), place);
    const size_t first = positions.size();
    const glm::mat3 turn(place);
    const glm::mat3 turnNormals = glm::transpose(glm::inverse(turn));
    const bool mirrored = glm::determinant(turn) < 0;

    if (first > 0 || !other.normals.empty()) {
        if (normals.size() != first) normals = NormalsOrComputed();
        const std::vector<Vec3> added = other.NormalsOrComputed();
        normals.resize(first + added.size());
        std::ranges::transform(added, normals.begin() + static_cast<std::ptrdiff_t>(first),
                               [&](const Vec3& normal) { return Normalized(turnNormals * normal); });
    }
    if (!uvs.empty() || !other.uvs.empty()) {
        uvs.resize(first);
        uvs.insert(uvs.end(), other.uvs.begin(), other.uvs.end());
        uvs.resize(first + other.positions.size());
    }
    if (!colors.empty() || !other.colors.empty()) {
        colors.resize(first, kWhite);
        colors.insert(colors.end(), other.colors.begin(), other.colors.end());
        colors.resize(first + other.positions.size(), kWhite);
    }
    positions.resize(first + other.positions.size());
    std::ranges::transform(other.positions, positions.begin() + static_cast<std::ptrdiff_t>(first),
                           [&](const Vec3& position) { return Vec3(place * Vec4(position, 1)); });
    if (submeshes.size() < other.submeshes.size()) submeshes.resize(other.submeshes.size());
    for (size_t i = 0; i < other.submeshes.size(); ++i) {
        const std::vector<uint32_t>& from = other.submeshes[i];
        std::vector<uint32_t>& to = submeshes[i];
        for (size_t corner = 0; corner + 2 < from.size(); corner += 3)
            for (const size_t which : {0, mirrored ? 2 : 1, mirrored ? 1 : 2})
                to.push_back(static_cast<uint32_t>(first) + from[corner + which]);
    }
    Changed();
    return *this;
}

namespace {
Mat4 PlaceOf(Vec3 position, Vec3 eulerAngles, Vec3 scale) {
    return glm::translate(Mat4(1), position) * glm::mat4_cast(FromEuler(eulerAngles)) *
           glm::scale(Mat4(1), scale);
}
}  // namespace

Mesh& Mesh::Add(const Mesh& other, Vec3 position, Vec3 eulerAngles, Vec3 scale) {
    return Add(other, PlaceOf(position, eulerAngles, scale));
}

Mesh& Mesh::Move(const Mat4& place) {
    const Mesh before = *this;
    Clear();
    return Add(before, place);
}
Mesh& Mesh::Move(Vec3 by) { return Move(PlaceOf(by, kZero, kOne)); }
Mesh& Mesh::Rotate(Vec3 eulerAngles) { return Move(PlaceOf(kZero, eulerAngles, kOne)); }

Mesh& Mesh::Paint(Color color) {
    colors.assign(positions.size(), color);
    Changed();
    return *this;
}

Mesh& Mesh::Flat() {
    const Mesh before = *this;
    Clear();
    submeshes.resize(before.submeshes.size());
    for (size_t i = 0; i < before.submeshes.size(); ++i)
        for (const uint32_t corner : before.submeshes[i]) {
            submeshes[i].push_back(static_cast<uint32_t>(positions.size()));
            positions.push_back(before.positions[corner]);
            if (!before.uvs.empty()) uvs.push_back(before.uvs[corner]);
            if (!before.colors.empty()) colors.push_back(before.colors[corner]);
        }
    normals = NormalsOrComputed();
    return *this;
}

}  // namespace engine
