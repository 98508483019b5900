#include "Game/Controller/Necessities/UnitsNecessity.h"

#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Params/ParamInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "packages/helpers/Utils/Const.h"

namespace Game::Controller {

UnitsNecessity::UnitsNecessity(const Data::NecessitiesInfo& info) : info(info) {
    Update();
}

float UnitsNecessity::ValueNormalized() const {
    const double least = double(info.range.min), most = double(info.range.max);
    return float((value.Value() - least) / std::abs(most - least));
}

auto UnitsNecessity::TryGet(const Data::ParamId* id) -> Level* {
    Accumulator* const found = necessities.Find(id);
    return found ? &found->value : nullptr;
}

std::vector<const Data::ParamId*> UnitsNecessity::NecessityParamIds() const {
    std::vector<const Data::ParamId*> ids;
    for (const auto& [id, accumulator] : necessities)
        ids.push_back(id);
    return ids;
}

int UnitsNecessity::UnitsCount() const {
    size_t count = 0;
    for (const auto& [id, accumulator] : necessities)
        count += accumulator.params.size();
    return necessities.IsEmpty() ? 0 : int(count / necessities.Count());
}

void UnitsNecessity::AddUnit(const UnitController& unit) {
    for (const IParam* const param : unit.Params()) {
        const Data::ParamId* const id = param->Info()->id;
        if (!info.IsNecessity(unit.Info().location, id))
            continue;
        auto& params = necessities[id].params;
        if (!std::ranges::count(params, param))
            params.push_back(param);
    }
}

void UnitsNecessity::RemoveUnit(const UnitController& unit) {
    for (auto& [id, accumulator] : necessities)
        std::erase(accumulator.params, unit.TryGetParam(id));
}

void UnitsNecessity::Update() {
    if (necessities.IsEmpty())
        return value.Set(double(info.range.LerpUnclamped(Korvane::Helpers::Const::GoldenInv)));
    double sum = 0;
    for (auto& [id, accumulator] : necessities) {
        double ofUnits = 0;
        for (const IParam* const param : accumulator.params)
            ofUnits += param->Value();
        if (!accumulator.params.empty())
            accumulator.value.Set(ofUnits / double(accumulator.params.size()));
        sum += accumulator.value.Value();
    }
    value.Set(sum / double(necessities.Count()));
}

} // namespace Game::Controller
