#include "engine/render/texture.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstring>

#include "engine/core/error.h"
#include "engine/render/sprite.h"

namespace engine {
namespace {
int BytesPerPixel(Texture::Format format) { return format == Texture::Format::Color ? 4 : 1; }
}  // namespace

Texture::Texture(int width, int height, Format format) : width_(width), height_(height), format_(format) {
    if (width <= 0 || height <= 0) throw Error("a texture needs a width and a height above 0");
}

Texture::Texture(Picture picture) : width_(picture.width), height_(picture.height) {
    if (width_ <= 0 || height_ <= 0) throw Error("a texture needs a width and a height above 0");
    pixels_ = std::move(picture.pixels);
}

Texture::~Texture() = default;

void Texture::SetWrap(Wrap wrap) {
    wrap_ = wrap;
    samplingChanged_ = true;
}

void Texture::MakePixels() { pixels_.resize(static_cast<size_t>(width_) * height_ * BytesPerPixel(format_)); }

void Texture::Write(int x, int y, int width, int height, const uint8_t* pixels) {
    if (width <= 0 || height <= 0) return;
    if (x < 0 || y < 0 || x + width > width_ || y + height > height_)
        throw Error("a texture was written outside its edges");
    MakePixels();
    const size_t bytes = static_cast<size_t>(BytesPerPixel(format_));
    for (int row = 0; row < height; ++row)
        std::memcpy(&pixels_[(static_cast<size_t>(y + row) * width_ + x) * bytes],
                    pixels + static_cast<size_t>(row) * width * bytes, width * bytes);
    const bool unchanged = changedFrom_ == changedTo_;
    changedFrom_ = unchanged ? y : std::min(changedFrom_, y);
    changedTo_ = unchanged ? y + height : std::max(changedTo_, y + height);
}

void Texture::ApplySampling() const {
    const bool mipmaps = !pixels_.empty() && format_ == Format::Color;
    const GLint wrap = wrap_ == Wrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, mipmaps ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
}

void Texture::Bind(int unit) {
    MakePixels();
    const bool fresh = texture_.Prepare();
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, texture_.Id());
    const bool color = format_ == Format::Color;
    const GLenum format = color ? GL_RGBA : GL_RED;
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    if (fresh) {
        glTexImage2D(GL_TEXTURE_2D, 0, color ? GL_RGBA8 : GL_R8, width_, height_, 0, format, GL_UNSIGNED_BYTE,
                     pixels_.data());
        if (!color) {
            const GLint coverage[] = {GL_ONE, GL_ONE, GL_ONE, GL_RED};
            glTexParameteriv(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_RGBA, coverage);
        }
    } else if (changedTo_ > changedFrom_) {
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, changedFrom_, width_, changedTo_ - changedFrom_, format,
                        GL_UNSIGNED_BYTE,
                        &pixels_[static_cast<size_t>(changedFrom_) * width_ * BytesPerPixel(format_)]);
    }
    const bool pixelsChanged = fresh || changedTo_ > changedFrom_;
    if (fresh || samplingChanged_) ApplySampling();
    if ((pixelsChanged || samplingChanged_) && color) glGenerateMipmap(GL_TEXTURE_2D);
    changedFrom_ = changedTo_ = 0;
    samplingChanged_ = false;
}

std::shared_ptr<Sprite> Sprite::Whole(std::shared_ptr<Texture> texture) {
    auto sprite = std::make_shared<Sprite>();
    sprite->area = {0, 0, static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
    sprite->texture = std::move(texture);
    return sprite;
}

}  // namespace engine
