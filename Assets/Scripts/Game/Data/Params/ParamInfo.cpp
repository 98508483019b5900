#include "Game/Data/Params/ParamInfo.h"

#include "Core/Extensions/ColorExtensions.h"
#include "Core/Extensions/DoubleExtensions.h"
#include "Core/Extensions/TimeExtensions.h"
#include "engine/runtime/Format.h"
#include "packages/localization/Localizator.h"

#include <cmath>

namespace Game::Data {

using Korvane::Localization::Localizator::Get;

bool ParamInfo::IsPersistent(const ParamsContainerId* container) const {
    return std::ranges::count(persistentContainers, container) > 0;
}

static ParamId* Find(const std::vector<LinkedParam>& links, LinkedParamPurpose purpose) {
    const auto found = std::ranges::find(links, purpose, &LinkedParam::purpose);
    return found == links.end() ? nullptr : found->param;
}
ParamId* ParamInfo::TryGet(LinkedParamPurpose purpose) const {
    return Find(links, purpose);
}
ParamId* ParamInfo::TryGetInverse(LinkedParamPurpose purpose) const {
    return Find(backlinks, purpose);
}

// "5minutes 30seconds"; the smaller unit is left out when nothing remains for it.
static std::string FormatTwoUnits(double seconds) {
    if (seconds < 0)
        return "-" + FormatTwoUnits(-seconds);
    struct Unit {
        int seconds;
        const char* name;
    };
    static constexpr Unit units[] = {{86400, "days"}, {3600, "hours"}, {60, "minutes"}, {1, "seconds"}};
    const Unit* unit = units;
    while (unit->seconds > 1 && seconds < unit->seconds)
        ++unit;
    const auto part = [](double amount, const Unit& of) {
        return Engine::FormatNumber(std::trunc(amount / of.seconds)) + Get(of.name);
    };
    const double rest = std::fmod(seconds, unit->seconds);
    return unit->seconds == 1 || rest == 0 ? part(seconds, *unit) : part(seconds, *unit) + " " + part(rest, unit[1]);
}

std::string ParamInfo::FormatValue(double value) const {
    if (unit != 1)
        value = Engine::RoundToEven(value / unit, precision);
    const auto precise = [&] { return Engine::FormatNumber(Engine::RoundToEven(value, precision), "", ' '); };
    switch (format) {
    case ParamFormat::Precision:
        return precise();
    case ParamFormat::PostfixNotation:
        return Core::ToPostfixNotation(value);
    case ParamFormat::DurationColon:
        return Engine::TimeSpan::FromSeconds(value).ToString("g");
    case ParamFormat::DurationCompact:
        return Core::ToLocalizedShort(Engine::TimeSpan::FromSeconds(value), "");
    case ParamFormat::GroupedPrecision:
        return std::abs(value) < groupedMinValue
                   ? precise()
                   : Engine::FormatNumber(Engine::RoundToEven(value, precision), "N0", ' ');
    case ParamFormat::DurationCompactExtended:
        return FormatTwoUnits(value);
    case ParamFormat::Percent:
        return Engine::FormatNumber(value * 100, "F0") + "%";
    }
    return Engine::FormatNumber(value);
}

std::string ParamInfo::GetIcon(const Engine::Color& color) const {
    if (icon.empty())
        return ">_<";
    return "<sprite color=#" + Core::ToOpaqueHex(color) + " name=" + icon + ">";
}

void LinkedParam::Describe(Engine::Description<LinkedParam>& d) {
    d.Authored<&LinkedParam::purpose, &LinkedParam::param>();
}

void ResourceInfo::Describe(Engine::Description<ResourceInfo>& d) {
    d.Authored<&ResourceInfo::container, &ResourceInfo::generator>();
}

void ParamInfo::Describe(Engine::Description<ParamInfo>& d) {
    d.Authored<&ParamInfo::id, &ParamInfo::range, &ParamInfo::icon, &ParamInfo::iconColor, &ParamInfo::additionalColor,
               &ParamInfo::charge, &ParamInfo::format, &ParamInfo::precision, &ParamInfo::unit,
               &ParamInfo::persistentContainers, &ParamInfo::groupedMinValue, &ParamInfo::behaviour,
               &ParamInfo::links>();
}

} // namespace Game::Data
