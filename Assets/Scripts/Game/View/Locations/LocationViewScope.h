// The scope of a location's scene. It stands on the topmost object, makes the components that others ask for known by
// their types, and holds what belongs to the scene alone: its screens, for example.
//
// Injected by it, components of the scene know everything of the location's own scope too.
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/AnimationClip.h"
#include "engine/scene/References.h"
#include "engine/scene/ScopeObject.h"
#include "engine/scene/Template.h"

#include <map>

namespace Game::View {

// The clips that animator controllers name in place of those that units bring along: "Action", "Item", "Idle", "Walk",
// "Run".
using AnimationMocks = std::map<std::string, Engine::AnimationClip*, std::less<>>;

class LocationViewScope final : public Engine::ScopeObject {
public:
    // "subScopes": templates that appear below it one frame later; "customAnimationMocks": {"Walk": "walk", ...}.
    static void Describe(Engine::Description<LocationViewScope>& d);

protected:
    void Configure(Engine::Scope& scope) override;

private:
    Engine::Task<> CreateSubscopes();

    std::vector<Engine::Template> subScopes;
    AnimationMocks customAnimationMocks;
};

} // namespace Game::View
