// The back of a card in the album: somebody waits at the gate and can be let in, or it says what he waits for. Whoever
// is in the album shows the front.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Engine {
class Button;
class Graphic;
} // namespace Engine
namespace Game::Controller {
struct ProfileAvailability;
class ProfilesAvailabilityController;
} // namespace Game::Controller
namespace Game::Data {
class CommonProfileInfo;
class ProfileId;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ProfileCardUI;

class ProfileAvailabilityUI final : public Engine::Component {
public:
    const Data::CommonProfileInfo& Info() const { return *profileInfo; }
    Engine::Button* OwnButton() const { return ownButton.Get(); }
    // Without a profile it is the state at first: nothing moves. Other profiles are none of its business.
    void SetAvailability(const Data::ProfileId* profile, const Controller::ProfileAvailability& availability);
    // Takes the character into the album.
    void SetOwned();

    // "card", "ownButton" and "availabilityHint"; "availableUI" and "unavailableUI", one of which is to be seen;
    // "availabilityIcon" with its colours, and how grey it is while nobody can come.
    static void Describe(Engine::Description<ProfileAvailabilityUI>& d);

protected:
    void OnStart() override;

private:
    void ShowBack(bool isAvailable);
    void WiggleIcon();

    Engine::Ref<ProfileCardUI> card;
    Engine::Ref<Engine::SceneObject> availableUI, unavailableUI;
    Engine::Ref<Engine::Graphic> availabilityIcon;
    float unavailableIconGrey = 1;
    Engine::Color unavailableIconColor, availableIconColor;
    Engine::Ref<Engine::Button> ownButton;
    Engine::Ref<Korvane::Localization::LocalizeText> availabilityHint;
    // Injected.
    Controller::ProfilesAvailabilityController* availabilities = nullptr;
    const Data::CommonProfileInfo* profileInfo = nullptr;
};

} // namespace Game::UI
