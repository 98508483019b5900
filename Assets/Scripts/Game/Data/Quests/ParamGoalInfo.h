// The goal of a quest: a parameter's value, folded over the modules of a location.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/Data/Quests/QuestInfoFactory.h"

namespace Engine {
class Scope;
}

namespace Game::Data {

class ModuleInfo;
class ParamInfo;
class ParamsInfo;

class ParamGoalInfo final : public IQuestGoalInfo {
public:
    enum class AggregatorType {
        Sum = 0,
        Max = 1,
        MaxCount = 2,            // how many modules have reached their last grade
        CountGreaterOrEqual = 3, // how many have reached the aggregator's number
    };

    // "Level;Max" is the highest level, "Level;CountGreaterOrEqual=3" how many have level 3. The name of no parameter
    // gives a goal without one.
    static std::shared_ptr<ParamGoalInfo> Create(const QuestArgs& args);

    Data::ParamId* ParamId() const { return param; }
    AggregatorType Type() const { return aggregator; }
    double AggregatorNumber() const { return aggregatorNumber; }
    double Value() const override { return value; }

    // Lets the goal write amounts as its parameter does.
    void Init(const ParamsInfo& paramsInfo);
    std::string Format(double amount) const override;
    std::string FormatValue(double amount) const;
    // One step of the folding: takes a module with its value of the parameter.
    double Aggregate(double accumulator, const ModuleInfo& module, double amount) const;

    std::vector<std::string> EnumerateLocalizationSuffixes() const override;

    static void Describe(Engine::Description<ParamGoalInfo>& d);

private:
    Data::ParamId* param = nullptr;
    AggregatorType aggregator = AggregatorType::Sum;
    double aggregatorNumber = 0; // of CountGreaterOrEqual
    double value = 0;
    const ParamInfo* paramInfo = nullptr;
};

} // namespace Game::Data
