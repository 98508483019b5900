// The look of the toggle on the same object when it is one of several tabs, with the panel that belongs to it.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Engine {
class Graphic;
class LayoutGroup;
class Text;
class Toggle;
} // namespace Engine

namespace Game::UI {

class Tab : public Engine::Component {
public:
    Engine::Toggle& Toggle() const { return *toggle; }

    static void Describe(Engine::Description<Tab>& d);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    struct TabStyle {
        Engine::Color textColor, graphicColor;
        float padding = 0; // of the layout, at the top and at the bottom
        void Apply(Tab& tab) const;
        static void Describe(Engine::Description<TabStyle>& d);
    };

    void UpdateUI(bool isOn);

    Engine::Toggle* toggle = nullptr;
    Engine::Ref<Engine::SceneObject> contentPanel;
    Engine::Ref<Engine::Text> text;
    Engine::Ref<Engine::Graphic> graphic;
    Engine::Ref<Engine::LayoutGroup> layout;
    TabStyle normal, selected;
};

} // namespace Game::UI
