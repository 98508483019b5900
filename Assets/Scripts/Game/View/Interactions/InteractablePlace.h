// A place where units can do something: sit, sweep, admire the view.
#pragma once

#include "Game/View/Interactions/Interactable.h"

namespace Game::View {

class PlaceActionInfo final : public ActionInfo {
public:
    // About how many seconds one stays; 0: as long as the clip lasts.
    float stay = 0;

    static void Describe(Engine::Description<PlaceActionInfo>& d);
};

class InteractablePlace final : public Interactable<PlaceActionInfo> {
public:
    InteractablePlace& Entity() override { return *this; }

    static void Describe(Engine::Description<InteractablePlace>& d);

protected:
    void OnStart() override;
    bool AllowStartAction() const override { return true; }
    std::shared_ptr<IAction> CreateAction(const Activity& activity, IActorView& actor) override;
};

class PlaceAction final : public Action<PlaceActionInfo, InteractablePlace> {
public:
    using Action::Action;
};

} // namespace Game::View
