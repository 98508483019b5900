#include "engine/render/Surface.h"

#include <stdexcept>

namespace Engine {
namespace {

void Attach(GLuint texture, GLenum format, GLenum place, int width, int height) {
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, format, width, height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, place == GL_COLOR_ATTACHMENT0 ? GL_LINEAR : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, place == GL_COLOR_ATTACHMENT0 ? GL_LINEAR : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glFramebufferTexture2D(GL_FRAMEBUFFER, place, GL_TEXTURE_2D, texture, 0);
}

void AttachSamples(GLuint buffer, GLenum format, GLenum place, int width, int height, int samples) {
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
}

} // namespace

Surface::Surface(int width, int height, bool withDepth, int sampleCount) : width(width), height(height) {
    if (width <= 0 || height <= 0)
        throw std::invalid_argument("A surface needs at least one pixel in each direction.");
    const GlTarget target;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    Attach(color, GL_RGBA8, GL_COLOR_ATTACHMENT0, width, height);
    if (withDepth && sampleCount == 1)
        Attach(depth.emplace(), GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT, width, height);
    if (sampleCount > 1) {
        samples.emplace();
        glBindFramebuffer(GL_FRAMEBUFFER, samples->framebuffer);
        AttachSamples(samples->color, GL_RGBA8, GL_COLOR_ATTACHMENT0, width, height, sampleCount);
        if (withDepth)
            AttachSamples(samples->depth, GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT, width, height, sampleCount);
    }
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error("A surface to draw on could not be made.");
}

void Surface::Bind() const {
    glBindFramebuffer(GL_FRAMEBUFFER, samples ? samples->framebuffer : framebuffer);
    glViewport(0, 0, width, height);
}

void Surface::Resolve() const {
    if (!samples)
        return;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, samples->framebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, framebuffer);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

} // namespace Engine
