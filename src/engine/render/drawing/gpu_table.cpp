#include "engine/render/drawing/gpu_table.h"

#include <epoxy/gl.h>

#include <algorithm>

namespace engine {

void GpuTable::Fill(const Vec4* rows, size_t count) {
    if (buffer_.Prepare()) capacity_ = 0;
    glBindBuffer(GL_TEXTURE_BUFFER, buffer_.Id());
    const size_t bytes = count * sizeof(Vec4);
    if (bytes > capacity_ || capacity_ == 0) capacity_ = std::max<size_t>(bytes + bytes / 2, 4096);
    // Fresh memory, so that the card need not finish with the old contents first.
    glBufferData(GL_TEXTURE_BUFFER, static_cast<GLsizeiptr>(capacity_), nullptr, GL_STREAM_DRAW);
    if (bytes > 0) glBufferSubData(GL_TEXTURE_BUFFER, 0, static_cast<GLsizeiptr>(bytes), rows);
}

void GpuTable::Bind(int unit) {
    const bool fresh = texture_.Prepare();
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_BUFFER, texture_.Id());
    if (fresh) glTexBuffer(GL_TEXTURE_BUFFER, GL_RGBA32F, buffer_.Id());
}

}  // namespace engine
