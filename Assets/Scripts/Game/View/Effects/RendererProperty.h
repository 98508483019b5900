// One number of how a model is drawn, set when it appears: {"key": "Glow", "value": 0.2}.
#pragma once

#include "engine/scene/ModelView.h"

namespace Game::View {

struct RendererProperty {
    enum class Key { Glow, Disc };

    Key key = Key::Glow;
    float value = 0;

    void SetOn(Engine::ModelView& renderer) const { (key == Key::Disc ? renderer.disc : renderer.glow) = value; }

    static void Describe(Engine::Description<RendererProperty>& d);
};

} // namespace Game::View
