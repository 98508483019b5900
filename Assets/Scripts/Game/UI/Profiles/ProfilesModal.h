// The album: a card for every character that heroes can have.
#pragma once

#include "engine/scene/Template.h"

namespace Engine {
class Button;
}
namespace Game::Data {
class ProfilesInfo;
}

namespace Game::UI {

class ProfilesModal final : public Engine::Component {
public:
    Engine::Button* CloseButton() const { return closeButton.Get(); }

    // "profileCard": the template of a card; "profilesPlace": where they stand; "closeButton".
    static void Describe(Engine::Description<ProfilesModal>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::SceneObject> profilesPlace;
    Engine::Template profileCard;
    Engine::Ref<Engine::Button> closeButton;
    Engine::Scope* container = nullptr;               // injected
    const Data::ProfilesInfo* profilesInfo = nullptr; // injected
};

} // namespace Game::UI
