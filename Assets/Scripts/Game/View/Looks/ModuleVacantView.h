// A spot that can be built on. It faces the player however the module behind it is turned or mirrored, says what can be
// built there and for how much, and looks inviting as soon as the player can pay that.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class IMoney;
class TradeController;
} // namespace Core
namespace Game::Controller {
class ResearchController;
}
namespace Engine {
class Text;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::View {

class ModuleView;

class ModuleVacantView final : public Engine::Component {
public:
    // It costs that for now; none is the module's own price.
    void Offer(std::shared_ptr<Core::IMoney> price);

    // "worldRotation": in degrees. The others may be left out: "moduleNameLabel", a text for the module's name;
    // "priceLabels", texts for its price; "affordable" and "tooDear", the objects that are seen only then;
    // "hiddenObjects", those that go while the module is being researched.
    static void Describe(Engine::Description<ModuleVacantView>& d);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void ShowPrice();
    void FollowResearch();

    Engine::Vector3 worldRotation;
    Engine::Ref<Korvane::Localization::LocalizeText> moduleNameLabel;
    std::vector<Engine::Ref<Engine::Text>> priceLabels;
    std::vector<Engine::Ref<Engine::SceneObject>> affordable, tooDear, hiddenObjects;
    std::shared_ptr<Core::IMoney> offered;
    Core::TradeController* trade = nullptr;
    Controller::ResearchController* research = nullptr;
    ModuleView* view = nullptr;
};

} // namespace Game::View
