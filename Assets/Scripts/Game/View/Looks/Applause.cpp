#include "Game/View/Looks/Applause.h"

#include "Game/View/Interactions/InteractablePlace.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsView.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/runtime/FrameLoop.h"

#include <algorithm>

namespace Game::View {

using namespace Engine;

void Applause::OnCreate() {
    place->SetEnabled(false);
}

void Applause::Invite() {
    InviteAsync(invitation.Restart()).Forget();
}

Task<> Applause::InviteAsync(CancellationToken) {
    constexpr double Surprise = 0.25, Next = 0.1, Longest = 8; // seconds
    co_await Delay(Surprise);
    FindSpots();
    place->SetEnabled(true);
    co_await NextFrame();
    const std::vector<UnitView*> free = WhoIsFree();
    std::vector<Ref<UnitView>> invited(free.begin(),
                                       free.begin() + ptrdiff_t(std::min(free.size(), place->Activities().size())));
    for (const Ref<UnitView>& unit : invited) {
        if (unit && unit->TryInteract(place->Object().name, MoveSpeed::Run, Picking::Nearest))
            Hurry(*unit);
        co_await Delay(Next);
    }
    co_await Delay(Longest);
    place->SetEnabled(false);
}

// The farther off, the faster: the player looks at the room for a few seconds only.
void Applause::Hurry(UnitView& unit) const {
    constexpr float Detours = 1.3f, OnTheWay = 2, Fastest = 12; // times, seconds, metres a second
    float& speed = unit.Agent().speed;
    speed = std::clamp(DistanceOf(unit) * Detours / OnTheWay, speed, Fastest);
}

float Applause::DistanceOf(const UnitView& unit) const {
    return (unit.Object().Position() - Object().Position()).Length();
}

void Applause::FindSpots() const {
    for (const auto& activity : place->Activities())
        if (SceneObject* const spot = activity->place.Get())
            if (const auto floor = Navigation::Current().Mesh().Nearest(spot->Position()))
                spot->SetPosition(*floor);
}

std::vector<UnitView*> Applause::WhoIsFree() const {
    constexpr float Farthest = 22; // metres
    const auto distance = [this](const UnitView* unit) { return DistanceOf(*unit); };
    const auto isBusy = [&](const UnitView* unit) {
        const IInteractable* const with = unit->ActionInteractable();
        const bool isOnItsWay = unit->Agent().HasPath() || unit->Agent().IsPathPending();
        const bool isStrolling = with && with->Object().name.starts_with("Pastime");
        return !unit->IsPersistent() || unit->IsFatal() || unit->UsingItem() || distance(unit) > Farthest ||
               (with ? !isStrolling : isOnItsWay);
    };
    std::vector<UnitView*> free = unitsView->UnitViews();
    std::erase_if(free, isBusy);
    std::ranges::sort(free, {}, distance);
    return free;
}

void Applause::Describe(Description<Applause>& d) {
    d.Bases<Component>();
    d.Authored<&Applause::place>();
    d.Injected(&Applause::unitsView);
}

} // namespace Game::View
