#include "Game/UI/Units/RecoveryModuleIndicator.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Text.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

using Controller::ModuleController;

void RecoveryModuleIndicator::Init(const Controller::LocationController& location, const Data::ModuleId& moduleId) {
    const std::vector<ModuleController*> modules = location.Get(&moduleId);
    if (modules.empty())
        return;
    icon->SetName(modules.front()->Info().modulePreview->icon);
    nameLabel->SetID(moduleId.ToLocalizationId());
    ownedNameColor = nameLabel->Object().Get<Engine::Text>()->GetColor();
    const bool someOwned = std::ranges::any_of(modules, [](ModuleController* each) { return each->IsOwned().Value(); });
    UpdateModuleOwned(someOwned);
    if (!someOwned)
        for (ModuleController* const module : modules)
            module->IsOwned().OnChanged.AddListener(this, &RecoveryModuleIndicator::UpdateModuleOwned);
}

void RecoveryModuleIndicator::UpdateModuleOwned(bool someOwned) {
    icon->SetColor(someOwned ? Engine::Color() : unownedForegroundColor);
    nameLabel->Object().Get<Engine::Text>()->SetColor(someOwned ? ownedNameColor
                                                                : ownedNameColor * unownedForegroundColor);
}

void RecoveryModuleIndicator::Describe(Engine::Description<RecoveryModuleIndicator>& d) {
    d.Bases<Component>();
    d.Authored<&RecoveryModuleIndicator::icon, &RecoveryModuleIndicator::nameLabel,
               &RecoveryModuleIndicator::unownedForegroundColor>();
}

} // namespace Game::UI
