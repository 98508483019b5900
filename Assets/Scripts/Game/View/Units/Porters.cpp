#include "Game/View/Units/Porters.h"

#include "Core/Extensions/TransformExtensions.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Scene.h"
#include "packages/helpers/Utils/Const.h"

#include <algorithm>

namespace Game::View {

using Engine::NavAgent;
using Engine::SceneObject;
using Engine::Vector3;
using namespace Korvane::Helpers::Const;

Porters::Porters(const Looks& looks, const SceneObject& place, Engine::Scope* scope)
    : looks(looks), scope(scope), scene(&place.GetScene().Root()) {
    const auto make = [&] {
        SceneObject& porter = looks.staffPrefab.Make(*scene, scope, [&](SceneObject& object) {
            object.SetPosition(place.Position());
            object.SetRotation(place.Rotation());
        });
        auto* const agent = porter.Get<NavAgent>();
        agent->stoppingDistance = looks.coffinSize.z * GoldenInv;
        Bear(*agent, false);
        return agent;
    };
    leader = make();
    follower = make();
    // He keeps step at once, however his leader turns.
    constexpr float AtOnce = 4096;
    follower->acceleration = follower->angularSpeed = AtOnce;
}

Porters::~Porters() {
    if (patient && scene)
        patient->SetParent(*scene);
    if (litter)
        litter->Destroy();
    for (const auto& porter : {leader, follower})
        if (porter)
            porter->Object().Destroy();
}

void Porters::Bear(const NavAgent& porter, bool bears) {
    constexpr int Arms = 1;
    if (auto* const animator = porter.Object().GetInChildren<Engine::Animator>())
        animator->SetLayerWeight(Arms, bears ? 1 : 0);
}

void Porters::Load(SceneObject& newPatient) {
    Bear(*leader, true);
    Bear(*follower, true);
    litter = &looks.coffinPrefab.Make(*scene, scope);
    patient = &newPatient;
    patient->SetParent(*litter);
    patient->SetLocalPosition({});
    patient->SetLocalRotation({});
    KeepTogether();
}

void Porters::KeepTogether() {
    const Vector3 ahead = leader->Position();
    const Vector3 behind = ahead - leader->Object().Rotation() * Vector3{0, 0, looks.coffinSize.z};
    const float stretch = std::max((ahead - follower->Position()).Length() / looks.coffinSize.z, Tiny);
    if (!follower->IsPathPending()) {
        follower->Go(Engine::Navigation::Current().Mesh().Obstacle(ahead, behind).value_or(ahead));
        follower->speed = stretch * leader->speed;
    } else if (stretch > Golden) {
        follower->Warp(Mix(follower->Position(), behind, GoldenInvSq));
    }

    litter->SetPosition(Mix(follower->Position(), ahead, 0.5f) + Vector3{0, looks.coffinAltitude, 0});
    litter->SetRotation(Core::LookAlong(ahead - follower->Position()));
    litter->SetLocalScale({1, 1, stretch});
    if (patient) { // keeps his size
        const Vector3 local = patient->LocalScale(), world = patient->Scale();
        patient->SetLocalScale({local.x / world.x, local.y / world.y, local.z / world.z});
    }
}

void Porters::Looks::Describe(Engine::Description<Looks>& d) {
    d.Authored<&Looks::staffPrefab, &Looks::coffinPrefab, &Looks::coffinSize, &Looks::coffinAltitude>();
}

bool Porters::HasArrived() const {
    return !leader->IsPathPending() && leader->RemainingDistance() <= leader->stoppingDistance;
}

} // namespace Game::View
