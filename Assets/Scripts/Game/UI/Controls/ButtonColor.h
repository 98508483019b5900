// Dresses a button in one of the style's colours, and in another one while it can't be used: its box "btn.green"
// becomes "btn.off", and so do the kinds of the texts on it.
#pragma once

#include "engine/scene/References.h"

#include <string>

namespace Engine {
class Selectable;
}

namespace Game::UI {

class ButtonColor : public Engine::Component {
public:
    const std::string& Interactable() const { return interactable; }
    void SetInteractable(std::string color);

    static void Describe(Engine::Description<ButtonColor>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void UpdateColors(bool isInteractable);

    std::string interactable = "green", nonInteractable = "off";
    Engine::Ref<Engine::Selectable> button; // on the same object
};

} // namespace Game::UI
