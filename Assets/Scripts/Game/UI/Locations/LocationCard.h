// A place on the map: what it takes to open it, or how long its piggy bank still has room, and the way there.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/runtime/Task.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Core {
class ModalsController;
}
namespace Engine {
class Button;
} // namespace Engine
namespace Game::Controller {
class LocationController;
class LocationsController;
} // namespace Game::Controller
namespace Game::Data {
class LocationInfo;
class StyleInfo;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class LocationCard final : public Engine::Component {
public:
    // To be called before it starts.
    void Follow(std::shared_ptr<Data::LocationInfo> followed) { info = std::move(followed); }

    static void Describe(Engine::Description<LocationCard>& d);

protected:
    void OnStart() override;

private:
    // None until the player owns it.
    Controller::LocationController* Owned() const;
    void WatchPrevious();
    void UpdateState();
    void UpdateRequirement();
    void UpdateExitsCount();
    Engine::Task<> CountDown();
    void UpdateBank();
    void Travel();

    Engine::Ref<Korvane::Localization::LocalizeText> titleLabel, descriptionLabel;
    Engine::Ref<Engine::SceneObject> teaserUI, teaserPlace; // the former is there when there are teasers
    Engine::Template teaserPrefab;
    Engine::Ref<Engine::SceneObject> previewPlace;
    Engine::Ref<Engine::SceneObject> bank, attention; // the attention is for a full one
    // Whether the place can be opened, and how long its bank has room; both with the keys of their texts.
    Engine::Ref<Korvane::Localization::LocalizeText> lockLabel, bankLabel;
    std::string lockUnavailableFormat, lockVacantFormat, lockTimerFormat, lockTimeOutFormat;
    Engine::Ref<Engine::SceneObject> requirement, requirementUIPositive, requirementUINegative;
    Engine::Ref<Korvane::Localization::LocalizeText> requirementsLabel; // colour, number, name of the place before
    Engine::Ref<Korvane::Localization::LocalizeText> exitsCountLabel;
    Engine::Ref<Engine::Button> statisticsButton, openButton, travelButton;
    Engine::Ref<Engine::SceneObject> youAreHere, comingSoon; // the latter when there is no way there yet
    Engine::Ref<Engine::SceneObject> lockTooltip;            // makes room for that one; may be left out
    // Injected.
    Controller::LocationsController* locations = nullptr;
    const Data::StyleInfo* styleInfo = nullptr;
    Core::ModalsController* modals = nullptr;

    std::shared_ptr<Data::LocationInfo> info;
};

} // namespace Game::UI
