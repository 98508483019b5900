#include "Core/Modals/ModalsController.h"

#include "engine/runtime/Format.h"
#include "engine/runtime/Log.h"
#include "engine/scene/Scene.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

#include <algorithm>
#include <stdexcept>

namespace Core {

using namespace Engine;

namespace {
Component* FindBehaviour(const CanvasModal& modal, const Class& behaviour) {
    for (const auto& component : modal.Object().Components())
        if (const Class* const type = Class::Find(typeid(*component)); type && type->Is(behaviour))
            return component.get();
    return nullptr;
}
} // namespace

ModalsController::ModalsController(const ModalsInfo& info, Scope& container, Scene* scene)
    : info(info), container(container), scene(scene) {}

void ModalsController::Start() {
    if (info.InitialModal())
        Show(info.InitialModal(), ModalArguments());
}

CanvasModal& ModalsController::Show(const Template& modal, const ModalArguments& arguments) {
    const auto scope = Make<Scope>(&container);
    CanvasModal* window = nullptr;
    const auto prepare = [&](SceneObject& object) {
        window = object.Get<CanvasModal>();
        if (!window)
            throw std::invalid_argument("The template " + modal.Path() + " is no window: it has no CanvasModal.");
        window->controller = this;
        window->scope = scope;
        scope->Instance(*window);
        arguments.Register(*scope);
    };
    modal.Make((scene ? *scene : Scenes::Current().Active()).Root(), scope.get(), prepare);
    return *window;
}

bool ModalsController::IsOnTop(const Class& behaviour) const {
    return StackTop() && FindBehaviour(*StackTop(), behaviour);
}

Component* ModalsController::Show(const Template& modal, const Class& behaviour, const ModalArguments& arguments) {
    CanvasModal& window = Show(modal, arguments);
    Component* const found = FindBehaviour(window, behaviour);
    if (!found)
        Log::Error(Format("Modal {0} has no {1}", modal.Path(), behaviour.Name()));
    else if (const auto reactions = showReactions.find(&behaviour); reactions != showReactions.end())
        reactions->second->React(window, *found);
    return found;
}

Component* ModalsController::Show(const Class& behaviour, const ModalArguments& arguments) {
    for (const CanvasModal* const open : stack)
        if (open->IsReusable())
            if (Component* const found = FindBehaviour(*open, behaviour))
                return found;
    if (const Template* const modal = info.Find(behaviour))
        return Show(*modal, behaviour, arguments);
    Log::Error(Format("Unknown modal with behaviour '{0}'", behaviour.Name()));
    return nullptr;
}

void ModalsController::PushTop(CanvasModal& modal) {
    std::erase(stack, &modal);
    stack.push_back(&modal);
    RecalculateDrawOrders();
    OnStackChanged();
}

void ModalsController::Pop(CanvasModal& modal) {
    if (std::erase(stack, &modal))
        RecalculateDrawOrders();
    OnStackChanged();
}

void ModalsController::RecalculateDrawOrders() {
    for (int i = 0; i < int(stack.size()); i++) {
        stack[size_t(i)]->SetDrawOrder(info.ModalsOrderMin() + i * info.ModalsOrderDelta());
        Korvane::Helpers::SetNamePostfix(stack[size_t(i)]->Object(), std::to_string(i));
    }
}

} // namespace Core
