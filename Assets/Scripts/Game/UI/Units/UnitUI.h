// Says who a unit is: its face, its name, what there is to say about it, and what it changes as long as it stays.
#pragma once

#include "engine/scene/References.h"

#include <vector>

namespace Engine {
class Icon;
class Rectangle;
} // namespace Engine
namespace Game::Controller {
class SkinsController;
}
namespace Game::Data {
class ParamId;
class ParamsInfo;
} // namespace Game::Data
namespace Game::View {
class UnitView;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class UnitUI final : public Engine::Component {
public:
    // The text for one parameter that units may change.
    class ParamLabels {
    public:
        const Data::ParamId* ParamId() const { return param; }
        Korvane::Localization::LocalizeText* Label() const { return label.Get(); }

        static void Describe(Engine::Description<ParamLabels>& d);

    private:
        Data::ParamId* param = nullptr;
        Engine::Ref<Korvane::Localization::LocalizeText> label;
    };

    // All may be left out: "icon"; "avatar" in "avatarUI", "nameLabel" in "nameUI" and "descriptionLabel" in
    // "descriptionUI", which are to be seen only when there is something to show; "groupLabel"; "paramLabels".
    static void Describe(Engine::Description<UnitUI>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Rectangle> avatar;
    Engine::Ref<Engine::SceneObject> avatarUI, nameUI, descriptionUI;
    Engine::Ref<Korvane::Localization::LocalizeText> nameLabel, descriptionLabel, groupLabel;
    std::vector<ParamLabels> paramLabels;
    Engine::Ref<View::UnitView> unitView;         // injected
    const Data::ParamsInfo* paramsInfo = nullptr; // injected
    Controller::SkinsController* skins = nullptr; // injected
};

} // namespace Game::UI
