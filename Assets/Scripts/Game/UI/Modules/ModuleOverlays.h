// Puts a ConstructionOverlay over every module that is under construction, and a ResearchOverlay over every one that is
// being invented.
#pragma once

#include "engine/scene/Template.h"

namespace Game::Controller {
class ResearchController;
}
namespace Game::Data {
class IResearchInfo;
class ResearchGroup;
} // namespace Game::Data
namespace Game::View {
class LocationView;
}

namespace Game::UI {

class ModuleOverlays : public Engine::Component {
public:
    static void Describe(Engine::Description<ModuleOverlays>& d);

protected:
    void OnStart() override;

private:
    void ShowResearch(const Data::IResearchInfo* info);

    Engine::Template constructionOverlayPrefab, researchOverlayPrefab;
    Data::ResearchGroup* researchGroup = nullptr; // whose running researches are shown from the start
    View::LocationView* locationView = nullptr;
    Controller::ResearchController* research = nullptr;
};

} // namespace Game::UI
