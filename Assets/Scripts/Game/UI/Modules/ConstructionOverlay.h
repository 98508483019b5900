// Floats over a building site and shows how far it is, or that nobody works there. It goes when the work is done.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class WorldAnchor;
}
namespace Engine {
class Slider;
class Text;
} // namespace Engine
namespace Game::View {
class ConstructableModule;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ConstructionOverlay : public Engine::Component {
public:
    // To be called before it starts.
    void Follow(View::ConstructableModule& site) { constructableModule = &site; }

    static void Describe(Engine::Description<ConstructionOverlay>& d);

protected:
    void OnStart() override;

private:
    void UpdateTitle();
    void UpdateTimer(float durationRemain);
    void UpdateProgress(float normalizedProgress);

    Engine::Ref<Korvane::Localization::LocalizeText> titleLabel;
    Engine::Ref<Engine::Text> timerLabel;
    Engine::Ref<Engine::Slider> progressBar;
    Engine::Ref<Core::WorldAnchor> worldAnchor;
    View::ConstructableModule* constructableModule = nullptr;
};

} // namespace Game::UI
