#include "engine/render/drawing/gpu_object.h"

#include <epoxy/gl.h>

#include <utility>

namespace engine {
namespace {
bool ready = false;
uint32_t generation = 0;
}  // namespace

bool Gpu::Ready() { return ready; }
uint32_t Gpu::Generation() { return generation; }
void Gpu::Open() {
    ready = true;
    ++generation;
}
void Gpu::Close() { ready = false; }

GpuObject::GpuObject(GpuObject&& other) noexcept
    : kind_(other.kind_), id_(std::exchange(other.id_, 0)), generation_(other.generation_) {}

GpuObject& GpuObject::operator=(GpuObject&& other) noexcept {
    std::swap(kind_, other.kind_);
    std::swap(id_, other.id_);
    std::swap(generation_, other.generation_);
    return *this;
}

bool GpuObject::Exists() const { return id_ != 0 && generation_ == generation && ready; }

bool GpuObject::Prepare() {
    if (Exists() || !ready) return false;
    switch (kind_) {
        case GpuKind::Buffer:
            glGenBuffers(1, &id_);
            break;
        case GpuKind::Texture:
            glGenTextures(1, &id_);
            break;
        case GpuKind::VertexArray:
            glGenVertexArrays(1, &id_);
            break;
        case GpuKind::Framebuffer:
            glGenFramebuffers(1, &id_);
            break;
        case GpuKind::Renderbuffer:
            glGenRenderbuffers(1, &id_);
            break;
        case GpuKind::Program:
            id_ = glCreateProgram();
            break;
    }
    generation_ = generation;
    return true;
}

void GpuObject::Free() {
    if (Exists()) {
        switch (kind_) {
            case GpuKind::Buffer:
                glDeleteBuffers(1, &id_);
                break;
            case GpuKind::Texture:
                glDeleteTextures(1, &id_);
                break;
            case GpuKind::VertexArray:
                glDeleteVertexArrays(1, &id_);
                break;
            case GpuKind::Framebuffer:
                glDeleteFramebuffers(1, &id_);
                break;
            case GpuKind::Renderbuffer:
                glDeleteRenderbuffers(1, &id_);
                break;
            case GpuKind::Program:
                glDeleteProgram(id_);
                break;
        }
    }
    id_ = 0;
}

}  // namespace engine
