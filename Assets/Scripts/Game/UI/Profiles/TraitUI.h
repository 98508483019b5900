// One trait in a list: one that a unit has now, or one that a character can have.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Icon;
}
namespace Game::Controller {
class ITraitController;
}
namespace Game::Data {
class ITraitInfo;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class TraitUI final : public Engine::Component {
public:
    static void Describe(Engine::Description<TraitUI>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Korvane::Localization::LocalizeText> nameLabel;
    const Controller::ITraitController* trait = nullptr; // injected
};

class TraitInfoUI final : public Engine::Component {
public:
    // Both may be left out.
    static void Describe(Engine::Description<TraitInfoUI>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Icon> icon, avatar;
    const Data::ITraitInfo* traitInfo = nullptr; // injected
};

} // namespace Game::UI
