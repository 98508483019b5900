#include "engine/render/GlContext.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES3/gl3.h>

#include <stdexcept>
#include <string_view>
#include <utility>

namespace Engine {
namespace {

EGLDisplay OpenDisplay() {
    // The surfaceless platform asks for no display server; where it is missing, the default display may still do.
    const auto platformDisplay =
        reinterpret_cast<PFNEGLGETPLATFORMDISPLAYEXTPROC>(eglGetProcAddress("eglGetPlatformDisplayEXT"));
    if (platformDisplay) {
        const EGLDisplay display = platformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
        if (display != EGL_NO_DISPLAY && eglInitialize(display, nullptr, nullptr))
            return display;
    }
    const EGLDisplay display = eglGetDisplay(EGL_DEFAULT_DISPLAY);
    if (display != EGL_NO_DISPLAY && eglInitialize(display, nullptr, nullptr))
        return display;
    throw std::runtime_error("No pictures can be drawn: EGL finds no display, not even one without a screen.");
}

} // namespace

GlContext GlContext::Headless() {
    const EGLDisplay display = OpenDisplay();
    const EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_NONE};
    EGLConfig config = nullptr;
    EGLint found = 0;
    if (!eglBindAPI(EGL_OPENGL_ES_API) || !eglChooseConfig(display, wanted, &config, 1, &found) || found == 0)
        throw std::runtime_error("No pictures can be drawn: this machine offers no OpenGL ES 3.");
    const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
    const EGLContext context = eglCreateContext(display, config, EGL_NO_CONTEXT, version);
    if (context == EGL_NO_CONTEXT)
        throw std::runtime_error("No pictures can be drawn: the OpenGL ES 3 context could not be made.");
    if (!eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context)) {
        eglDestroyContext(display, context);
        throw std::runtime_error("No pictures can be drawn: the OpenGL ES 3 context needs a window.");
    }
    return GlContext(display, context);
}

GlContext GlContext::OfWindow() {
    if (!glGetString(GL_VERSION))
        throw std::logic_error("No OpenGL ES context is current. Make the window's context current first.");
    return GlContext(nullptr, nullptr);
}

GlContext::GlContext(void* display, void* context) : display(display), context(context) {
    const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    for (const char* name : {"llvmpipe", "softpipe", "SwiftShader"})
        software |= renderer.find(name) != std::string::npos;
}

GlContext::GlContext(GlContext&& other) noexcept
    : display(other.display), context(std::exchange(other.context, nullptr)), software(other.software) {}

GlContext::~GlContext() {
    if (!context)
        return;
    // The display itself stays open: other contexts of the process may use it.
    if (eglGetCurrentContext() == context)
        eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    eglDestroyContext(display, context);
}

} // namespace Engine
