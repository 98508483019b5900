#include "Core/UI/PlayerPrefsToggle.h"

#include "engine/canvas/Toggle.h"
#include "engine/device/Preferences.h"
#include "engine/runtime/Program.h"

#include <algorithm>

namespace Core {

using namespace Engine;

void PlayerPrefsToggle::OnCreate() {
    Toggle* const toggle = Object().Get<Toggle>();
    if (!toggle || std::ranges::all_of(key, [](char c) { return c == ' '; })) {
        Object().Destroy();
        return;
    }
    toggle->SetOn(Program::Part<Preferences>().Int("Toggle_" + key, toggle->IsOn()) != 0);
    toggle->OnValueChanged.AddListener(this, &PlayerPrefsToggle::Set);
}

void PlayerPrefsToggle::Set(bool isOn) {
    Program::Part<Preferences>().Set("Toggle_" + key, isOn ? 1 : 0);
}

void PlayerPrefsToggle::Describe(Description<PlayerPrefsToggle>& d) {
    d.Bases<Component>();
    d.Authored<&PlayerPrefsToggle::key>();
}

} // namespace Core
