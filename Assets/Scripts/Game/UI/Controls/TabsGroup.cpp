/*
 * Keeps the index of the chosen tab in the preferences, under `tab_` and the group's name.
 */
#include "Game/UI/Controls/TabsGroup.h"

#include "Game/UI/Controls/Tab.h"
#include "engine/canvas/Toggle.h"
#include "engine/device/Preferences.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Words.h"

namespace Game::UI {

void TabsGroup::OnStart() {
    if (Engine::IsBlank(groupName))
        return;
    const std::string key = "tab_" + groupName;
    auto& preferences = Engine::Program::Part<Engine::Preferences>();
    const int used = preferences.Int(key, 0);
    // Counts the tabs in the order they are found, so reordering them makes a stored index mean
    // another tab.
    int index = 0;
    for (Tab* const tab : Object().GetAllInChildren<Tab>()) {
        // Comes before the listener is added, so this call isn't itself saved.
        tab->Toggle().SetOn(index == used);
        tab->Toggle().OnValueChanged.AddListener(this, [key, index, &preferences](bool isOn) {
            if (isOn)
                preferences.Set(key, index);
        });
        index++;
    }
}

void TabsGroup::Describe(Engine::Description<TabsGroup>& d) {
    d.Bases<Component>();
    d.Authored<&TabsGroup::groupName>();
}

} // namespace Game::UI
