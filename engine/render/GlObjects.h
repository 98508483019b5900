// What lives on the graphics side, each owned by one object of ours. All of them need a current context.
#pragma once

#include <GLES3/gl3.h>

#include <initializer_list>
#include <string>
#include <utility>

namespace Engine {

template <auto Generate, auto Delete>
class GlObject {
public:
    GlObject() { Generate(1, &name); }
    GlObject(GlObject&& other) noexcept : name(std::exchange(other.name, 0)) {}
    GlObject& operator=(GlObject&& other) noexcept {
        std::swap(name, other.name);
        return *this;
    }
    ~GlObject() { Delete(1, &name); }

    operator GLuint() const { return name; }

private:
    GLuint name = 0;
};

using GlBuffer = GlObject<glGenBuffers, glDeleteBuffers>;
using GlTexture = GlObject<glGenTextures, glDeleteTextures>;
using GlFramebuffer = GlObject<glGenFramebuffers, glDeleteFramebuffers>;
using GlRenderbuffer = GlObject<glGenRenderbuffers, glDeleteRenderbuffers>;
using GlVertexArray = GlObject<glGenVertexArrays, glDeleteVertexArrays>;

// To this unit and those that follow it.
void BindTextures(GLenum unit, std::initializer_list<GLuint> textures);

// Remembers what is drawn on now, and puts it back when it goes.
class GlTarget {
public:
    GlTarget() { glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &name); }
    GlTarget(const GlTarget&) = delete;
    ~GlTarget() { Bind(); }

    void Bind() const { glBindFramebuffer(GL_FRAMEBUFFER, GLuint(name)); }

private:
    GLint name = 0;
};

// A vertex and a fragment shader, linked. "#version 300 es" and the precisions are put in front of both texts.
class GlProgram {
public:
    GlProgram(const std::string& vertexText, const std::string& fragmentText);
    GlProgram(GlProgram&& other) noexcept : name(std::exchange(other.name, 0)) {}
    GlProgram& operator=(GlProgram&& other) noexcept {
        std::swap(name, other.name);
        return *this;
    }
    ~GlProgram() { glDeleteProgram(name); }

    operator GLuint() const { return name; }
    void Use() const { glUseProgram(name); }
    // Where a uniform is set; -1, which setting ignores, when the shaders don't use it.
    GLint operator[](const char* uniform) const { return glGetUniformLocation(name, uniform); }

private:
    GlProgram() : name(glCreateProgram()) {}

    GLuint name;
};

} // namespace Engine
