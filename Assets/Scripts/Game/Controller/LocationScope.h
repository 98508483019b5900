// All that belongs to one owned location and goes on whether or not the location is shown: its clock, its units, its
// goods. The scene of the location stands below this scope.
//
// Its controllers are listed in Configure. Each names in its constructor what it needs: its info, its record in the
// location's save, other controllers.
#pragma once

#include "engine/scene/ScopeObject.h"

namespace Game::Controller {

class LocationController;

class LocationScope final : public Engine::ScopeObject {
public:
    LocationScope();
    // Builds the scope; from then on the location lives.
    void Init(LocationController& controller);

    static void Describe(Engine::Description<LocationScope>& d);

protected:
    void Configure(Engine::Scope& scope) override;

private:
    LocationController* location = nullptr;
};

} // namespace Game::Controller
