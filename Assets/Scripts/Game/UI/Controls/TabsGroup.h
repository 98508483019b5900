// Opens the tab below it that the player used last, in any run of the game.
#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace Game::UI {

class TabsGroup : public Engine::Component {
public:
    static void Describe(Engine::Description<TabsGroup>& d);

protected:
    void OnStart() override;

private:
    std::string groupName; // without one it does nothing
};

} // namespace Game::UI
