#include "engine/render/GlObjects.h"

#include <stdexcept>
#include <string>

namespace Engine {
namespace {

GLuint Compile(GLenum kind, const std::string& text) {
    const char* parts[] = {"#version 300 es\nprecision highp float;\nprecision highp int;\n"
                           "precision highp sampler2DShadow;\n#line 1\n",
                           text.c_str()};
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 2, parts, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good)
        return shader;
    char report[2000] = "";
    glGetShaderInfoLog(shader, sizeof report, nullptr, report);
    glDeleteShader(shader);
    throw std::runtime_error(std::string("A shader doesn't compile: ") + report);
}

} // namespace

void BindTextures(GLenum unit, std::initializer_list<GLuint> textures) {
    for (const GLuint texture : textures) {
        glActiveTexture(unit++);
        glBindTexture(GL_TEXTURE_2D, texture);
    }
}

GlProgram::GlProgram(const std::string& vertexText, const std::string& fragmentText) : GlProgram() {
    for (const auto& [kind, text] : {std::pair(GL_VERTEX_SHADER, &vertexText), {GL_FRAGMENT_SHADER, &fragmentText}}) {
        const GLuint shader = Compile(kind, *text);
        glAttachShader(name, shader);
        glDeleteShader(shader); // goes with the program
    }
    glLinkProgram(name);
    GLint good = 0;
    glGetProgramiv(name, GL_LINK_STATUS, &good);
    if (good)
        return;
    char report[2000] = "";
    glGetProgramInfoLog(name, sizeof report, nullptr, report);
    throw std::runtime_error(std::string("Two shaders don't fit together: ") + report);
}

} // namespace Engine
