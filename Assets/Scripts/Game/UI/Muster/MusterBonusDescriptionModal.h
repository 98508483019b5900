// The window that explains a bonus of the muster, and how much it really gains: the running one, or else what the
// muster would give today.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Icon;
class Text;
} // namespace Engine
namespace Game::Controller {
class BonusesController;
class IParam;
class RoyalMusterController;
} // namespace Game::Controller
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
    std::string Value() const;

    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Korvane::Localization::LocalizeText> label, description;
    Engine::Ref<Engine::Text> bonusValue;
    const Data::ParamBonusInfo* paramBonusInfo = nullptr;     // injected
    Controller::IParam* param = nullptr;                      // injected
    Controller::BonusesController* bonuses = nullptr;         // injected
    Controller::RoyalMusterController* royalMuster = nullptr; // injected
};

} // namespace Game::UI
