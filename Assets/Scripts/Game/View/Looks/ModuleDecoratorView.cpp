#include "Game/View/Looks/ModuleDecoratorView.h"

#include "Game/Controller/Modules/ModuleDecoratorController.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

namespace Game::View {

using Korvane::Helpers::Show;

static bool IsDefault(const std::string& decorName) {
    return decorName == Controller::ModuleDecoratorController::DefaultDecor;
}

void ModuleDecoratorView::OnCreate() {
    if (!Object().Children().empty())
        defaultInstance = Object().Children().front();
}

void ModuleDecoratorView::OnStart() {
    if (decoratorModule)
        decoratorModule->DecorName().Watch(this, &ModuleDecoratorView::UpdateView);
}

void ModuleDecoratorView::UpdateView(const std::string& decorName) {
    Remove(decorInstance);
    decorInstance = Make(decorName);
    Show(defaultInstance, IsDefault(decorName) || !decorInstance);
    Show(decorInstance, !decorPreviewInstance);
}

void ModuleDecoratorView::ShowPreview(const std::string& decorName, bool isSelected) {
    Show(defaultInstance, IsDefault(decorName));
    Show(decorInstance, isSelected);
    Remove(decorPreviewInstance);
    if (isSelected)
        return;
    decorPreviewInstance = Make(decorName);
    OnChangedPreview();
}

void ModuleDecoratorView::HidePreview() {
    Remove(decorPreviewInstance);
    Show(defaultInstance, IsDefault(decoratorModule->DecorName()));
    Show(decorInstance, true);
}

auto ModuleDecoratorView::Make(const std::string& decorName) -> Look {
    const auto decor = decors.find(decorName);
    return decor == decors.end() ? nullptr : Look(&decor->second.Make(Object()));
}

void ModuleDecoratorView::Remove(Look& look) {
    if (look)
        std::exchange(look, nullptr)->Destroy();
}

void ModuleDecoratorView::Describe(Engine::Description<ModuleDecoratorView>& d) {
    d.Bases<ModuleViewEntity>();
    d.Authored<&ModuleDecoratorView::decors>();
}

} // namespace Game::View
