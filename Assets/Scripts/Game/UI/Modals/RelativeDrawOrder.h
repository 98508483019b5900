// Draws the canvas on its object a number of layers above the canvas around it, as that stands when the object starts.
#pragma once

#include "engine/scene/Component.h"

namespace Game::UI {

class RelativeDrawOrder : public Engine::Component {
public:
    static void Describe(Engine::Description<RelativeDrawOrder>& d);

protected:
    void OnStart() override;

private:
    int order = 0;
};

} // namespace Game::UI
