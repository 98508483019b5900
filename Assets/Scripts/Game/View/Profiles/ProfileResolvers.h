// Clips for those who have a trait, or who are up to something. Put them before the usual one:
//
//     "actorAnimationResolver": {"$type": "Game.View.PriorityResolver", "list": [
//       {"$type": "Game.View.TraitAnimationResolver", "trait": "Quiet", "clip": "sleep_side"},
//       {"$type": "Game.View.AnimationResolver", "clip": "sleep"}]}
#pragma once

#include "Game/Data/Profiles/ProfileIds.h"
#include "Game/View/Interactions/AnimationResolvers.h"

namespace Game::Controller {
class IntentsController;
class ProfilesController;
} // namespace Game::Controller

namespace Game::View {

// Asks the actor's character. Screens show which trait is the reason for a clip.
class ITraitResolver {
public:
    virtual ~ITraitResolver() = default;
    Data::TraitId* TraitId() const { return trait; }

protected:
    bool Check(const IAction& action) const;
    std::string Describe(const std::string& inner) const;

    Data::TraitId* trait = nullptr;
    Controller::ProfilesController* profiles = nullptr; // injected
};

// The same for what the actor is up to.
class IIntentResolver {
public:
    virtual ~IIntentResolver() = default;
    Data::IntentId* IntentId() const { return intent; }

protected:
    bool Check(const IAction& action) const;

    Data::IntentId* intent = nullptr;
    Controller::IntentsController* intents = nullptr; // injected
};

class TraitResolver final : public ResolverBase, public ITraitResolver {
public:
    std::optional<Choice> TryResolve(IAction& action) const override;
    std::string ToString() const override { return ITraitResolver::Describe(ResolverBase::ToString()); }
    static void Describe(Engine::Description<TraitResolver>& d);
};

class TraitAnimationResolver final : public AnimationResolverBase, public ITraitResolver {
public:
    TraitAnimationResolver() = default;
    std::optional<Choice> TryResolve(IAction& action) const override;
    std::string ToString() const override { return ITraitResolver::Describe(AnimationResolverBase::ToString()); }
    static void Describe(Engine::Description<TraitAnimationResolver>& d);
};

class IntentResolver final : public ResolverBase, public IIntentResolver {
public:
    std::optional<Choice> TryResolve(IAction& action) const override;
    static void Describe(Engine::Description<IntentResolver>& d);
};

class IntentAnimationResolver final : public AnimationResolverBase, public IIntentResolver {
public:
    IntentAnimationResolver() = default;
    std::optional<Choice> TryResolve(IAction& action) const override;
    static void Describe(Engine::Description<IntentAnimationResolver>& d);
};

} // namespace Game::View
