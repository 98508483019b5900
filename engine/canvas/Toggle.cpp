#include "engine/canvas/Toggle.h"

#include "engine/scene/References.h"

#include <algorithm>

namespace Engine {

void Toggle::SetOnSilently(bool on) {
    isOn = on;
    Show();
    if (isOn && group)
        group->SwitchOthersOff(*this);
}

void Toggle::SetOn(bool on) {
    if (isOn == on)
        return;
    SetOnSilently(on);
    OnValueChanged(on);
}

void Toggle::SetGroup(ToggleGroup* newGroup) {
    if (group)
        std::erase(group->toggles, this);
    group = newGroup;
    if (!group)
        return;
    group->toggles.emplace_back(this);
    if (isOn)
        group->SwitchOthersOff(*this);
}

void Toggle::OnPointerClick(const Touch&) {
    if (!IsActive())
        return;
    if (!IsInteractable())
        return OnClickNonInteractable.RaiseIsolated();
    const bool isLast = isOn && group && !group->allowsNone;
    if (!isLast)
        SetOn(!isOn);
}

void Toggle::OnEnable() {
    if (group && std::ranges::find(group->toggles, this) == group->toggles.end())
        SetGroup(group.Get());
    Show();
    Selectable::OnEnable();
}

void Toggle::Show() {
    if (mark)
        mark->SetAlpha(isOn ? 1 : 0);
}

void Toggle::Describe(Description<Toggle>& d) {
    d.Bases<Selectable>();
    d.Authored<&Toggle::isOn, &Toggle::group, &Toggle::mark>();
    d.Authored("onValueChanged", &Toggle::OnValueChanged);
}

Toggle* ToggleGroup::Active() const {
    const auto active = std::ranges::find_if(toggles, [](const auto& toggle) { return toggle && toggle->IsOn(); });
    return active == toggles.end() ? nullptr : active->Get();
}

void ToggleGroup::SwitchOthersOff(const Toggle& on) {
    for (const auto& toggle : std::vector(toggles))
        if (toggle && toggle.Get() != &on)
            toggle->SetOn(false);
}

void ToggleGroup::Describe(Description<ToggleGroup>& d) {
    d.Bases<Component>();
    d.Authored<&ToggleGroup::allowsNone>();
}

} // namespace Engine
