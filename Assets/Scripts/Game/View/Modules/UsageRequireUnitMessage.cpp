#include "Game/View/Modules/UsageRequireUnitMessage.h"

#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/View/Modules/UsableModule.h"
#include "Game/View/Modules/UsageRequireUnit.h"
#include "engine/runtime/FrameLoop.h"

namespace Game::View {

void UsageRequireUnitMessage::OnStart() {
    usable = Object().Get<UsableModule>();
    if (usable)
        usable->WatchActions(this, &UsageRequireUnitMessage::ListenAction);
}

void UsageRequireUnitMessage::ListenAction(IAction* usage) {
    usage->isActive.Watch(this, [this, usage](bool isActive) {
        if (isActive)
            RemindAsync(usage).Forget();
    });
}

Engine::Task<> UsageRequireUnitMessage::RemindAsync(Engine::Ref<IAction> usage) {
    if (patience > 0)
        co_await Engine::Delay(patience);
    if (usage && usage->isActive && IsDue() && !requiredUsage->IsRequireUsageUnit())
        Send(usable->Entity().State().Info().modulePreview->icon);
}

void UsageRequireUnitMessage::Describe(Engine::Description<UsageRequireUnitMessage>& d) {
    d.Bases<Reminder>();
    d.Authored<&UsageRequireUnitMessage::requiredUsage, &UsageRequireUnitMessage::patience>();
}

} // namespace Game::View
