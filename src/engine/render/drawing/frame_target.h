#pragma once
#include "engine/render/drawing/gpu_object.h"

namespace engine {

// What cameras draw into before the picture is shown: it can have several samples a pixel, so that edges are
// smooth.
class FrameTarget {
public:
    // Makes it the target, in this size.
    void Begin(int width, int height, int samples);
    void Bind() const;
    // Copies the finished picture to the target that is bound now.
    void Show() const;

private:
    GpuObject frame_{GpuKind::Framebuffer}, color_{GpuKind::Renderbuffer}, depth_{GpuKind::Renderbuffer};
    int width_ = 0, height_ = 0, samples_ = -1;
};

// A depth texture that shaders read.
class DepthTarget {
public:
    // With `compared`, shaders read no depth, but 0 for a point that lies behind what was drawn, else 1.
    explicit DepthTarget(bool compared) : compared_(compared) {}
    void Begin(int size);
    void BindTexture(int unit);

private:
    void Prepare(int size);
    bool compared_;
    GpuObject frame_{GpuKind::Framebuffer}, texture_{GpuKind::Texture};
    int size_ = 0;
};

// A texture that a shader fills as a whole, such as a softened copy of another texture.
class ColorTarget {
public:
    void Begin(int size);
    void BindTexture(int unit);

private:
    GpuObject frame_{GpuKind::Framebuffer}, texture_{GpuKind::Texture};
    int size_ = 0;
};

}  // namespace engine
