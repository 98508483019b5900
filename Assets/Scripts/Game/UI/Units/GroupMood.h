// Tells in a number how a group of units is: at 100 they lack nothing. Its object is hidden while nobody is there.
#pragma once

#include "engine/scene/References.h"

namespace Game::Controller {
class NecessitiesController;
class UnitsNecessity;
} // namespace Game::Controller
namespace Game::Data {
class UnitsGroup;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class GroupMood final : public Engine::Component {
public:
    // "group"; "label": its argument 0 is the number.
    static void Describe(Engine::Description<GroupMood>& d);

protected:
    void OnStart() override;

private:
    void Write();

    Data::UnitsGroup* group = nullptr;
    Engine::Ref<Korvane::Localization::LocalizeText> label;
    Controller::NecessitiesController* necessities = nullptr; // injected
    Controller::UnitsNecessity* necessity = nullptr;
};

} // namespace Game::UI
