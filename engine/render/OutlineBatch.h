// Triangles flat on the picture, for shaders that work over a part of it.
#pragma once

#include "engine/render/GlObjects.h"
#include "engine/render/SceneMesh.h"

namespace Engine {

class OutlineBatch {
public:
    OutlineBatch() {
        glBindVertexArray(array);
        glBindBuffer(GL_ARRAY_BUFFER, places);
        glEnableVertexAttribArray(0);
        glVertexAttribPointer(0, 2, GL_FLOAT, false, 0, nullptr);
    }
    // The corners are given in metres of the picture.
    void Draw(std::vector<Vector2> corners, const CameraView& view) const {
        const Vector2 middle = Across(view.center), half = view.size / (2 * view.PixelsPerMeter());
        for (Vector2& corner : corners)
            corner = {(corner.x - middle.x) / half.x, (corner.y - middle.y) / half.y};
        glBindVertexArray(array);
        glBindBuffer(GL_ARRAY_BUFFER, places);
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(Vector2)), corners.data(), GL_STREAM_DRAW);
        glDrawArrays(GL_TRIANGLES, 0, GLsizei(corners.size()));
    }

private:
    GlVertexArray array;
    GlBuffer places;
};

} // namespace Engine
