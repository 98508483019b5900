// What one can do with a unit: greet it, or, for the unit itself, stretch and yawn. One at a time.
#pragma once

#include "Game/View/Interactions/Interactable.h"

namespace Game::View {

class UnitView;

class UnitActionInfo final : public ActionInfo {
public:
    // In seconds of the location's clock; 0: as long as its clip.
    float forcedDuration = 0;

    static void Describe(Engine::Description<UnitActionInfo>& d);
};

class InteractableUnit final : public Interactable<UnitActionInfo> {
public:
    Engine::Component& Entity() override;

    static void Describe(Engine::Description<InteractableUnit>& d);

protected:
    bool AllowStartAction() const override { return Actions().empty(); }
    std::shared_ptr<IAction> CreateAction(const Activity& activity, IActorView& actor) override;
};

class UnitInteraction final : public Action<UnitActionInfo, InteractableUnit> {
public:
    using Action::Action;
};

} // namespace Game::View
