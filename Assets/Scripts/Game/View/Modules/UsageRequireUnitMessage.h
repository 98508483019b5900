// Tells the player that somebody uses the module beside it, and nobody of the staff is there to serve him.
#pragma once

#include "Game/View/Modules/Reminder.h"
#include "engine/runtime/Task.h"
#include "engine/scene/References.h"

namespace Game::View {

class IAction;
class UsableModule;
class UsageRequireUnit;

class UsageRequireUnitMessage final : public Reminder {
public:
    // "requiredUsage": whom it takes; "patience": for so many seconds he may still be on his way, none unless given.
    static void Describe(Engine::Description<UsageRequireUnitMessage>& d);

protected:
    void OnStart() override;

private:
    void ListenAction(IAction* usage);
    Engine::Task<> RemindAsync(Engine::Ref<IAction> usage);

    Engine::Ref<UsageRequireUnit> requiredUsage;
    double patience = 0;
    UsableModule* usable = nullptr; // on the same object
};

} // namespace Game::View
