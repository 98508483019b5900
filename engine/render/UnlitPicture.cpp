#include "engine/render/UnlitPicture.h"

namespace Engine {

UnlitPicture::UnlitPicture(int width, int height) {
    const GlTarget target;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    GLenum place = GL_COLOR_ATTACHMENT0;
    for (const auto& [texture, format] :
         {std::pair<GLuint, GLenum>{colors, GL_RGBA8}, {facings, GL_RGBA8}, {distances, GL_R32UI}}) {
        glBindTexture(GL_TEXTURE_2D, texture);
        glTexStorage2D(GL_TEXTURE_2D, 1, format, width, height);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
        glFramebufferTexture2D(GL_FRAMEBUFFER, place++, GL_TEXTURE_2D, texture, 0);
    }
    constexpr GLenum All[] = {GL_COLOR_ATTACHMENT0, GL_COLOR_ATTACHMENT1, GL_COLOR_ATTACHMENT2};
    glDrawBuffers(3, All);
}

void UnlitPicture::Draw(const Surface& target, GLuint mark, GLuint mask, const std::function<void()>& surfaces,
                        const std::function<void()>& light) const {
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_TEXTURE_2D, target.Depth(), 0);
    glViewport(0, 0, target.Width(), target.Height());
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(GL_EQUAL, GLint(mark), mask);
    glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
    surfaces();

    target.Bind();
    glStencilFunc(GL_EQUAL, GLint(mark), 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    glDisable(GL_DEPTH_TEST);
    BindTextures(GL_TEXTURE3, {colors, facings, distances});
    light();
    glEnable(GL_DEPTH_TEST);
    glDisable(GL_STENCIL_TEST);
}

} // namespace Engine
