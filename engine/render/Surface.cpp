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

} // namespace

Surface::Surface(int width, int height, bool withDepth) : width(width), height(height) {
    if (width <= 0 || height <= 0)
        throw std::invalid_argument("A surface needs at least one pixel in each direction.");
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    Attach(color, GL_RGBA8, GL_COLOR_ATTACHMENT0, width, height);
    if (withDepth)
        Attach(depth.emplace(), GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT, width, height);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error("A surface to draw on could not be made.");
}

void Surface::Bind() const {
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, width, height);
}

} // namespace Engine
