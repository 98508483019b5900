// The button in a room's window that opens the choice of its specialization. While nothing is chosen, its icon
// hops to be noticed.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/runtime/Task.h"
#include "engine/scene/References.h"
#include "engine/scene/Tween.h"

namespace Core {
class ModalsController;
}
namespace Engine {
class Icon;
class Rectangle;
} // namespace Engine
namespace Game::Data {
class SpecializationId;
}
namespace Game::View {
class ModuleSpecializations;
}

namespace Game::UI {

class SpecializationButton final : public Engine::Component {
public:
    // "icon" shows what is chosen, or else "defaultIcon" in "defaultColor". "glare" is a strip that waits at the left
    // of the button and flits across it; may be left out, and then the icon keeps still.
    static void Describe(Engine::Description<SpecializationButton>& d);

protected:
    void OnStart() override;

private:
    void Press();
    void UpdateIcon(Data::SpecializationId* chosen);
    Engine::Task<> Beckon(Engine::CancellationToken);

    Engine::Ref<Engine::Icon> icon;
    std::string defaultIcon;
    Engine::Color defaultColor;
    Engine::Ref<Engine::Rectangle> glare;
    // Injected.
    View::ModuleSpecializations* specializations = nullptr;
    Core::ModalsController* modals = nullptr;

    Engine::CancellationSource beckoning{Lifetime()};
    Engine::Tween hop; // the latest one
};

} // namespace Game::UI
