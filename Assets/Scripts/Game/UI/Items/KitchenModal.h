// The kitchen's own part of its upgrade window: what today's dish does, with all that the kitchen adds to it.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Text;
}
namespace Game::Controller {
class LocationController;
}
namespace Game::Data {
class ItemsInfo;
class ItemsRecord;
class ParamsInfo;
class StyleInfo;
} // namespace Game::Data
namespace Game::View {
class ModuleView;
}

namespace Game::UI {

class KitchenModal final : public Engine::Component {
public:
    // Stands behind a ModuleUpgradeModal. "currentServingLabel" may be left out.
    static void Describe(Engine::Description<KitchenModal>& d);

protected:
    void OnStart() override;

private:
    void UpdateServing();

    Engine::Ref<Engine::Text> currentServingLabel;
    // Injected.
    const Data::StyleInfo* style = nullptr;
    const Data::ItemsInfo* items = nullptr;
    const Data::ParamsInfo* paramsInfo = nullptr;
    Data::ItemsRecord* saved = nullptr;
    Controller::LocationController* location = nullptr;
    View::ModuleView* moduleView = nullptr;
};

} // namespace Game::UI
