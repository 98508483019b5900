// Pulls the graphics on its object out of shape by the corners of their rectangle.
#pragma once

#include "engine/canvas/Graphic.h"

namespace Core {

class Distortion : public Engine::MeshEffect {
public:
    // How far each corner is moved, in units. Seen from the next time on that the mesh is made.
    Engine::Vector2 offsetLeftBottom, offsetLeftTop, offsetRightBottom, offsetRightTop;

    void Change(Engine::Mesh& mesh, Engine::Vector2 size, const Engine::Graphic& graphic) override;
    static void Describe(Engine::Description<Distortion>& d);
};

} // namespace Core
