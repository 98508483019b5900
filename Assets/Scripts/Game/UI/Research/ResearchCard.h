// A group of researches in the inventors' window: how many are done, how far the running one is, and the way to the
// group's own window.
#pragma once

#include "Game/Data/Research/ResearchGeneralInfo.h"
#include "engine/scene/References.h"

namespace Core {
class ModalsController;
class TimeController;
} // namespace Core
namespace Engine {
class Button;
class Fill;
class Icon;
class Text;
} // namespace Engine
namespace Game::Controller {
class LocationController;
class ResearchController;
} // namespace Game::Controller
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ResearchBadge;

class ResearchCard final : public Engine::Component {
public:
    // To be called before it starts.
    void Follow(const Data::ResearchGroupInfo& followed);
    Engine::Button* Button() const { return button.Get(); }
    // One that can't be opened is grey.
    void UpdateInteract(bool isInteractable);
    // Says that nobody is there to research.
    void ShowNobody(bool isNobodyThere);

    static void Describe(Engine::Description<ResearchCard>& d);

protected:
    void OnStart() override;

private:
    void OpenGroup();
    void UpdateResearches();
    void UpdateProgress();

    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::SceneObject> preview; // where the group's picture stands
    Engine::Ref<Korvane::Localization::LocalizeText> label, description;
    Engine::Ref<Engine::SceneObject> progress, nobodyWarning;
    Engine::Ref<Engine::Fill> progressFill;
    Engine::Ref<Engine::Text> progressTime, count;
    Engine::Color countColor; // of those that are done
    Engine::Ref<Engine::Button> button;
    std::vector<Engine::Ref<ResearchBadge>> badges;
    // Injected.
    Core::ModalsController* modals = nullptr;
    Core::TimeController* time = nullptr;
    Controller::LocationController* location = nullptr;
    Controller::ResearchController* research = nullptr;

    const Data::ResearchGroupInfo* groupInfo = nullptr;
    Data::ResearchGeneralInfo::Researches researches;
};

} // namespace Game::UI
