// Which actors may take an activity, by their character.
#pragma once

#include "Game/Data/Profiles/ProfileIds.h"
#include "Game/View/Interactions/ActorFilters.h"

namespace Game::Controller {
class ProfilesController;
}

namespace Game::View {

class UnitWithProfile final : public UnitFilter {
public:
    std::string ToString() const override;
    static void Describe(Engine::Description<UnitWithProfile>& d);

protected:
    bool Fits(const Controller::UnitController& unit) const override;

private:
    Data::ProfileId* profile = nullptr;
    Controller::ProfilesController* profiles = nullptr; // injected
};

class UnitWithTait final : public UnitFilter {
public:
    std::string ToString() const override;
    static void Describe(Engine::Description<UnitWithTait>& d);

protected:
    bool Fits(const Controller::UnitController& unit) const override;

private:
    Data::TraitId* trait = nullptr;
    Controller::ProfilesController* profiles = nullptr; // injected
};

} // namespace Game::View
