// Lets a button that is new drop onto its place from where the player sits, amid stars. One that is hidden waits until
// it can be seen.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Engine {
class Rectangle;
}
namespace Korvane::Helpers {
template <class T>
class IReadOnlyReactive;
}

namespace Game::UI {

class DropIn final : public Engine::Component {
public:
    // Shows the button as long as that holds. One that has been there from the start doesn't fall.
    static void ShowWhile(Korvane::Helpers::IReadOnlyReactive<bool>& condition, Engine::Component& owner,
                          Engine::SceneObject& button);

    static void Describe(Engine::Description<DropIn>& d);

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    void Begin();

    Engine::Ref<Engine::Rectangle> place;
    Engine::Ref<Engine::SceneObject> stars;
    float from = 2.4f; // times as large
    double seconds = 0.7;

    Engine::Vector2 rest; // of the place
    double passed = 0;
};

} // namespace Game::UI
