#include "game/spare/parts/mesh_generators.h"

#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"

namespace game {
namespace {
constexpr int kBarSides = 64;
constexpr float kSmallestChange = 0.005f;  // of a progress bar's value that is worth a new mesh
}  // namespace

void MeshGenerator::GenerateMesh() {
    mesh_ = Mesh();
    ConstructMesh();
    Object().GetOrAddComponent<MeshRenderer>().SetMesh(mesh_.Share());
}

void MeshGenerator::AddTriangle(Vec3 a, Vec3 b, Vec3 c, std::initializer_list<Vec2> uvs) {
    mesh_.AddTriangle(a, b, c);
    AddUVs(uvs);
}
void MeshGenerator::AddQuad(Vec3 a, Vec3 b, Vec3 c, Vec3 d, std::initializer_list<Vec2> uvs) {
    mesh_.AddQuad(a, b, c, d);
    AddUVs(uvs);
}

void MeshGenerator::AddTriangleFan(Vec3 corner, std::initializer_list<Vec2> uvs) {
    AddUVs(uvs);
    const auto next = static_cast<uint32_t>(mesh_.positions.size());
    mesh_.positions.push_back(corner);
    if (next > 1) mesh_.submeshes[0].insert(mesh_.submeshes[0].end(), {0, next, next - 1});
}

void MeshGenerator::AddQuadStrip(Vec3 a, Vec3 b, std::initializer_list<Vec2> uvs) {
    AddUVs(uvs);
    const auto next = static_cast<uint32_t>(mesh_.positions.size());
    mesh_.positions.insert(mesh_.positions.end(), {a, b});
    if (next > 1)
        mesh_.submeshes[0].insert(mesh_.submeshes[0].end(),
                                  {next - 2, next, next - 1, next - 1, next, next + 1});
}

void MeshGenerator::GenerateCircleSector(float radius, float from, float to, int points) {
    AddTriangleFan(kZero);
    for (int i = 0; i < points; ++i)
        AddTriangleFan(Vec3(
            AngleVec(Lerp(from, to, static_cast<float>(i) / static_cast<float>(points - 1)), radius), 0));
}

void MeshGenerator::GenerateRingSector(float inner, float outer, float from, float to, int points) {
    for (int i = 0; i < points; ++i) {
        const Vec2 out = AngleVec(Lerp(from, to, static_cast<float>(i) / static_cast<float>(points - 1)));
        AddQuadStrip(Vec3(out * inner, 0), Vec3(out * outer, 0));
    }
}
void MeshGenerator::GenerateRingSectorUV(float inner, float outer, float from, float to, int sides) {
    const size_t before = mesh_.positions.size();
    GenerateRingSector(inner, outer, from, to, sides);
    for (size_t i = before; i < mesh_.positions.size(); i += 2)
        AddUVs({Vec2(0.5f), Vec2(0.5f) + Vec2(mesh_.positions[i + 1]) / outer * 0.5f});
}

void ProgressBarMesh::ConstructMesh() {
    shown_ = value.Value();
    GenerateRingSectorUV(R0, R1, -360 * shown_, 0, kBarSides);
}

void ProgressBarMesh::OnLateFrame() {
    if (std::abs(value.Value() - shown_) > kSmallestChange) GenerateMesh();
}

}  // namespace game
