#include "Game/Controller/Units/UnitController.h"

#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitState.h"

namespace Game::Controller {

using Data::ItemId;
using Data::ParamEffect;
using Data::ParamId;

UnitController::UnitController(std::shared_ptr<const Data::UnitInfo> info, std::shared_ptr<Data::UnitState> state,
                               Data::UnitDescriptor descriptor, const std::vector<ParamId*>& commonParams,
                               const Data::ParamsInfo& paramsInfo, const Data::NecessitiesInfo& necessitiesInfo)
    : info(std::move(info)), state(std::move(state)), descriptor(std::move(descriptor)), paramsInfo(paramsInfo) {
    this->state->ModuleChanged.AddListener(this, [this] { OnIsChanging(); });
    std::vector<ParamId*> ids;
    if (const Data::UnitsGroup* const group = this->info->Group())
        ids = group->UnitParamIdsRecursive();
    ids.insert(ids.end(), commonParams.begin(), commonParams.end());

    for (ParamId* const id : ids) {
        const Data::ParamInfo* const paramInfo = paramsInfo.TryGet(id);
        if (!paramInfo || params.Contains(id))
            continue;
        auto& param = *(params[id] = std::make_shared<ParamAccumulator>(paramInfo, InitialValue(id, necessitiesInfo)));
        if (!paramInfo->IsPersistent(this->info->paramsContainerId))
            continue;
        // The base alone is saved: whoever has an effect on the unit enters it anew after a start.
        const auto saved = this->state->Get(id, param.Base());
        param.SetBase(*saved);
        param.OnChanged.AddListener(this, [saved, &param] { saved->Set(param.Base()); });
    }
}

// Newcomers are in any shape, but none is in need at once.
double UnitController::InitialValue(const ParamId* id, const Data::NecessitiesInfo& necessitiesInfo) const {
    if (const auto necessity = necessitiesInfo.TryGet(info->location, id))
        return Korvane::Helpers::FloatRange(necessity->thresholdCritical, necessitiesInfo.range.max).GetRandom();
    const ParamEffect* const strength = info->stay.TryGet(id);
    return strength ? strength->value : 0;
}

std::vector<IParam*> UnitController::Params() const {
    std::vector<IParam*> all;
    for (const auto& [id, param] : params)
        all.push_back(param.get());
    return all;
}

IParam* UnitController::TryGetParam(const ParamId* id) const {
    OnParamWanted();
    return Find(id);
}

ParamAccumulator* UnitController::Find(const ParamId* id) const {
    const auto* const param = params.Find(id);
    return param ? param->get() : nullptr;
}

void UnitController::AddParam(std::shared_ptr<IParam>) {
    throw std::logic_error("A unit has its parameters from its birth; add them to its group.");
}
bool UnitController::TryAddParam(ParamId*, double) {
    AddParam(nullptr);
}

void UnitController::AddEffect(const std::string& source, const ParamEffect& effect) {
    if (ParamAccumulator* const param = Find(effect.param))
        param->AddEffect(source, effect);
}
void UnitController::RemoveEffect(const std::string& source, const ParamEffect& effect) {
    if (ParamAccumulator* const param = Find(effect.param))
        param->RemoveEffect(source, effect);
}

std::shared_ptr<UnitController::Generation> UnitController::FindGeneration(const ParamId* id) const {
    const auto found =
        std::ranges::find(generations, id, [](const auto& each) -> const ParamId* { return each->param.Info()->id; });
    return found == generations.end() ? nullptr : *found;
}

void UnitController::SetGenerator(const ParamId* id, const std::string& generator, double perHour, bool isSilent) {
    ParamAccumulator* const param = Find(id);
    if (!param)
        return;
    std::shared_ptr<Generation> generation = FindGeneration(id);
    if (!generation) {
        generation = generations.emplace_back(std::make_shared<Generation>(*param));
        OnIsChanging();
    }
    generation->perHour.Add(generator, perHour);
    if (isSilent)
        generation->silent.insert(generator);
    else
        OnGenerationStarted(param->Info()->id, &generation->perHour);
}

void UnitController::RemoveGenerator(const ParamId* id, const std::string& generator) {
    const std::shared_ptr<Generation> generation = FindGeneration(id);
    if (!generation)
        return;
    generation->perHour.UnAdd(generator);
    generation->silent.erase(generator);
    const auto& left = generation->perHour.Additions();
    if (left.empty()) {
        std::erase(generations, generation);
        OnIsChanging();
    }
    if (std::ranges::all_of(left, [&](const auto& each) { return generation->silent.contains(each.first); }))
        OnGenerationFinished(generation->param.Info()->id);
}

void UnitController::AddGeneratorEffect(const std::string& source, const ParamEffect& effect) {
    if (const auto generation = FindGeneration(effect.param))
        generation->perHour.AddEffect(source, effect);
}
void UnitController::RemoveGeneratorEffect(const std::string& source, const ParamEffect& effect) {
    if (const auto generation = FindGeneration(effect.param))
        generation->perHour.RemoveEffect(source, effect);
}

std::vector<IParam*> UnitController::Generators() const {
    std::vector<IParam*> all;
    for (const auto& generation : generations)
        all.push_back(&generation->perHour);
    return all;
}

bool UnitController::IsChanging() const {
    return !generations.empty() || state->HasModuleExpiration();
}

void UnitController::Update(Engine::DateTime time, Engine::TimeSpan deltaTime) {
    // A generation that a listener ends meanwhile gives nothing more.
    const auto running = generations;
    for (const auto& generation : running) {
        ParamAccumulator& param = generation->param;
        const double next =
            param.Info()->range.Clamp(param.Value() + generation->perHour.Value() * deltaTime.TotalHours());
        if (next != param.Value()) // who is as fed as can be changes no more
            param.Set(next);
    }
    if (state->HasModuleExpiration() && state->ModuleExpiration() <= time) {
        const auto kept = state; // who hears of it may remove the unit
        kept->UnsetModule();
    }
}

bool UnitController::AddItem(ItemId* item) {
    ++items[item];
    return true;
}

bool UnitController::TakeItem(ItemId* item) {
    int* const count = items.Find(item);
    if (!count)
        return false;
    if (--*count <= 0)
        items.Remove(item);
    return true;
}

} // namespace Game::Controller
