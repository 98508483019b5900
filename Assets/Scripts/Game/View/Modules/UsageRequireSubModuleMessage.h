// Tells the player that the staff works in the module beside it without a part that it should have.
#pragma once

#include "Game/View/Modules/Reminder.h"
#include "engine/scene/References.h"

namespace Game::Data {
class ModuleId;
}

namespace Game::View {

class IAction;
class UsableModule;
class UsageRequireUnit;

class UsageRequireSubModuleMessage final : public Reminder {
public:
    // "requiredUsage": the staff in question; "usable": where it works; "subModuleId": what is missing there.
    static void Describe(Engine::Description<UsageRequireSubModuleMessage>& d);

protected:
    void OnStart() override;

private:
    void ListenAction(IAction* usage);
    void Check(bool isActive);
    void CancelCheck(bool isOwned);

    Engine::Ref<UsageRequireUnit> requiredUsage;
    Engine::Ref<UsableModule> usable;
    Data::ModuleId* subModuleId = nullptr;
    ModuleView* submoduleView = nullptr; // none when nothing is missing
};

} // namespace Game::View
