// What several things are called together: "Bed, Room".
#pragma once

#include "packages/localization/Localizator.h"

#include <algorithm>
#include <string>
#include <vector>

namespace Game::Controller {

// Each name once.
std::string JoinedNames(const auto& ids) {
    std::vector<std::string> names;
    std::string joined;
    for (const auto* const id : ids)
        if (const std::string name = Korvane::Localization::Localizator::Get(id->ToLocalizationId());
            !std::ranges::count(names, name)) {
            names.push_back(name);
            joined.append(joined.empty() ? "" : ", ").append(name);
        }
    return joined;
}

} // namespace Game::Controller
