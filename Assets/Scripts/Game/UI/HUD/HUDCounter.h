// Counts what the player has of a parameter of the location, or of a currency. The number runs to each new amount, and
// the icon hops when it grows.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Tween.h"

namespace Core {
class TradeController;
}
namespace Engine {
class Rectangle;
}
namespace Game::Controller {
class IParamsContainer;
}
namespace Game::Data {
class ParamId;
class ParamInfo;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class HUDCounter : public Engine::Component {
public:
    static void Describe(Engine::Description<HUDCounter>& d);

protected:
    void OnStart() override;

private:
    void SetAmount(double amount);
    void Write();

    Data::ParamId* paramId = nullptr;
    std::string currency;                                   // without a parameter
    Engine::Ref<Korvane::Localization::LocalizeText> label; // its argument 0 is the number
    Engine::Ref<Engine::Rectangle> icon;
    Controller::IParamsContainer* params = nullptr;
    Core::TradeController* trade = nullptr;

    const Data::ParamInfo* info = nullptr;
    double amount = 0, shown = 0;
    Engine::Tween counting;
};

} // namespace Game::UI
