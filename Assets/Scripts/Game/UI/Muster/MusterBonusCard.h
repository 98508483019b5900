// A bonus that the muster can give. A tap tells more about it.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class ModalsController;
}
namespace Engine {
class Button;
class Icon;
} // namespace Engine
namespace Game::Controller {
class IParam;
}
namespace Game::Data {
class ParamBonusInfo;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class MusterBonusCard final : public Engine::Component {
public:
    // To be called before it starts. Nothing is offering it where there is no muster.
    void Init(Controller::IParam* offering, const Data::ParamBonusInfo& info) {
        param = offering;
        paramBonusInfo = &info;
    }
    void ShowDescription();

    // All may be left out.
    static void Describe(Engine::Description<MusterBonusCard>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Korvane::Localization::LocalizeText> description;
    Core::ModalsController* modals = nullptr; // injected
    const Data::ParamBonusInfo* paramBonusInfo = nullptr;
    Controller::IParam* param = nullptr;
};

} // namespace Game::UI
