/*
 * Writes a group's normalized necessity into a label as a percentage, and hides the object while
 * the group has no units.
 */
#include "Game/UI/Units/GroupMood.h"

#include "Game/Controller/Necessities/NecessitiesController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "packages/localization/LocalizeText.h"

#include <cmath>

namespace Game::UI {

void GroupMood::OnStart() {
    necessity = necessities->GroupNecessities().Find(group)->get();
    // The number of units decides on visibility, so it needs a subscription besides the one to the
    // value.
    necessities->OnTrackedUnitInGroup.AddListener(this, &GroupMood::Write);
    necessity->Value().Watch(this, &GroupMood::Write);
}

void GroupMood::Write() {
    Object().SetActive(necessity->UnitsCount() > 0);
    // 0.456 is written as 46.
    label->SetArgument(0, int(std::round(necessity->ValueNormalized() * 100)));
}

void GroupMood::Describe(Engine::Description<GroupMood>& d) {
    d.Bases<Component>();
    d.Authored<&GroupMood::group, &GroupMood::label>();
    d.Injected(&GroupMood::necessities);
}

} // namespace Game::UI
