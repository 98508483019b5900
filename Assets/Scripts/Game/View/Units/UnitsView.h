// Everybody who is to be seen in a location: one UnitView for each of its units, made when the unit comes and gone when
// it leaves.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/runtime/OrderedMap.h"
#include "engine/scene/Component.h"

namespace Engine {
class Camera;
}
namespace Game::Controller {
class LocationController;
class UnitController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class UnitsGroup;
}

namespace Game::View {

class UnitView;

class UnitsView final : public Engine::Component {
public:
    // Who is away in a module until a set time isn't to be seen before that.
    void SpawnUnit(Controller::UnitController* unit);
    void DespawnUnit(Controller::UnitController* unit);
    // In the order in which they came.
    std::vector<UnitView*> UnitViews() const;
    // None for a unit that isn't to be seen.
    UnitView* TryGet(const Controller::UnitController& unit) const;

    // Somebody of that group beside this one in the picture, for a player who leafs through them. None when there is
    // nobody else.
    UnitView* TryGetSequent(const UnitView& anchor, bool isNext, const Data::UnitsGroup& group,
                            bool allowRuntimeOnly) const;

    Engine::Event<UnitView*> OnUnitViewAdded, OnUnitViewWillRemove;
    // The player has tapped it.
    Engine::Event<UnitView*> OnUserInterested;

    static void Describe(Engine::Description<UnitsView>& d);

protected:
    void OnStart() override;

private:
    size_t ChooseLook(const Controller::UnitController& unit, size_t count) const;

    Controller::UnitsController* units = nullptr; // injected
    Engine::Camera* camera = nullptr;             // injected
    Engine::OrderedMap<const Controller::UnitController*, Engine::Ref<UnitView>> unitViews;
};

} // namespace Game::View
