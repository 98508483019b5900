// Puts a ConstructionOverlay over every module that is under construction.
#pragma once

#include "engine/scene/Template.h"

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
    Engine::Template constructionOverlayPrefab;
    View::LocationView* locationView = nullptr;
};

} // namespace Game::UI
