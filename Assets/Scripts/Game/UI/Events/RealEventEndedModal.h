// The window that tells what the player got when an event ended, and takes him home from it.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class CanvasModal;
}
namespace Engine {
class Text;
}
namespace Game::Controller {
class LocationsController;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class RealEventEndedModal final : public Engine::Component {
public:
    // To be called before it starts.
    void Follow(std::string given) { rewards = std::move(given); }

    // "prizes" stands around the "rewardsLabel"; "homeLabel": of the button, which says "collectKey" to those who are
    // at home.
    static void Describe(Engine::Description<RealEventEndedModal>& d);

protected:
    void OnStart() override;

private:
    bool IsAtHome() const;
    void Return();

    Engine::Ref<Engine::SceneObject> prizes;
    Engine::Ref<Engine::Text> rewardsLabel;
    Engine::Ref<Korvane::Localization::LocalizeText> homeLabel;
    std::string collectKey;
    // Injected.
    Controller::LocationsController* locations = nullptr;
    Core::CanvasModal* modal = nullptr;

    std::string rewards;
};

} // namespace Game::UI
