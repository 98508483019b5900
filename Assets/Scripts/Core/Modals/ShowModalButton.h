// Shows a window when the button on the same object is clicked.
#pragma once

#include "Core/SerializableType.h"
#include "engine/scene/Component.h"

namespace Core {

class ModalsController;
class ModalsInfo;

class ShowModalButton : public Engine::Component {
public:
    static void Describe(Engine::Description<ShowModalButton>& d);

protected:
    void OnCreate() override;

private:
    void Show();

    SerializableType modal = nullptr; // the window's class: "Game.UI.SettingsModal"
    const ModalsInfo* modalsInfo = nullptr;
    ModalsController* modals = nullptr;
};

} // namespace Core
