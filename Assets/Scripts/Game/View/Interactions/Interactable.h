// The typed side of interactables and actions: their kind of activity, and who belongs to whom.
#pragma once

#include "Game/View/Interactions/ActionInfo.h"
#include "Game/View/Interactions/IInteractable.h"

namespace Game::View {

template <class TActionInfo, class Base = IInteractable>
class Interactable : public Base {
public:
    const std::vector<std::shared_ptr<TActionInfo>>& Activities() const { return activities; }

    static void DescribeActivities(auto& d) { d.Authored("activities", &Interactable::activities); }

protected:
    std::vector<std::shared_ptr<ActionInfo>> AllActivities() const override {
        return {activities.begin(), activities.end()};
    }

private:
    std::vector<std::shared_ptr<TActionInfo>> activities;
};

template <class TActionInfo, class TInteractable>
class Action : public IAction {
public:
    const TActionInfo& Info() const { return static_cast<const TActionInfo&>(IAction::Info()); }
    TInteractable* Interactable() const { return static_cast<TInteractable*>(IAction::Interactable()); }

protected:
    using IAction::IAction;
};

} // namespace Game::View
