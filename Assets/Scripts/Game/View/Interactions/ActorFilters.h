// The kinds of filters that say which actors may take an activity:
//
//     "filter": {"$type": "Game.View.ActorAnd", "src": [
//       {"$type": "Game.View.UnitFromGroup", "group": "Staff"},
//       {"$type": "Game.View.ActorNot", "src": {"$type": "Game.View.SelfFilter"}}]}
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/View/Interactions/ActionInfo.h"

namespace Game::Controller {
class IntentsController;
class NecessitiesController;
class UnitController;
} // namespace Game::Controller
namespace Game::Data {
class UnitsGroup;
}

namespace Game::View {

class IInteractable;

// Whoever another filter turns down.
class ActorNot final : public IActorFilter {
public:
    bool IsSatisfied(const IActorView& actor) const override;
    std::vector<IActorFilter*> Children() const override { return {src.get()}; }
    std::string ToString() const override;
    static void Describe(Engine::Description<ActorNot>& d);

private:
    std::shared_ptr<IActorFilter> src;
};

// Asks several others.
class ActorFilters : public IActorFilter {
public:
    std::vector<IActorFilter*> Children() const override;
    static void Describe(Engine::Description<ActorFilters>& d);

protected:
    std::string Joined(const char* separator) const;

    std::vector<std::shared_ptr<IActorFilter>> src;
};

// Whoever satisfies all of them: anybody, when there are none.
class ActorAnd final : public ActorFilters {
public:
    bool IsSatisfied(const IActorView& actor) const override;
    std::string ToString() const override { return Joined(" and "); }
    static void Describe(Engine::Description<ActorAnd>& d);
};

// Whoever satisfies one of them: nobody, when there are none.
class ActorOr final : public ActorFilters {
public:
    bool IsSatisfied(const IActorView& actor) const override;
    std::string ToString() const override { return Joined(" or "); }
    static void Describe(Engine::Description<ActorOr>& d);
};

// Judges units; all other actors are turned down.
class UnitFilter : public IActorFilter {
public:
    bool IsSatisfied(const IActorView& actor) const final;

protected:
    virtual bool Fits(const Controller::UnitController& unit) const = 0;
};

// Units of that group and of those below it.
class UnitFromGroup final : public UnitFilter {
public:
    std::string ToString() const override;
    static void Describe(Engine::Description<UnitFromGroup>& d);

protected:
    bool Fits(const Controller::UnitController& unit) const override;

private:
    Data::UnitsGroup* group = nullptr;
};

// Units of one kind.
class UnitWithId final : public UnitFilter {
public:
    std::string ToString() const override;
    static void Describe(Engine::Description<UnitWithId>& d);

protected:
    bool Fits(const Controller::UnitController& unit) const override;

private:
    Data::UnitId* id = nullptr;
};

// Units that have this intent at the moment.
class IntentFilter final : public UnitFilter {
public:
    std::string ToString() const override;
    static void Describe(Engine::Description<IntentFilter>& d);

protected:
    bool Fits(const Controller::UnitController& unit) const override;

private:
    Data::IntentId* intent = nullptr;
    Controller::IntentsController* intents = nullptr; // injected
};

// Units that have collapsed and wait for the doctor.
class CollapsedFilter final : public UnitFilter {
public:
    std::string ToString() const override { return "Collapsed"; }
    static void Describe(Engine::Description<CollapsedFilter>& d);

protected:
    bool Fits(const Controller::UnitController& unit) const override;

private:
    Controller::NecessitiesController* necessities = nullptr; // injected
};

// Whom the activity belongs to: a unit that does something with itself.
class SelfFilter final : public IActorFilter {
public:
    bool IsSatisfied(const IActorView& actor) const override;
    std::string ToString() const override { return "Self"; }
    static void Describe(Engine::Description<SelfFilter>& d);

private:
    Engine::Ref<IInteractable> interactable; // injected
};

} // namespace Game::View
