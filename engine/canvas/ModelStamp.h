// Small pictures of the models that stand in the scene: in the light of noon, seen from where players see them.
#pragma once

#include "engine/canvas/Stamp.h"
#include "engine/scene/Figure.h"

namespace Engine {

// As large as fits into a square of that many pixels, with a cream edge around it.
Stamp DrawModel(const Figure& figure, int size);

} // namespace Engine
