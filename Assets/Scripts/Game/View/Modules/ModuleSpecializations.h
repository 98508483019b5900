// What a module can be devoted to. Each specialization is a module of its own inside this one; only the chosen one is
// built.
#pragma once

#include "Game/View/Modules/ICustomModuleMechanic.h"
#include "engine/scene/Component.h"

namespace Game::Data {
class SpecializationId;
}

namespace Game::View {

class ModuleView;

class ModuleSpecializations final : public Engine::Component, public ICustomModuleMechanic {
public:
    // What is devoted: the module on the same object.
    View::ModuleView* ModuleView() const;
    const std::vector<Engine::Ref<View::ModuleView>>& Views() const { return views; }
    // None while nothing is chosen.
    View::ModuleView* CurrentSpecialization() const { return currentSpecialization.Get(); }
    // A module that has to be there before the player can choose; may be none.
    View::ModuleView* BlockingModule() const { return blockingModule.Get(); }

    // "views": paths of the specializations' modules; "nonSpecializedViews": paths of what is seen while nothing is
    // chosen; "blockingModule": a path.
    static void Describe(Engine::Description<ModuleSpecializations>& d);

protected:
    void OnStart() override;

private:
    void Specialize(Data::SpecializationId* chosen);

    std::vector<Engine::Ref<Engine::SceneObject>> nonSpecializedViews;
    std::vector<Engine::Ref<View::ModuleView>> views;
    Engine::Ref<View::ModuleView> blockingModule, currentSpecialization;
};

} // namespace Game::View
