/*
 * Keeps what was registered and finds it again by name. Events and members are filed under the
 * last part of their names, and a search goes there first, then checks the full name if one was
 * given. Kept values are filed under their whole names and numbered by holder and by place within
 * it; GraphState and GraphVariables index by these numbers, so a number once given must stay.
 */
#include "engine/graph/GraphTable.h"

#include "engine/runtime/Random.h"

#include <algorithm>

namespace Engine {
namespace {

std::string_view LastPart(std::string_view name) {
    // Without a dot rfind gives npos, and npos + 1 is 0, so the whole name remains.
    return name.substr(name.rfind('.') + 1);
}

// Whether somebody may call the one with the full name so.
bool IsNameOf(std::string_view fullName, std::string_view called) {
    // "A.B" answers to "A.B" and "B", but not to "C.B".
    return called == fullName || called == LastPart(fullName);
}

float RandomRange(float min, float max) {
    return Random::Range(min, max);
}

} // namespace

GraphTable::GraphTable() {
    Add(GraphMember::OfFunction("Random", RandomRange, {"min", "max"}));
}

void GraphTable::Add(GraphChannel& channel) {
    events.emplace(LastPart(channel.name), &channel);
}

void GraphTable::Add(GraphMember member) {
    // The key is a copy made first, because LastPart only looks into the name that the next line
    // moves away.
    std::string key(LastPart(member.name));
    members.emplace(std::move(key), std::make_unique<const GraphMember>(std::move(member)));
}

void GraphTable::Add(const std::string& name, const GraphType& type) {
    const std::string holder = name.substr(0, name.find('.'));
    auto known = std::ranges::find(holders, holder);
    // New holders go to the end, which leaves the numbers of the earlier ones as they are.
    if (known == holders.end())
        known = holders.insert(known, holder);
    const auto number = size_t(known - holders.begin());
    // CountOf runs before the entry is in, so it gives the next free index: the third value of
    // "unit" gets 2.
    variables.emplace(name, GraphKept{number, CountOf(number), &type});
}

size_t GraphTable::CountOf(size_t holder) const {
    return size_t(std::ranges::count(variables, holder, [](const auto& each) { return each.second.holder; }));
}

void GraphTable::SetActor(const GraphType& type, GraphValue (*find)(SceneObject&)) {
    // Verbs of the same class may come one after another; a second class is refused, because
    // ActorOn can find only one kind of actor.
    if (actor && !actor->IsSame(type))
        throw std::logic_error("Verbs belong to " + actor->name + ", not also to " + type.name + ".");
    actor = &type;
    findActor = find;
}

GraphChannel* GraphTable::FindEvent(std::string_view name) const {
    const auto found = events.find(LastPart(name));
    return found != events.end() && IsNameOf(found->second->name, name) ? found->second : nullptr;
}

std::vector<const GraphMember*> GraphTable::FindMembers(std::string_view name, const GraphType* owner) const {
    std::vector<const GraphMember*> found;
    const auto [first, last] = members.equal_range(LastPart(name));
    // With an owner on both sides the classes are compared; otherwise the pointers are equal only
    // if both are null, so a member with an owner is never found without one.
    for (auto each = first; each != last; ++each)
        if (const GraphMember& member = *each->second;
            (member.owner && owner ? member.owner->IsSame(*owner) : member.owner == owner) &&
            IsNameOf(member.name, name))
            found.push_back(&member);
    return found;
}

const GraphKept* GraphTable::FindVariable(std::string_view name) const {
    const auto found = variables.find(name);
    return found == variables.end() ? nullptr : &found->second;
}

} // namespace Engine
