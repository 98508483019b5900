// OpenGL ES 3 for everything that draws: on a context of its own that needs no display, or on a window's.
#pragma once

namespace Engine {

class GlContext {
public:
    // Makes a context without a window current on this thread. Draw into a `Surface`, there is nothing else to draw on.
    static GlContext Headless();
    // Takes the context that a window has made current; the window keeps it.
    static GlContext OfWindow();

    GlContext(GlContext&& other) noexcept;
    GlContext& operator=(GlContext&&) = delete;
    ~GlContext();

    // True when the processor draws the pictures, so that every pixel counts.
    bool IsSoftware() const { return software; }

private:
    GlContext(void* display, void* context);

    void* display;
    void* context;
    bool software = false;
};

} // namespace Engine
