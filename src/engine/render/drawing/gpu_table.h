#pragma once
#include <cstddef>

#include "engine/math/math.h"
#include "engine/render/drawing/gpu_object.h"

namespace engine {

// Rows of four numbers that shaders read by index, from a `uniform samplerBuffer`.
class GpuTable {
public:
    void Fill(const Vec4* rows, size_t count);
    void Bind(int unit);

private:
    GpuObject buffer_{GpuKind::Buffer}, texture_{GpuKind::Texture};
    size_t capacity_ = 0;  // bytes
};

}  // namespace engine
