#include "Game/UI/Modules/StaffLimitWarning.h"

#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void StaffLimitWarning::SetLable(const std::string& key) {
    lable->SetArgument(0, Korvane::Localization::Localizator::Get(key));
}

void StaffLimitWarning::Describe(Engine::Description<StaffLimitWarning>& d) {
    d.Bases<Component>();
    d.Authored<&StaffLimitWarning::lable>();
}

} // namespace Game::UI
