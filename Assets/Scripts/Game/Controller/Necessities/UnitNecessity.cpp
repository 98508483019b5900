#include "Game/Controller/Necessities/UnitNecessity.h"

#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Params/ParamInfo.h"
#include "Game/Data/Units/UnitInfo.h"

namespace Game::Controller {

using Data::ParamId;

namespace {

// Whether that changed anything.
bool SetListed(std::vector<ParamId*>& ids, ParamId* id, bool isListed) {
    if (isListed == (std::ranges::count(ids, id) > 0))
        return false;
    if (isListed)
        ids.push_back(id);
    else
        std::erase(ids, id);
    return true;
}

} // namespace

UnitNecessity::UnitNecessity(const Data::NecessitiesInfo& info, UnitController& unit) : unit(unit) {
    for (IParam* const param : unit.Params())
        if (const auto necessity = info.TryGet(unit.Info().location, param->Info()->id))
            necessities[necessity] = param;
    for (const auto& [necessity, param] : necessities)
        param->Watch(this, [this, needed = necessity](double level) { Classify(*needed, level); });
}

void UnitNecessity::Classify(const Data::NecessityInfo& necessity, double level) {
    OnNeedChanged(level < std::exchange(levels[necessity.param], level));
    const bool isCritical = level <= double(necessity.thresholdCritical);
    const bool isFatal = level <= double(necessity.thresholdFatal);
    const bool isCriticalNew = SetListed(criticalIds, necessity.param, isCritical);
    const bool isFatalNew = SetListed(fatalIds, necessity.param, isFatal);
    if (isCriticalNew)
        OnCritical(necessity.param, isCritical);
    if (isFatalNew)
        OnFatal(necessity.param, isFatal);
}

std::vector<IParam*> UnitNecessity::Criticals() const {
    std::vector<IParam*> criticals;
    for (const auto& [necessity, param] : necessities)
        if (IsCritical(necessity->param))
            criticals.push_back(param);
    return criticals;
}

bool UnitNecessity::IsCritical(const ParamId* id) const {
    return std::ranges::count(criticalIds, id) > 0;
}

bool UnitNecessity::IsFatal(const ParamId* id) const {
    return std::ranges::count(fatalIds, id) > 0;
}

void UnitNecessity::Update() {
    double sum = 0;
    for (const auto& [necessity, param] : necessities)
        sum += *param;
    value.Set(float(sum / double(necessities.Count())));
}

} // namespace Game::Controller
