// Keeps the toggle on the same object as the player left it, among the preferences.
#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace Core {

class PlayerPrefsToggle : public Engine::Component {
public:
    // Writes the state down. The toggle itself stays as it is.
    void Set(bool isOn);

    static void Describe(Engine::Description<PlayerPrefsToggle>& d);

protected:
    void OnCreate() override;

private:
    std::string key; // "Toggle_" stands in front of it there
};

} // namespace Core
