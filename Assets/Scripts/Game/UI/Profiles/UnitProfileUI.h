// The character of one unit, and the traits that it has at the moment.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Template.h"

#include <memory>
#include <vector>

namespace Engine {
class Icon;
class Rectangle;
} // namespace Engine
namespace Game::Controller {
class ITraitController;
class ProfilesController;
} // namespace Game::Controller
namespace Game::View {
class UnitView;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class UnitProfileUI final : public Engine::Component {
public:
    // A place that lists the traits, each made of a template.
    class TraitsPlace {
    public:
        Engine::SceneObject* Place() const { return place.Get(); }
        const Engine::Template& TraitUI() const { return traitUI; }

        static void Describe(Engine::Description<TraitsPlace>& d);

    private:
        Engine::Ref<Engine::SceneObject> place;
        Engine::Template traitUI;
    };

    void UpdateTraits(const std::vector<std::shared_ptr<Controller::ITraitController>>& traits);

    // All may be left out: "icon", "avatar", "profileLabel", "profileDescLabel", "traitsPlaces". The object isn't to be
    // seen for a unit without a character; "plainUI" is, in its place.
    static void Describe(Engine::Description<UnitProfileUI>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Rectangle> avatar;
    Engine::Ref<Korvane::Localization::LocalizeText> profileLabel, profileDescLabel;
    std::vector<TraitsPlace> traitsPlaces;
    Engine::Ref<Engine::SceneObject> plainUI;
    // Injected.
    Engine::Scope* container = nullptr;
    Engine::Ref<View::UnitView> unitView;
    Controller::ProfilesController* profiles = nullptr;
};

} // namespace Game::UI
