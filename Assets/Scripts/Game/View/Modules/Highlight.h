// Lets a module blink so that it catches the eye, and gives it its own colours back.
#pragma once

#include "engine/scene/ModelView.h"

#include <vector>

namespace Game::Data {
struct HighlightMaterial;
}

namespace Game::View {

class Highlight {
public:
    // Colours all models that are to be seen on and below the object.
    void Show(const Engine::SceneObject& object, const Data::HighlightMaterial& material);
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
