// The lines between the talents of the tree. Those of a complete talent turn gold.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Engine {
class Graphic;
}
namespace Game::Controller {
class ResearchController;
}
namespace Game::Data {
class TalentId;
}

namespace Game::UI {

class TalentsConnexion final : public Engine::Component {
public:
    struct TalentConnexion {
        Data::TalentId* talentId = nullptr;
        std::vector<Engine::Ref<Engine::Graphic>> connexions;

        static void Describe(Engine::Description<TalentConnexion>& d);
    };
    static void Describe(Engine::Description<TalentsConnexion>& d);

protected:
    void OnStart() override;

private:
    void UpdateColors();

    std::vector<TalentConnexion> connexions;
    Engine::Color researchedColor;
    Controller::ResearchController* research = nullptr; // injected
};

} // namespace Game::UI
