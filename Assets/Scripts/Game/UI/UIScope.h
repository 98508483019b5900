// The scope of a location's screens. It opens the stack of windows, with the HUD at the bottom, and answers taps on
// modules, and collected quests, with the windows that belong to them. It stands below the scope of the location's
// scene and ends with it.
#pragma once

#include "Core/Modals/ModalArguments.h"
#include "Core/SerializableType.h"
#include "Game/Data/StoreCategory.h"
#include "engine/scene/ScopeObject.h"
#include "engine/scene/Template.h"

#include <vector>

namespace Core {
class ModalsController;
}
namespace Game::Controller {
class QuestController;
}
namespace Game::Data {
class ModuleId;
}
namespace Game::View {
class ModuleView;
}

namespace Game::UI {

class UIScope final : public Engine::ScopeObject {
public:
    // The window of one kind of module.
    class SimpleModal : public Engine::Trackable {
    public:
        Data::ModuleId* id = nullptr;
        Core::SerializableType type = nullptr; // its main component
        Engine::Template info;

        // What it is about, unless it shows upgrades: then it is the module.
        virtual Core::ModalArguments Arguments() const { return Core::ModalArguments(); }
        static void Describe(Engine::Description<SimpleModal>& d);
    };
    // A module that opens a section of the shop.
    class ShopModal final : public SimpleModal {
    public:
        Data::StoreCategory category{};

        Core::ModalArguments Arguments() const override { return Core::ModalArguments(category); }
        static void Describe(Engine::Description<ShopModal>& d);
    };

    // "modulesModals": the windows of modules that have one of their own.
    static void Describe(Engine::Description<UIScope>& d);

protected:
    void Configure(Engine::Scope& scope) override;
    // Lessons put back what they have changed, so everything has to be there still.
    void OnDisable() override;

private:
    void Bind(Engine::Scope& scope);
    void OnQuestArchived(Controller::QuestController* quest);
    void ShowFeedback(const Engine::Json& isForStars);
    void OnBuildIntent(View::ModuleView* view);
    void OnModuleIntent(View::ModuleView* view);
    void OnUpgradeIntent(View::ModuleView* view, Data::ModuleId* submodule, int level);
    // None when modules of that kind have no window of their own.
    const SimpleModal* FindModal(const View::ModuleView& view) const;

    std::vector<std::shared_ptr<SimpleModal>> modulesModals;
    Core::ModalsController* modals = nullptr;
};

} // namespace Game::UI
