#pragma once
#include <cstddef>
#include <span>
#include <vector>

#include "engine/render/drawing/gpu_object.h"

namespace engine {

// One value of a vertex, as a vertex shader reads it at `layout(location = place)`.
struct VertexValue {
    // UnitByte: 0..255 as 0..1; SignedByte: -127..127 as -1..1; Whole: a whole number of four bytes
    enum class Type { Float, UnitByte, SignedByte, Whole };
    int place = 0;
    int count = 1;  // numbers in it, 1 to 4
    Type type = Type::Float;
    int offset = 0;  // bytes from the vertex's start
};

// Vertices and indices on the graphics card, and how to read them.
class GpuGeometry {
public:
    enum class Use { Still, Streamed };  // Streamed: filled anew for nearly every drawing
    GpuGeometry(std::vector<VertexValue> layout, int vertexBytes, Use use = Use::Still);

    void SetVertices(const void* data, size_t bytes);
    void SetIndices(std::span<const uint32_t> indices);
    template <typename Vertex>
    void SetVertices(const std::vector<Vertex>& vertices) {
        SetVertices(vertices.data(), vertices.size() * sizeof(Vertex));
    }
    // Whether it has to be filled: it never was, or its OpenGL context is gone.
    bool Empty() const { return !vertices_.Exists(); }

    // Triangles from a range of the indices.
    void Draw(int firstIndex, int indexCount, int instances = 1);
    // Several ranges in one call.
    void DrawRanges(std::span<const int> indexCounts, std::span<const void* const> byteOffsets);

private:
    void Bind();
    void Fill(GpuObject& buffer, uint32_t target, const void* data, size_t bytes, size_t& capacity);

    std::vector<VertexValue> layout_;
    int vertexBytes_;
    Use use_;
    GpuObject array_{GpuKind::VertexArray};
    GpuObject vertices_{GpuKind::Buffer}, indices_{GpuKind::Buffer};
    size_t vertexCapacity_ = 0, indexCapacity_ = 0;
};

}  // namespace engine
