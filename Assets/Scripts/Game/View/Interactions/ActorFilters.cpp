/*
 * Judges by a tree of filters whether an actor may take an activity. The inner nodes negate or
 * combine the answers of their children. Of the leaves, those derived from UnitFilter test the
 * actor's unit, while SelfFilter compares scene objects. Some leaves need controllers or the
 * interactable from the scope, so the tree has to be injected before it is asked.
 */
#include "Game/View/Interactions/ActorFilters.h"

#include "Game/Controller/Necessities/NecessitiesController.h"
#include "Game/Controller/Units/IntentsController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/View/Interactions/IInteractable.h"

namespace Game::View {

static std::string NameOf(const Engine::Asset* id) {
    return id ? id->Name() : "none";
}

bool ActorNot::IsSatisfied(const IActorView& actor) const {
    // An empty src counts as a filter that nobody satisfies, so its negation lets everybody
    // through.
    return !src || !src->IsSatisfied(actor);
}

std::string ActorNot::ToString() const {
    return "not " + (src ? src->ToString() : "none");
}

// Empty entries stay in the result as null, so whoever walks the tree has to check for them.
std::vector<IActorFilter*> ActorFilters::Children() const {
    std::vector<IActorFilter*> children;
    for (const auto& each : src)
        children.push_back(each.get());
    return children;
}

std::string ActorFilters::Joined(const char* separator) const {
    std::string text = "(";
    for (const auto& each : src)
        text += (each == src.front() ? "" : separator) + (each ? each->ToString() : "none");
    return text + ")";
}

bool ActorAnd::IsSatisfied(const IActorView& actor) const {
    // An empty entry counts as satisfied here but as unsatisfied in ActorOr. A list with nothing
    // but empty entries therefore lets everybody through here and nobody there, just as an empty
    // list does.
    return std::ranges::all_of(src, [&](const auto& each) { return !each || each->IsSatisfied(actor); });
}

bool ActorOr::IsSatisfied(const IActorView& actor) const {
    return std::ranges::any_of(src, [&](const auto& each) { return each && each->IsSatisfied(actor); });
}

bool UnitFilter::IsSatisfied(const IActorView& actor) const {
    const Controller::UnitController* const unit = actor.Unit();
    // Actors without a unit are turned down here, which is why Fits can take a reference and
    // needn't check.
    return unit && Fits(*unit);
}

bool UnitFromGroup::Fits(const Controller::UnitController& unit) const {
    // Without a group no unit fits, rather than every unit.
    return group && unit.Info().IsWithin(*group);
}

std::string UnitFromGroup::ToString() const {
    return NameOf(group);
}

bool UnitWithId::Fits(const Controller::UnitController& unit) const {
    return unit.Info().unit == id;
}

std::string UnitWithId::ToString() const {
    return NameOf(id);
}

bool IntentFilter::Fits(const Controller::UnitController& unit) const {
    return intents->Has(unit, intent);
}

std::string IntentFilter::ToString() const {
    return NameOf(intent);
}

bool CollapsedFilter::Fits(const Controller::UnitController& unit) const {
    return necessities->IsFatalUnit(unit);
}

bool SelfFilter::IsSatisfied(const IActorView& actor) const {
    // Compares the addresses of the scene objects, so another unit of the same kind doesn't count.
    // Without an interactable nobody is turned into "self" and the answer is no.
    return interactable && &interactable->Entity().Object() == &actor.Object();
}

void ActorNot::Describe(Engine::Description<ActorNot>& d) {
    d.Bases<IActorFilter>();
    d.Authored<&ActorNot::src>();
}
// The list is described here once; ActorAnd and ActorOr get it by naming this class as their base.
void ActorFilters::Describe(Engine::Description<ActorFilters>& d) {
    d.Bases<IActorFilter>();
    d.Authored<&ActorFilters::src>();
}
void ActorAnd::Describe(Engine::Description<ActorAnd>& d) {
    d.Bases<ActorFilters>();
}
void ActorOr::Describe(Engine::Description<ActorOr>& d) {
    d.Bases<ActorFilters>();
}
void UnitFromGroup::Describe(Engine::Description<UnitFromGroup>& d) {
    d.Bases<IActorFilter>();
    d.Authored<&UnitFromGroup::group>();
}
void UnitWithId::Describe(Engine::Description<UnitWithId>& d) {
    d.Bases<IActorFilter>();
    d.Authored<&UnitWithId::id>();
}
void IntentFilter::Describe(Engine::Description<IntentFilter>& d) {
    d.Bases<IActorFilter>();
    d.Authored<&IntentFilter::intent>();
    // The intent comes from the written data, the controller from the scope when the tree is
    // injected.
    d.Injected(&IntentFilter::intents);
}
void CollapsedFilter::Describe(Engine::Description<CollapsedFilter>& d) {
    d.Bases<IActorFilter>();
    d.Injected(&CollapsedFilter::necessities);
}
void SelfFilter::Describe(Engine::Description<SelfFilter>& d) {
    d.Bases<IActorFilter>();
    d.Injected(&SelfFilter::interactable);
}

} // namespace Game::View
