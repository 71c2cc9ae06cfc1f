#pragma once
#include <array>
#include <memory>
#include <span>
#include <vector>

#include "engine/math/math.h"
#include "engine/render/drawing/camera_view.h"
#include "engine/render/mesh_geometry.h"
#include "engine/render/shader.h"

namespace engine {

class Material;
class Renderer;

// Everything that one picture shows. Renderers add what they have; then it is sorted, and what is alike
// becomes one draw call.
class DrawList {
public:
    // --- for renderers
    const CameraView& View() const { return view_; }
    // Where between two ticks the picture lies, 0 to 1.
    float Part() const { return part_; }
    bool Sees(const Bounds& bounds, bool castsShadow) const;

    struct MeshUse {
        MeshGeometry& geometry;
        int submesh = -1;  // -1: all of them
        // For a static batch: number of the one mesh to draw, which may be added only once in each picture.
        int batchPart = -1;
        Color tint = kWhite;
        bool additional = false;  // a further material over a mesh that is drawn already
    };
    // `places` has a matrix for each mesh of the geometry, or one for the mesh of `batchPart`. `bounds` holds
    // them all, in the world.
    void AddMesh(const Renderer& renderer, const Material& material, const MeshUse& use,
                 std::span<const Mat4> places, const Bounds& bounds);

    // Loose triangles, in world coordinates. Transparent things of a higher `order` are drawn over those of a
    // lower; within an order, the one whose `middle` is farther from the camera is drawn first.
    struct Corner {
        Vec3 position;
        Vec2 uv;
        Color color;
    };
    // A texture takes the place of the material's "_MainTex".
    void BeginShape(const Material& material, Vec3 middle, int order = 0, Texture* texture = nullptr);
    void AddQuad(const Corner& a, const Corner& b, const Corner& c, const Corner& d);
    void AddTriangles(std::span<const Corner> corners, std::span<const uint32_t> indices);

    // --- for CameraDrawer
    // Shader and textures, which must be the same for everything in one draw call.
    struct State {
        const Shader* shader;
        std::array<Texture*, 4> textures;  // by Shader::Property::place
        bool operator==(const State&) const = default;
    };
    // Coat: what is solid but no wall, and further materials over what is drawn already.
    enum class Pass : uint8_t { Solid, ThroughWalls, Coat, SeenThrough };
    struct Run {
        Pass pass;
        bool castsShadow;
        bool mirrored;
        uint16_t state;
        MeshGeometry* geometry;  // null: loose triangles
        int firstPlace;
        int placesEach;
        int instances;
        MeshGeometry::Range range;
        int firstPart, partCount;  // of a static batch: its ranges in BatchParts()
    };
    struct Parts {  // ranges of a static batch in the form the graphics card wants
        std::vector<int> counts;
        std::vector<const void*> offsets;
    };

    void Begin(const CameraView& view, float part);
    void Sort();
    const std::vector<Run>& Runs() const { return runs_; }
    const State& StateOf(const Run& run) const { return states_[run.state]; }
    const std::vector<Vec4>& Places() const { return rows_; }
    const std::vector<Vec4>& Materials() const { return materials_; }
    const std::vector<MeshVertex>& LooseVertices() const { return vertices_; }
    const std::vector<uint32_t>& LooseIndices() const { return sortedIndices_; }
    const Parts& BatchParts() const { return parts_; }
    float LowestGround() const { return lowest_ < 1e8f ? lowest_ : 0; }
    int MeshCount() const { return static_cast<int>(items_.size()); }

private:
    struct Place {  // rows of an affine matrix
        Vec4 x, y, z;
    };
    struct Item {
        uint64_t key;
        MeshGeometry* geometry;
        int submesh;
        int batchPart;  // its place in a static batch, or -1
        int firstPlace, placeCount;
        int firstIndex, indexCount;  // loose triangles
        Vec4 drawn;  // first row of its material, its tint as one number, its alpha, 1 if it gets shadows
        uint16_t state;
        Pass pass;
        bool castsShadow, mirrored;
    };
    struct Worn {
        float firstRow;
        uint16_t state;
        Pass pass;
    };
    Worn Wear(const Material& material, Texture* texture);
    void AddRow(const Item& item, const Place& place);
    int BatchRows(const Item& item);
    void AddRun(const Item& item);
    bool Extend(Run& run, const Item& item);
    void AddLoose(const Item& item, int place);

    CameraView view_;
    float part_ = 1;
    float lowest_ = 1e9f;
    std::vector<Item> items_;
    std::vector<Place> places_;
    std::vector<State> states_;
    std::vector<Vec4> materials_;
    std::vector<MeshVertex> vertices_;
    std::vector<uint32_t> indices_, sortedIndices_;
    std::vector<std::pair<uint64_t, uint32_t>> order_;
    std::vector<Run> runs_;
    std::vector<Vec4> rows_;
    std::vector<std::pair<MeshGeometry*, int>> batchRows_;  // where the places of each static batch begin
    Parts parts_;
    uint32_t picture_ = 0;
};

}  // namespace engine
