/*
 * Finds the parameter behind a column title, either from the title itself or from authored rules
 * that also look at the module. Both ways signal "not mine" with a null param, and the caller goes
 * by that alone.
 */
#include "Game/Data/Modules/ParamResolvers.h"

#include "Core/Extensions/To.h"

#include <regex>

namespace Game::Data {

ResolvedParam ByNameResolver::Resolve(const ModuleColumn& column) const {
    // Splits at the last underscore, so "MoneySoft_cost" gives MoneySoft with multiplier -1, and a
    // name may itself contain underscores. A bare "_cost" has nothing before the underscore and is
    // looked up as a whole.
    const size_t end = column.name.rfind('_');
    if (end != std::string_view::npos && end > 0 && Core::To::IsSameName(column.name.substr(end + 1), "cost"))
        return {ParamIds::TryGet(column.name.substr(0, end)), -1, true};
    return {ParamIds::TryGet(column.name)};
}

ResolvedParam ByContextResolver::Resolve(const ModuleColumn& column) const {
    // Compiles the pattern at each call; a malformed one throws std::regex_error.
    if (!std::regex_search(std::string(column.name), std::regex(pattern)))
        return {};
    // The first resolution that fits wins, so narrow ones must stand before general ones. A
    // moduleIndexLimit of 2 fits the indexes 0 and 1.
    for (const Resolution& resolution : resolutions)
        if ((!resolution.locationId || resolution.locationId == column.location) &&
            (!resolution.moduleId || resolution.moduleId == column.module) &&
            (resolution.moduleIndexLimit <= 0 || resolution.moduleIndexLimit > column.moduleIndex))
            return {resolution.paramId};
    return {};
}

void ByNameResolver::Describe(Engine::Description<ByNameResolver>& d) {
    d.Bases<IParamResolver>();
}
void ByContextResolver::Describe(Engine::Description<ByContextResolver>& d) {
    d.Bases<IParamResolver>();
    d.Authored<&ByContextResolver::pattern, &ByContextResolver::resolutions>();
}
void ByContextResolver::Resolution::Describe(Engine::Description<Resolution>& d) {
    d.Authored<&Resolution::locationId, &Resolution::moduleId, &Resolution::moduleIndexLimit, &Resolution::paramId>();
}

} // namespace Game::Data
