#pragma once
#include "engine/render/texture.h"

namespace engine {

// A texture that is drawn into: a camera's picture, to be shown on a surface or in a window.
class RenderTexture final : public Texture {
public:
    RenderTexture(int width, int height) : Texture(width, height, NoPixels{}) {}

    void Bind(int unit) override;
    // What is drawn next goes into this, until another target is chosen. The top row comes first, as in every
    // texture, so whoever draws turns the picture upside down.
    void BindAsTarget();
    // The picture as it is now; transparent without a graphics card.
    Picture Read();

private:
    void Prepare();
    GpuObject frame_{GpuKind::Framebuffer}, depth_{GpuKind::Renderbuffer};
};

}  // namespace engine
