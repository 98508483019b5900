// Lets the stripes of a progress bar flow: they slide on for a second, then begin anew.
#pragma once

#include "engine/canvas/Rectangle.h"

namespace Game::UI {

class ProgressBarFlow : public Engine::InterfaceComponent {
public:
    static void Describe(Engine::Description<ProgressBarFlow>& d);

protected:
    void OnFrame() override;

private:
    float movement = 0; // units in each second; the width of one stripe
};

} // namespace Game::UI
