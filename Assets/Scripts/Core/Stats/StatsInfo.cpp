#include "Core/Stats/StatsInfo.h"

#include "Core/Extensions/DoubleExtensions.h"
#include "engine/runtime/Numbers.h"
#include "packages/helpers/Utils/Const.h"
#include "packages/localization/Localizator.h"

#include <cmath>

namespace Core {

static bool IsTrue(double value) {
    return std::abs(value) > Korvane::Helpers::Const::Tiny;
}

std::string IStatController::Id() const {
    return Engine::Class::ShortNameOf(typeid(*this));
}

void IWritableStatController::SetCurrent(std::shared_ptr<Value> saved) {
    current = std::move(saved);
    Init();
}

bool StatInfo::IsTrueByDefault() const {
    return IsTrue(defaultValue);
}

std::string StatInfo::Format(double value) const {
    switch (format) {
    case StatFormat::Precision:
        return Engine::FormatNumber(value, "F" + std::to_string(formatPrecision));
    case StatFormat::PostfixNotation:
        return ToPostfixNotation(value);
    case StatFormat::Boolean:
        return Korvane::Localization::Localizator::Get(IsTrue(value) ? "Yes" : "No");
    }
    return Engine::FormatNumber(value);
}

void StatsInfo::OnEnable() {
    for (StatInfo& stat : stats) {
        if (stat.controller)
            stat.id = stat.controller->Id();
        namedStats.Set(stat.id, stat);
    }
}

const StatInfo& StatsInfo::Get(const std::string& statId) {
    const auto [stat, isNew] = namedStats.Add(statId);
    if (isNew)
        stat->id = statId;
    return *stat;
}

std::vector<IStatController*> StatsInfo::StatControllers() const {
    std::vector<IStatController*> controllers;
    for (const StatInfo& stat : stats)
        if (stat.controller)
            controllers.push_back(stat.controller.get());
    return controllers;
}

void StatInfo::Describe(Engine::Description<StatInfo>& d) {
    d.Authored<&StatInfo::id, &StatInfo::defaultValue, &StatInfo::controller, &StatInfo::format,
               &StatInfo::formatPrecision>();
}

void StatsInfo::Describe(Engine::Description<StatsInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&StatsInfo::stats>();
}

} // namespace Core
