#include "Game/UI/Modules/ResourceLimitWarning.h"

#include "Game/Data/Ids/Ids.h"

#include <algorithm>

namespace Game::UI {

void ShowWarnings(const std::vector<ResourceLimitWarning>& warnings, const std::vector<Data::ParamId*>& failures) {
    for (const ResourceLimitWarning& warning : warnings)
        warning.warningUI->SetActive(false);
    for (Data::ParamId* const id : failures)
        if (const auto warning = std::ranges::find(warnings, id, &ResourceLimitWarning::paramId);
            warning != warnings.end())
            warning->warningUI->SetActive(true);
}

void ResourceLimitWarning::Describe(Engine::Description<ResourceLimitWarning>& d) {
    d.Authored<&ResourceLimitWarning::paramId, &ResourceLimitWarning::warningUI>();
}

} // namespace Game::UI
