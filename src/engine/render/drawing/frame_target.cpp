#include "engine/render/drawing/frame_target.h"

#include <epoxy/gl.h>

namespace engine {

void FrameTarget::Begin(int width, int height, int samples) {
    const bool fresh = frame_.Prepare();
    color_.Prepare();
    depth_.Prepare();
    if (fresh || width != width_ || height != height_ || samples != samples_) {
        width_ = width, height_ = height, samples_ = samples;
        glBindRenderbuffer(GL_RENDERBUFFER, color_.Id());
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_RGBA8, width, height);
        glBindRenderbuffer(GL_RENDERBUFFER, depth_.Id());
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_DEPTH24_STENCIL8, width, height);
        glBindFramebuffer(GL_FRAMEBUFFER, frame_.Id());
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, color_.Id());
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depth_.Id());
    }
    Bind();
}

void FrameTarget::Bind() const {
    glBindFramebuffer(GL_FRAMEBUFFER, frame_.Id());
    glViewport(0, 0, width_, height_);
}

void FrameTarget::Show() const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame_.Id());
    glBlitFramebuffer(0, 0, width_, height_, 0, 0, width_, height_, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void DepthTarget::Prepare(int size) {
    const bool fresh = texture_.Prepare();
    frame_.Prepare();
    if (!fresh && size == size_) return;
    size_ = size;
    glBindTexture(GL_TEXTURE_2D, texture_.Id());
    glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, size, size, 0, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT,
                 nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    if (compared_) {
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, frame_.Id());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture_.Id(), 0);
    glDrawBuffer(GL_NONE);
    glReadBuffer(GL_NONE);
}

void DepthTarget::Begin(int size) {
    glActiveTexture(GL_TEXTURE0);
    Prepare(size);
    glBindFramebuffer(GL_FRAMEBUFFER, frame_.Id());
    glViewport(0, 0, size, size);
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
}

void DepthTarget::BindTexture(int unit) {
    glActiveTexture(GL_TEXTURE0 + unit);
    Prepare(size_ > 0 ? size_ : 1);
    glBindTexture(GL_TEXTURE_2D, texture_.Id());
}

void ColorTarget::Begin(int size) {
    const bool fresh = texture_.Prepare();
    frame_.Prepare();
    glActiveTexture(GL_TEXTURE0);
    if (fresh || size != size_) {
        size_ = size;
        glBindTexture(GL_TEXTURE_2D, texture_.Id());
        glTexImage2D(GL_TEXTURE_2D, 0, GL_R16F, size, size, 0, GL_RED, GL_FLOAT, nullptr);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
        glBindFramebuffer(GL_FRAMEBUFFER, frame_.Id());
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture_.Id(), 0);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, frame_.Id());
    glViewport(0, 0, size, size);
}

void ColorTarget::BindTexture(int unit) {
    if (!texture_.Exists()) Begin(1);
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, texture_.Id());
}

}  // namespace engine
