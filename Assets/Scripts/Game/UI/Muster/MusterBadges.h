// The marks on the muster's button: one while the recruits are trained, one when they wait for the trumpet.
#pragma once

#include "Game/UI/Controls/Badge.h"

namespace Core {
class TimeController;
}
namespace Engine {
class Slider;
}
namespace Game::Controller {
class RoyalMusterController;
}

namespace Game::UI {

class MusterBadge : public Badge {
public:
    static void Describe(Engine::Description<MusterBadge>& d);

protected:
    // Injected.
    Core::TimeController* time = nullptr;
    Controller::RoyalMusterController* royalMuster = nullptr;
};

class CoachingProgressBadge final : public MusterBadge {
public:
    // "progressFill": how far the training is.
    static void Describe(Engine::Description<CoachingProgressBadge>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Slider> progressFill;
};

class MusterBonusBadge final : public MusterBadge {
public:
    static void Describe(Engine::Description<MusterBonusBadge>& d);

protected:
    void OnStart() override;
};

} // namespace Game::UI
