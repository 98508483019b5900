// A part of the interface that lies over the scene for longer: what floats there fades below it.
#pragma once

#include "engine/canvas/Rectangle.h"

namespace Core {

class CoversScene final : public Engine::InterfaceComponent {
public:
    // Whether one that can be seen lies over a part of these pixels of the screen.
    static bool Hides(const Engine::Rect& pixels);

    void Join(Engine::Element& element) override;
    static void Describe(Engine::Description<CoversScene>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    bool isSeen = false;
};

} // namespace Core
