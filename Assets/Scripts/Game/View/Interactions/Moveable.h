// Something that units carry to and fro between two points: a cart, a crate.
//
//     "Moveable": {"activities": [{"object": "Crate", "from": "Store", "to": "Hall", "speed": 1.3, "threshold": 0.5}]}
#pragma once

#include "Game/View/Interactions/Interactable.h"

namespace Game::View {

class MoveableActionInfo final : public ActionInfo {
public:
    Engine::Ref<Engine::SceneObject> object, from, to;
    float speed = 0;     // of the carrier on his way; 0: his own
    float threshold = 0; // he puts it down when no more than this is left of his way

    static void Describe(Engine::Description<MoveableActionInfo>& d);
};

class Moveable final : public Interactable<MoveableActionInfo> {
public:
    Moveable& Entity() override { return *this; }

    // Whether everything stands where it belongs.
    bool IsDelivered() const;
    // Begins to carry it there, or back again. None when it stands there already, or when one of the points is switched
    // off.
    std::shared_ptr<IAction> TryStartAction(IActorView& actor, bool back);
    using IInteractable::TryStartAction;

    static void Describe(Engine::Description<Moveable>& d);

protected:
    void OnStart() override;
    bool AllowStartAction() const override { return true; }
    std::shared_ptr<IAction> CreateAction(const Activity& activity, IActorView& actor) override;
};

class MoveableAction final : public Action<MoveableActionInfo, Moveable> {
public:
    using Action::Action;
};

} // namespace Game::View
