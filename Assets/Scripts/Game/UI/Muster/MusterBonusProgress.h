// The strip that shows how long the bonus of the muster still lasts. It slides in and out with the SlideTimerUI on the
// same object.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Core {
class TimeController;
}
namespace Engine {
class Slider;
class TimeSpan;
} // namespace Engine
namespace Game::Controller {
class BonusesController;
class LocationController;
class LocationsController;
class RoyalMusterController;
} // namespace Game::Controller
namespace Game::Data {
class ParamBonusInfo;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class SlideTimerUI;

class MusterBonusProgress final : public Engine::Component {
public:
    void Show(bool show, bool animated);
    void Show();
    void Hide() { Show(false, true); }
    void SetTimerRemain(Engine::TimeSpan remain);

    // "bonusCard": the template of the active bonus; "bonusPlace": where it stands.
    static void Describe(Engine::Description<MusterBonusProgress>& d);

protected:
    void OnStart() override;

private:
    void ShowActiveBonus();
    // The bonus counts everywhere, also where no muster gave it.
    const Data::ParamBonusInfo* FindActiveBonus() const;
    // How long it lasts for those who were trained, wherever that was.
    double WholeSeconds() const;

    Engine::Template bonusCard;
    Engine::Ref<Engine::SceneObject> bonusPlace;
    Engine::Ref<Korvane::Localization::LocalizeText> timerLabel;
    Engine::Ref<Engine::Slider> progress;
    // Injected.
    Controller::RoyalMusterController* royalMuster = nullptr;
    Core::TimeController* time = nullptr;
    Engine::Scope* container = nullptr;
    Controller::BonusesController* bonuses = nullptr;
    Controller::LocationController* location = nullptr;
    Controller::LocationsController* locations = nullptr;
};

} // namespace Game::UI
