// A spot whose look the player chooses: a fountain, a statue. The object's first child is the look that it has by
// itself.
#pragma once

#include "Game/View/Modules/ModuleViewEntity.h"
#include "engine/scene/Template.h"

namespace Game::Controller {
class ModuleDecoratorController;
}

namespace Game::View {

class ModuleDecoratorView final : public ModuleViewEntity {
public:
    // Called by the location when it has found the decorator behind this view.
    void Init(Controller::ModuleDecoratorController& controller) { decoratorModule = &controller; }
    Controller::ModuleDecoratorController& DecoratorModule() const { return *decoratorModule; }

    // Shows another decor for a while. The one that is selected already shows itself.
    void ShowPreview(const std::string& decorName, bool isSelected);
    void HidePreview();
    Engine::Event<> OnChangedPreview;

    // "id" and "rect" as for modules; "decors": {"Fountain": its template, ...}.
    static void Describe(Engine::Description<ModuleDecoratorView>& d);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    using Look = Engine::Ref<Engine::SceneObject>;

    void UpdateView(const std::string& decorName);
    // None when there is no such decor.
    Look Make(const std::string& decorName);
    static void Remove(Look& look);

    std::map<std::string, Engine::Template> decors;
    Controller::ModuleDecoratorController* decoratorModule = nullptr;
    Look defaultInstance, decorInstance, decorPreviewInstance;
};

} // namespace Game::View
