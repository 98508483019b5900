// Says what a module is: its icon, a picture of it, its name and what there is to say about it.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Icon;
}
namespace Game::View {
class ModuleView;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ModuleUI : public Engine::Component {
public:
    // None until SetView.
    View::ModuleView* ModuleView() const { return moduleView; }
    void SetView(View::ModuleView& view);

    // All of them may be left out.
    static void Describe(Engine::Description<ModuleUI>& d);

private:
    Engine::Ref<Engine::Icon> icon, preview;
    Engine::Ref<Korvane::Localization::LocalizeText> titleLabel, descLabel;
    View::ModuleView* moduleView = nullptr;
};

} // namespace Game::UI
