// Floats over the place of a module that is being invented, and shows how far it is. It goes when the research is over.
// A tap opens the window of the inventors.
#pragma once

#include "engine/canvas/Pointers.h"
#include "engine/scene/References.h"

namespace Core {
class ModalsController;
class TimeController;
class WorldAnchor;
} // namespace Core
namespace Engine {
class Slider;
class Text;
class TimeSpan;
} // namespace Engine
namespace Game::Controller {
class ResearchController;
}
namespace Game::Data {
class ModuleResearchInfo;
}
namespace Game::View {
class ModuleView;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ResearchOverlay final : public Engine::Component, public Engine::PointerListener {
public:
    ResearchOverlay() : PointerListener(Engine::PointerKind::Click) {}
    // To be called before it starts.
    void Follow(View::ModuleView& place, const Data::ModuleResearchInfo& running);

    void OnPointerClick(const Engine::Touch& touch) override;

    static void Describe(Engine::Description<ResearchOverlay>& d);

protected:
    void OnStart() override;

private:
    void UpdateTimer(Engine::TimeSpan remaining);

    Engine::Ref<Korvane::Localization::LocalizeText> titleLabel;
    Engine::Ref<Engine::Text> remainingTime;
    Engine::Ref<Engine::Slider> researchSlider;
    Engine::Ref<Core::WorldAnchor> worldAnchor;
    // Injected.
    Core::ModalsController* modals = nullptr;
    Core::TimeController* time = nullptr;
    Controller::ResearchController* controller = nullptr;

    View::ModuleView* moduleView = nullptr;
    const Data::ModuleResearchInfo* research = nullptr;
};

} // namespace Game::UI
