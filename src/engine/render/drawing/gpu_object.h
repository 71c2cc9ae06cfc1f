#pragma once
#include <cstdint>

namespace engine {

// The graphics card, as far as there is one: only an open window brings it. Without it everything that draws
// can be made, changed and destroyed all the same.
class Gpu {
public:
    static bool Ready();
    // Counts the contexts there have been; what was made in an earlier one is gone.
    static uint32_t Generation();

private:
    friend class Window;
    static void Open();
    static void Close();
};

enum class GpuKind { Buffer, Texture, VertexArray, Framebuffer, Renderbuffer, Program };

// One thing on the graphics card: made when it is first needed, made again in a new context, freed with this.
class GpuObject {
public:
    explicit GpuObject(GpuKind kind) : kind_(kind) {}
    GpuObject(GpuObject&& other) noexcept;
    GpuObject& operator=(GpuObject&& other) noexcept;
    ~GpuObject() { Free(); }

    // Makes it when there is none in this context; true when it is new and has to be filled.
    bool Prepare();
    uint32_t Id() const { return id_; }
    bool Exists() const;
    void Free();

private:
    GpuKind kind_;
    uint32_t id_ = 0;
    uint32_t generation_ = 0;
};

}  // namespace engine
