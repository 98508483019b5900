#include "Game/View/Modules/UsageRequireSubModuleMessage.h"

#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/View/Modules/UsableModule.h"
#include "Game/View/Modules/UsageRequireUnit.h"

#include <algorithm>

namespace Game::View {

void UsageRequireSubModuleMessage::OnStart() {
    const auto* const moduleView = Object().Get<ModuleView>();
    if (!moduleView || !usable)
        return;
    const auto part = std::ranges::find(moduleView->Submodules(), subModuleId, &ModuleView::Id);
    if (part == moduleView->Submodules().end() || (*part)->IsOwned())
        return;
    submoduleView = *part;
    submoduleView->State().IsOwned().OnChanged.AddListener(this, &UsageRequireSubModuleMessage::CancelCheck);
    usable->WatchActions(this, &UsageRequireSubModuleMessage::ListenAction);
}

void UsageRequireSubModuleMessage::ListenAction(IAction* usage) {
    usage->isActive.Watch(this, &UsageRequireSubModuleMessage::Check);
}

void UsageRequireSubModuleMessage::Check(bool isActive) {
    if (isActive && IsDue() && IsMissing(*submoduleView) && requiredUsage->IsRequireUsageUnit())
        Send(submoduleView->State().Info().modulePreview->icon);
}

void UsageRequireSubModuleMessage::CancelCheck(bool isOwned) {
    if (isOwned)
        usable->OnActionStarted.RemoveListeners(this);
}

void UsageRequireSubModuleMessage::Describe(Engine::Description<UsageRequireSubModuleMessage>& d) {
    d.Bases<Reminder>();
    d.Authored<&UsageRequireSubModuleMessage::requiredUsage, &UsageRequireSubModuleMessage::usable,
               &UsageRequireSubModuleMessage::subModuleId>();
}

} // namespace Game::View
