#pragma once
#include <cstdint>

namespace engine {

// The graphics card, which can be used only while a window is open. Without one, everything that draws can
// still be created, changed and destroyed.
class Gpu {
public:
    static bool Ready();
    // How many OpenGL contexts there have been; objects of an earlier context are gone.
    static uint32_t Generation();

private:
    friend class Window;
    static void Open();
    static void Close();
};

enum class GpuKind { Buffer, Texture, VertexArray, Framebuffer, Renderbuffer, Program };

// An OpenGL object: made when it is first needed, made again in a new context, freed with this.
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
