// Shows how long the income is multiplied and by how much: by films, or for good once there is a manager.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class TimeController;
}
namespace Engine {
class Button;
class Slider;
class Text;
class TimeSpan;
} // namespace Engine
namespace Game::Controller {
class IncomeMultiplierController;
}
namespace Game::Data {
class IncomeMultiplierInfo;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class IncomeMultiplierUI final : public Engine::Component {
public:
    // Every field may be left out.
    static void Describe(Engine::Description<IncomeMultiplierUI>& d);

protected:
    void OnStart() override;

private:
    void UpdateUI(bool isActive);
    void UpdateTimer(Engine::TimeSpan remaining);
    void UpdateRate(float gain);

    Engine::Ref<Korvane::Localization::LocalizeText> timerLabel;
    std::string unlimitedTimerFormat; // the key of what it shows when there are managers
    bool hideTimerLabelOnExpire = false;
    Engine::Ref<Engine::Slider> timerProgressBar;
    Engine::Ref<Engine::Text> maxMultiplierLabel;
    std::string multiplierLabelFormat = "{0}";
    Engine::Ref<Engine::SceneObject> shopIndicator; // to be seen when there are managers
    Engine::Ref<Engine::Button> shopModalOpener;

    const Data::IncomeMultiplierInfo* incomeMultiplierInfo = nullptr;
    Controller::IncomeMultiplierController* incomeMultiplier = nullptr;
    Core::TimeController* time = nullptr;
};

} // namespace Game::UI
