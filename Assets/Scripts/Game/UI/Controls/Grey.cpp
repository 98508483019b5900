/*
 * Writes 1 or 0 into the grey of each graphic found under the object, replacing any value between.
 */
#include "Game/UI/Controls/Grey.h"

#include "engine/canvas/Graphic.h"
#include "engine/scene/SceneObject.h"

namespace Game::UI {

void ShowGrey(const Engine::SceneObject& object, bool isGrey) {
    for (auto* const graphic : object.GetAllInChildren<Engine::Graphic>(true))
        graphic->grey = isGrey ? 1 : 0;
}

} // namespace Game::UI
