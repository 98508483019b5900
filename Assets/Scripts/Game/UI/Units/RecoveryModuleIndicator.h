// A kind of module in which units recover. It is pale as long as the player owns none.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Engine {
class Icon;
}
namespace Game::Controller {
class LocationController;
}
namespace Game::Data {
class ModuleId;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class RecoveryModuleIndicator final : public Engine::Component {
public:
    void Init(const Controller::LocationController& location, const Data::ModuleId& moduleId);
    void UpdateModuleOwned(bool someOwned);

    // "icon", "nameLabel"; "unownedForegroundColor": what the colours of both are multiplied by.
    static void Describe(Engine::Description<RecoveryModuleIndicator>& d);

private:
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Korvane::Localization::LocalizeText> nameLabel;
    Engine::Color unownedForegroundColor;
    Engine::Color ownedNameColor;
};

} // namespace Game::UI
