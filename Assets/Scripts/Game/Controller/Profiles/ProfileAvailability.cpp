#include "Game/Controller/Profiles/ProfileAvailability.h"

#include "packages/localization/Localizator.h"

namespace Game::Controller {

std::string ProfileAvailability::ConditionLocalizationId() const {
    switch (state) {
    case Unavailable:
        return "profile_unavailable";
    case RequireLocation:
        return "profile_require_location";
    case RequireModule:
        return module.index == 0 ? "profile_require_module0" : "profile_require_module";
    case Available:
        return "profile_available";
    case Owned:
        return "profile_owned";
    }
    return "";
}

std::vector<std::string> ProfileAvailability::ConditionSubjects() const {
    const auto nameOf = [](const Core::EntryBase& entry) {
        return Korvane::Localization::Localizator::Get(entry.ToLocalizationId());
    };
    if (state == RequireModule)
        return {nameOf(*module.id), std::to_string(module.index + 1), nameOf(*location)};
    if (state == RequireLocation)
        return {nameOf(*location)};
    return {};
}

} // namespace Game::Controller
