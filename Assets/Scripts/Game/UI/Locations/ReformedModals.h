// The windows that say how many heroes of each kind have gone home rested: from all places, or from one.
#pragma once

#include "Game/UI/Locations/ExitsCount.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Engine {
class Icon;
class Text;
} // namespace Engine
namespace Game::Controller {
class LocationsController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class LocationId;
class LocationInfo;
class UnitsGroup;
class UnitsGroupInfo;
class UnitsInfo;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

// One kind of them.
class ReformedCard final : public Engine::Component {
public:
    // To be called before it starts.
    void Follow(const Data::UnitsGroupInfo& group, const std::vector<Controller::LocationController*>& places);

    static void Describe(Engine::Description<ReformedCard>& d);

protected:
    void OnStart() override;

private:
    void UpdateExitsCount();

    Engine::Ref<Korvane::Localization::LocalizeText> titleLabel;
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Text> countLabel;

    const Data::UnitsGroupInfo* unitsGroupInfo = nullptr;
    std::vector<Controller::LocationController*> locations;
    ExitsCount exits;
};

// What both windows have in common.
class ReformedModal : public Engine::Component {
public:
    static void Describe(Engine::Description<ReformedModal>& d);

protected:
    // The kinds are those of the first location, the numbers those of all that the player owns.
    void Show(const Data::LocationId* kinds, const std::vector<Controller::LocationController*>& places);

    Controller::LocationsController* locations = nullptr; // injected

private:
    void UpdateTotal();

    Engine::Ref<Engine::Text> totalCountLabel;
    Data::UnitsGroup *includeGroup = nullptr, *excludeGroup = nullptr;
    Engine::Template unitCardPrefab;
    Engine::Ref<Engine::SceneObject> unitCardsPlace;
    const Data::UnitsInfo* units = nullptr; // injected

    ExitsCount exits;
};

class ReformedAllLocationsModal final : public ReformedModal {
public:
    static void Describe(Engine::Description<ReformedAllLocationsModal>& d) { d.Bases<ReformedModal>(); }

protected:
    void OnStart() override;
};

class ReformedLocationModal final : public ReformedModal {
public:
    static void Describe(Engine::Description<ReformedLocationModal>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Korvane::Localization::LocalizeText> titleLabel, descriptionLabel;
    const Data::LocationInfo* locationInfo = nullptr; // injected
};

} // namespace Game::UI
