#include "engine/render/drawing/gpu_geometry.h"

#include <epoxy/gl.h>

namespace engine {

GpuGeometry::GpuGeometry(std::vector<VertexValue> layout, int vertexBytes, Use use)
    : layout_(std::move(layout)), vertexBytes_(vertexBytes), use_(use) {}

void GpuGeometry::Fill(GpuObject& buffer, uint32_t target, const void* data, size_t bytes, size_t& capacity) {
    if (!Gpu::Ready()) return;
    // A bound vertex array would remember this index buffer as its own.
    glBindVertexArray(0);
    if (buffer.Prepare()) capacity = 0;
    glBindBuffer(target, buffer.Id());
    if (use_ == Use::Still) {
        glBufferData(target, static_cast<GLsizeiptr>(bytes), data, GL_STATIC_DRAW);
        return;
    }
    // Fresh memory each time, so that the card need not finish with the old contents first.
    if (bytes > capacity) capacity = bytes + bytes / 2;
    glBufferData(target, static_cast<GLsizeiptr>(capacity), nullptr, GL_STREAM_DRAW);
    if (bytes > 0) glBufferSubData(target, 0, static_cast<GLsizeiptr>(bytes), data);
}

void GpuGeometry::SetVertices(const void* data, size_t bytes) {
    Fill(vertices_, GL_ARRAY_BUFFER, data, bytes, vertexCapacity_);
}
void GpuGeometry::SetIndices(std::span<const uint32_t> indices) {
    Fill(indices_, GL_ELEMENT_ARRAY_BUFFER, indices.data(), indices.size_bytes(), indexCapacity_);
}

void GpuGeometry::Bind() {
    const bool fresh = array_.Prepare();
    glBindVertexArray(array_.Id());
    if (!fresh) return;
    glBindBuffer(GL_ARRAY_BUFFER, vertices_.Id());
    for (const VertexValue& value : layout_) {
        const auto* offset = reinterpret_cast<const void*>(static_cast<intptr_t>(value.offset));
        glEnableVertexAttribArray(value.place);
        switch (value.type) {
            case VertexValue::Type::Float:
                glVertexAttribPointer(value.place, value.count, GL_FLOAT, GL_FALSE, vertexBytes_, offset);
                break;
            case VertexValue::Type::UnitByte:
                glVertexAttribPointer(value.place, value.count, GL_UNSIGNED_BYTE, GL_TRUE, vertexBytes_,
                                      offset);
                break;
            case VertexValue::Type::SignedByte:
                glVertexAttribPointer(value.place, value.count, GL_BYTE, GL_TRUE, vertexBytes_, offset);
                break;
            case VertexValue::Type::Whole:
                glVertexAttribIPointer(value.place, value.count, GL_INT, vertexBytes_, offset);
                break;
        }
    }
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_.Id());
}

void GpuGeometry::Draw(int firstIndex, int indexCount, int instances) {
    if (!vertices_.Exists() || !indices_.Exists() || indexCount <= 0 || instances <= 0) return;
    Bind();
    const auto* offset = reinterpret_cast<const void*>(static_cast<intptr_t>(firstIndex) * 4);
    glDrawElementsInstanced(GL_TRIANGLES, indexCount, GL_UNSIGNED_INT, offset, instances);
}

void GpuGeometry::DrawRanges(std::span<const int> indexCounts, std::span<const void* const> byteOffsets) {
    if (!vertices_.Exists() || !indices_.Exists() || indexCounts.empty()) return;
    Bind();
    glMultiDrawElements(GL_TRIANGLES, indexCounts.data(), GL_UNSIGNED_INT, byteOffsets.data(),
                        static_cast<GLsizei>(indexCounts.size()));
}

}  // namespace engine
