// An area that can be invented: what it takes, how far it is, and that it is there.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Core {
class TimeController;
class TradeButton;
} // namespace Core
namespace Engine {
class Button;
class Fill;
class Graphic;
class Icon;
class Text;
class TimeSpan;
} // namespace Engine
namespace Game::Controller {
class LocationController;
class ModuleController;
class ResearchController;
} // namespace Game::Controller
namespace Game::Data {
class ModuleResearchInfo;
class StyleInfo;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ResearchAreaCard final : public Engine::Component {
public:
    // To be called before it starts.
    void Follow(const Data::ModuleResearchInfo& followed) { info = &followed; }
    // Starts the research.
    Engine::Button* Button() const { return researchButton.Get(); }

    static void Describe(Engine::Description<ResearchAreaCard>& d);

protected:
    void OnStart() override;

private:
    void UpdateState();
    // Lists the modules that must be there first, as long as one is missing.
    void UpdateRequirements();
    void UpdateTimer(Engine::TimeSpan remaining);

    Engine::Ref<Korvane::Localization::LocalizeText> titleLabel;
    Engine::Template teaserPrefab; // of a line
    Engine::Ref<Engine::SceneObject> teasersOpenedParent;
    Engine::Ref<Engine::Icon> preview;
    std::vector<Engine::Ref<Engine::Graphic>> imageEffect; // what is grey until the area is there
    Engine::Ref<Engine::SceneObject> lockLabel, completedLabel, sliderBlock, requiredTeasersBlock;
    Engine::Ref<Engine::SceneObject> engineersDescriptorLabel; // seen unless it is being researched; may be left out
    Engine::Ref<Engine::Text> requiredTeasers, researchTime, remainingTime;
    Engine::Ref<Engine::Fill> researchSlider;
    Engine::Ref<Engine::Button> researchButton;
    Engine::Ref<Core::TradeButton> tradeButton; // its price is that of the whole research

    Core::TimeController* time = nullptr;
    Controller::LocationController* location = nullptr;
    Controller::ResearchController* research = nullptr;
    const Data::StyleInfo* styleInfo = nullptr;

    const Data::ModuleResearchInfo* info = nullptr;
    std::vector<Controller::ModuleController*> trackedModules;
    double priceHard = 1;
};

} // namespace Game::UI
