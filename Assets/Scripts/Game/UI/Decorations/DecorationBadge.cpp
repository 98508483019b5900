/*
 * Turns news about decorations into the badge's missed state. BadgeCheck works it out afresh at
 * the start, when the slot reports a saved badge and when the level of an improvable module
 * changes. With a group set it asks about that one alone, otherwise about any group of the current
 * location.
 */
#include "Game/UI/Decorations/DecorationBadge.h"

#include "Game/Controller/Decorations/DecorationsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/Decorations/DecorationsRecord.h"

#include <algorithm>

namespace Game::UI {

void DecorationBadge::Follow(const Data::DecorationGroupInfo& followed) {
    // Only stored here; the badge itself changes with the next BadgeCheck.
    group = followed;
}

void DecorationBadge::OnStart() {
    Badge::OnStart();
    decorations->Slot().OnSaveBadge.AddListener(this, &DecorationBadge::BadgeCheck);
    for (const auto& each : decorations->Info().TryGet(&decorations->Location().Id()))
        if (Controller::ModuleController* const module = decorations->Improvable(each))
            module->Level().OnChanged.AddListener(this, [this] { BadgeCheck(); });
    BadgeCheck();
}

void DecorationBadge::BadgeCheck() {
    const auto hasNews = [this](const auto& each) { return decorations->HasNews(each); };
    SetMissed(group ? hasNews(*group)
                    : std::ranges::any_of(decorations->Info().TryGet(&decorations->Location().Id()), hasNews));
}

void DecorationBadge::Describe(Engine::Description<DecorationBadge>& d) {
    d.Bases<Badge>();
    d.Injected(&DecorationBadge::decorations);
}

} // namespace Game::UI
