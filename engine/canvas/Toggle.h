// Toggles are on or off; in a group at most one of them is on.
#pragma once

#include "engine/canvas/Selectable.h"

namespace Engine {

class ToggleGroup;

class Toggle : public Selectable {
public:
    // With the new state, whenever it has changed.
    BoundEvent<bool> OnValueChanged;

    bool IsOn() const { return isOn; }
    void SetOn(bool on);
    // Without telling anybody.
    void SetOnSilently(bool on);
    void SetGroup(ToggleGroup* newGroup);

    void OnPointerClick(const Touch& event) override;
    static void Describe(Description<Toggle>& d);

protected:
    void OnEnable() override;

private:
    void Show();

    bool isOn = false;
    Ref<ToggleGroup> group;
    Ref<Graphic> mark; // to be seen while it is on
};

class ToggleGroup : public Component {
public:
    // Whether the player can switch off the one that is on. The game always can.
    bool allowsNone = false;

    // Of the toggles of the group that are on, the first in the order of the tree; none when all are off.
    Toggle* Active() const;

    static void Describe(Description<ToggleGroup>& d);

private:
    friend class Toggle;
    void SwitchOthersOff(const Toggle& toggle);
    std::vector<Ref<Toggle>> toggles;
};

} // namespace Engine
