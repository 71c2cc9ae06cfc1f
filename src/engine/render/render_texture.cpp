#include "engine/render/render_texture.h"

#include <epoxy/gl.h>

namespace engine {

void RenderTexture::Prepare() {
    if (!texture_.Prepare()) return;
    glBindTexture(GL_TEXTURE_2D, texture_.Id());
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width_, height_, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    ApplySampling();
    depth_.Prepare();
    glBindRenderbuffer(GL_RENDERBUFFER, depth_.Id());
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width_, height_);
    frame_.Prepare();
    glBindFramebuffer(GL_FRAMEBUFFER, frame_.Id());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture_.Id(), 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depth_.Id());
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
}

void RenderTexture::Bind(int unit) {
    glActiveTexture(GL_TEXTURE0 + unit);
    Prepare();
    glBindTexture(GL_TEXTURE_2D, texture_.Id());
}

void RenderTexture::BindAsTarget() {
    Prepare();
    glBindFramebuffer(GL_FRAMEBUFFER, frame_.Id());
    glViewport(0, 0, width_, height_);
}

Picture RenderTexture::Read() {
    Picture picture(width_, height_);
    if (!Gpu::Ready()) return picture;
    Prepare();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame_.Id());
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    return picture;
}

}  // namespace engine
