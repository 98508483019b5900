#include "Game/UI/Modules/ResourceLimitWarning.h"

#include "Game/Data/Ids/Ids.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

std::string ShowWarnings(const std::vector<ResourceLimitWarning>& warnings,
                         const std::vector<Data::ParamId*>& failures) {
    std::string said;
    for (const ResourceLimitWarning& warning : warnings)
        warning.warningUI->SetActive(false);
    for (Data::ParamId* const id : failures)
        if (const auto warning = std::ranges::find(warnings, id, &ResourceLimitWarning::paramId);
            warning != warnings.end()) {
            warning->warningUI->SetActive(true);
            if (const auto* const text = warning->warningUI->GetInChildren<Korvane::Localization::LocalizeText>())
                said = text->ID();
        }
    return said;
}

void ResourceLimitWarning::Describe(Engine::Description<ResourceLimitWarning>& d) {
    d.Authored<&ResourceLimitWarning::paramId, &ResourceLimitWarning::warningUI>();
}

} // namespace Game::UI
