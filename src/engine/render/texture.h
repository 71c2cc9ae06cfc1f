#pragma once
#include <memory>
#include <vector>

#include "engine/math/math.h"
#include "engine/render/drawing/gpu_object.h"
#include "engine/render/picture.h"

namespace engine {

// A picture that surfaces, sprites and images show. Its pixels stay in memory and go to the graphics card
// when it is first drawn. Made without a picture, it takes no memory until it is written or drawn.
class Texture {
public:
    enum class Format { Color, Coverage };  // Coverage: one byte a pixel, drawn as white with that alpha
    enum class Wrap { Clamp, Repeat };

    Texture(int width, int height, Format format = Format::Color);
    explicit Texture(Picture picture);
    virtual ~Texture();

    int Width() const { return width_; }
    int Height() const { return height_; }
    Vec2 Size() const { return {width_, height_}; }

    void SetWrap(Wrap wrap);  // of the whole texture; Clamp to begin with

    // Replaces a rectangle; rows from top to bottom, without gaps.
    void Write(int x, int y, int width, int height, const uint8_t* pixels);

    // Binds it to a texture unit of the graphics card, sending what changed.
    virtual void Bind(int unit);

protected:
    struct NoPixels {};
    Texture(int width, int height, NoPixels) : width_(width), height_(height) {}
    void ApplySampling() const;

    int width_, height_;
    Format format_ = Format::Color;
    Wrap wrap_ = Wrap::Clamp;
    GpuObject texture_{GpuKind::Texture};

private:
    void MakePixels();
    std::vector<uint8_t> pixels_;          // empty until they are needed
    int changedFrom_ = 0, changedTo_ = 0;  // rows the graphics card does not know yet
    bool samplingChanged_ = true;
};

}  // namespace engine
