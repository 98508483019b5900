// One part of a module in the upgrade window. It shows what the part is and its level, and its looks tell whether the
// player has it, whether it can be upgraded now, and whether it is at its best.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Core {
class TradeController;
}
namespace Engine {
class Graphic;
class Icon;
class Text;
class Toggle;
} // namespace Engine
namespace Game::View {
class ModuleView;
}

namespace Game::UI {

class ModuleToggle : public Engine::Component {
public:
    // Whose toggle it is. To be set before it starts.
    void SetView(View::ModuleView& view) { moduleView = &view; }
    View::ModuleView* ModuleView() const { return moduleView; }

    Engine::Toggle* Toggle() const { return toggle; }
    // Whether somebody points at it.
    Korvane::Helpers::ReactiveValue<bool>& IsHighlighted() { return isHighlighted; }

    void UpdateView();

    static void Describe(Engine::Description<ModuleToggle>& d);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    // A colour that can't be seen leaves things as they are.
    struct ToggleStyle {
        Engine::Color iconColor{0, 0, 0, 0}, faceColor{0, 0, 0, 0}, borderColor{0, 0, 0, 0};
        std::vector<Engine::Ref<Engine::SceneObject>> actives; // to be seen in this style only

        void Apply(ModuleToggle& toggle) const;
        void Discard() const;
        static void Describe(Engine::Description<ToggleStyle>& d);
    };
    struct LevelStyle {
        std::string format = "{0}"; // level {0} of {1}; {words} are translated
        Engine::Color textColor{0, 0, 0, 0}, faceColor{0, 0, 0, 0};

        void Apply(ModuleToggle& toggle) const;
        static void Describe(Engine::Description<LevelStyle>& d);
    };

    void UpdateToggleStyle();
    const ToggleStyle& StyleOf(bool isUpgradable) const;
    const LevelStyle& LevelStyleOf(bool isUpgradable) const;
    bool IsUpgradable() const;

    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Graphic> face, border;
    ToggleStyle unowned, normal, normalUpgradable, selected, selectedUpgradable, highlighted;
    Engine::Ref<Engine::Text> levelLabel;
    Engine::Ref<Engine::Graphic> levelFace;
    LevelStyle unavailable, unavailableFirst, unavailableFirstSelected, availableFirst, availableNext, maxUpgrade;
    Korvane::Helpers::ReactiveValue<bool> isHighlighted;

    Core::TradeController* trade = nullptr; // injected
    View::ModuleView* moduleView = nullptr;
    Engine::Toggle* toggle = nullptr;
};

} // namespace Game::UI
