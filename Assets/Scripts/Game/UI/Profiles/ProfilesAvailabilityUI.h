// How many characters are in the album, and how many there are: "2/4".
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Text;
}
namespace Game::Controller {
class ProfilesAvailabilityController;
}

namespace Game::UI {

class ProfilesAvailabilityUI final : public Engine::Component {
public:
    void UpdateOwnedCount();

    static void Describe(Engine::Description<ProfilesAvailabilityUI>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Text> ownedCount;                               // may be left out
    Controller::ProfilesAvailabilityController* availability = nullptr; // injected
};

} // namespace Game::UI
