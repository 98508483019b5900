// Says why the game can't be saved as usual, and what the player can do about it.
#pragma once

#include "engine/scene/References.h"
#include "packages/persistence/Distributor.h"

namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class SavingModal : public Engine::Component {
public:
    void Tell(Korvane::Persistence::Distributor::Error trouble);

    static void Describe(Engine::Description<SavingModal>& d);

private:
    Engine::Ref<Korvane::Localization::LocalizeText> advice;
};

} // namespace Game::UI
