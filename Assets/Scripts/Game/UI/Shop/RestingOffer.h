// An offer that needs a rest after each trade. It stands beside the TradeButton, which can't be pressed meanwhile, and
// a label says how long that takes. The rest goes on while the game is closed.
#pragma once

#include "engine/runtime/DateTime.h"
#include "engine/scene/References.h"

namespace Core {
class TimeController;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class RestingOffer final : public Engine::Component {
public:
    static void Describe(Engine::Description<RestingOffer>& d);

protected:
    void OnStart() override;

private:
    void ShowRest(Engine::TimeSpan remaining);

    std::string timer; // its name in the save
    double hours = 1;
    Engine::Ref<Korvane::Localization::LocalizeText> label;
    std::string ready, resting; // what the label says; the second has a {0} for the time
    Core::TimeController* time = nullptr;
};

} // namespace Game::UI
