// Lets a module blink so that it catches the eye, and gives it its own colours back.
#pragma once

#include "engine/scene/ModelView.h"

#include <vector>

namespace Game::View {

class Highlight {
public:
    // Colours all models that are to be seen on and below the object. What isn't built yet appears in that colour
    // alone.
    void Show(const Engine::SceneObject& object, Engine::Color color, bool isBuilt);
    void End();

private:
    struct Look {
        Engine::Ref<Engine::ModelView> model;
        Engine::Color tint;
        float glow;
    };
    const Look& OwnLook(Engine::ModelView& model);

    std::vector<Look> looks; // their own
};

} // namespace Game::View
