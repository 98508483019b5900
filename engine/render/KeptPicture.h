// The picture of all that stands still, kept from frame to frame: in the sun, without the sun, and how far away it is.
// It moves and stretches with the camera; only what comes into view or has changed is drawn anew. A slight change of
// everything, another light or finer shapes, comes over it strip by strip, so that no frame takes long.
#pragma once

#include "engine/render/Outline.h"
#include "engine/render/OutlineBatch.h"
#include "engine/render/Surface.h"

#include <functional>

namespace Engine {

class KeptPicture {
public:
    KeptPicture();

    // Draws all that reaches into this part of the picture, which is given in metres, onto pixels with this mark. The
    // last bit is free for whoever draws.
    static constexpr GLuint MarkBits = 0xFE;
    using Draw = std::function<void(const Rect& area, GLuint mark)>;

    // Something changed there.
    void Change(const Outline& outline) { changes.push_back(outline); }
    // Everything changed a little.
    void Renew() { rowsLeft = kept ? kept->Height() : 0; }
    // Nothing of it is right any more.
    void Forget() { kept.reset(); }
    // Shows the scene from there, whose middle lies on a whole pixel. Binds whatever it needs. Strips come while there
    // is time for them.
    void Follow(const CameraView& newView, bool hasTime, const Draw& draw);
    // The same where nobody looks yet: what comes into view comes strip by strip, too.
    void Approach(const CameraView& newView, const Draw& draw);
    // Lets what changes slowly by itself be drawn over the picture: in a part of it with each frame, and everywhere
    // within a few, as long as there is time for it. Everywhere at once when the last frame was long ago.
    void Refresh(float seconds, bool hasTime, const std::function<void()>& draw);
    // False while there are rows to come.
    bool IsComplete() const { return rowsLeft == 0; }

    const Surface& Picture() const { return *kept; }

    // A part of the surface.
    struct Pixels {
        int x, y, width, height;
        bool IsEmpty() const { return width <= 0 || height <= 0; }
    };

private:
    static constexpr int Turns = 4, StripsPerTurn = 6; // of refreshing

    std::vector<Pixels> Move(const CameraView& newView, bool hasTime);
    void AddRows(std::vector<Pixels>& parts, int frames);
    void Clear(const std::vector<Pixels>& parts);
    void Wipe(const std::vector<Outline>& outlines) const;
    void Redraw(const std::vector<Pixels>& parts, const Draw& draw) const;

    GlProgram stretch, wipe;
    GlVertexArray nothing;
    OutlineBatch wiped;
    std::optional<Surface> kept, spare;
    CameraView view;
    std::vector<Outline> changes;
    Pixels sound{}; // what shows the scene; beyond it are colours from its edge
    bool areSidesNext = false;
    int row = 0, rowsLeft = 0; // to be renewed
    int turn = 0;
    GLuint mark = 0;     // of what is drawn anew
    float refreshed = 0; // the time of the last frame
};

} // namespace Engine
