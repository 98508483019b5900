// Gives a button the colour of what it is paid with. Stands beside a TradeButton and a ButtonColor.
#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace Core {
class IMoney;
}

namespace Game::UI {

class TradeButtonColor : public Engine::Component {
public:
    static void Describe(Engine::Description<TradeButtonColor>& d);

protected:
    void OnStart() override;

private:
    void UpdateColor();

    // The style's colours; without one the button keeps the colour that it has.
    std::string soft = "green", hard = "blue", ads = "orange", nonPayable = "off";
};

} // namespace Game::UI
