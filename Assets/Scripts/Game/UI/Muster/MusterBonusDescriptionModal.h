// The window that explains a bonus of the muster, and how great it would be today where there is one.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Icon;
class Text;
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

class MusterBonusDescriptionModal final : public Engine::Component {
public:
    static void Describe(Engine::Description<MusterBonusDescriptionModal>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Korvane::Localization::LocalizeText> label, description;
    Engine::Ref<Engine::Text> bonusValue;
    const Data::ParamBonusInfo* paramBonusInfo = nullptr; // injected
    Controller::IParam* param = nullptr;                  // injected
};

} // namespace Game::UI
