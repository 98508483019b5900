/*
 * Reads a goal from its arguments, folds the values of modules into one number and writes amounts
 * for players. Create settles the parameter, the aggregator and the target; Init later adds the
 * parameter's own way of writing, and until then amounts are written with "F0". Aggregate keeps no
 * state: its caller hands the result of one step to the next.
 */
#include "Game/Data/Quests/ParamGoalInfo.h"

#include "Core/Extensions/To.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "engine/runtime/Format.h"

namespace Game::Data {

std::shared_ptr<ParamGoalInfo> ParamGoalInfo::Create(const QuestArgs& args) {
    const std::string* const value = args.Find("value");
    const std::optional<double> number = value ? Core::To::Double(*value) : std::nullopt;
    if (!number || *number < 0)
        return nullptr;
    const auto goal = std::make_shared<ParamGoalInfo>();
    goal->value = *number;
    if (const std::string* const name = args.Find("0"))
        goal->param = ParamIds::TryGet(*name);
    // An unnamed second word wins over a named CountGreaterOrEqual, and an unknown one falls back
    // to Sum. "Level;CountGreaterOrEqual=3" has no "1", so it takes the other branch with 3.
    if (const std::string* const type = args.Find("1"))
        goal->aggregator = Core::To::Enum<AggregatorType>(*type).value_or(AggregatorType::Sum);
    else if (const std::string* const least = args.Find("CountGreaterOrEqual")) {
        goal->aggregator = AggregatorType::CountGreaterOrEqual;
        goal->aggregatorNumber = Core::To::Double(*least).value_or(0);
    }
    return goal;
}

void ParamGoalInfo::Init(const ParamsInfo& paramsInfo) {
    // Only a pointer is kept, so the entry must live as long as the goal uses it.
    if (const ParamInfo* const found = paramsInfo.TryGet(param))
        paramInfo = found;
}

std::string ParamGoalInfo::Format(double amount) const {
    return aggregator == AggregatorType::CountGreaterOrEqual ? Engine::FormatNumber(amount, "F0") : FormatValue(amount);
}

std::string ParamGoalInfo::FormatValue(double amount) const {
    return paramInfo ? paramInfo->FormatValue(amount) : Engine::FormatNumber(amount, "F0");
}

double ParamGoalInfo::Aggregate(double accumulator, const ModuleInfo& module, double amount) const {
    // Comparisons add 0 or 1. Levels 2, 3 and 5, starting from 0, give 10 for Sum, 5 for Max, and
    // 2 for CountGreaterOrEqual with 3.
    switch (aggregator) {
    case AggregatorType::Sum:
        return accumulator + amount;
    case AggregatorType::Max:
        return std::max(accumulator, amount);
    case AggregatorType::MaxCount:
        return accumulator + (amount >= double(module.grades.size()));
    case AggregatorType::CountGreaterOrEqual:
        return accumulator + (amount >= aggregatorNumber);
    }
    return accumulator + 1;
}

std::vector<std::string> ParamGoalInfo::EnumerateLocalizationSuffixes() const {
    // Without a parameter the last suffix is blank, and QuestInfo::LocalizationId then leaves it
    // out of the key.
    const std::string id = param ? param->ToLocalizationId() : "";
    const std::string type = id + "@" + std::string(Engine::EnumName(aggregator));
    return {type + Engine::FormatNumber(aggregatorNumber), type, id};
}

void ParamGoalInfo::Describe(Engine::Description<ParamGoalInfo>& d) {
    d.Bases<IQuestGoalInfo>();
    // paramInfo isn't authored, since Init sets it.
    d.Authored<&ParamGoalInfo::param, &ParamGoalInfo::aggregator, &ParamGoalInfo::aggregatorNumber,
               &ParamGoalInfo::value>();
}

} // namespace Game::Data
