#include "Core/Extensions/To.h"
#include "Core/Rewards/ComplexReward.h"
#include "Core/Rewards/MoneyReward.h"
#include "Core/Trade/MoneyKinds.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Quests/EntityInfos.h"
#include "Game/Data/Quests/ParamGoalInfo.h"
#include "Game/Data/Quests/QuestsInfo.h"

namespace Game::Data {
namespace {

using Reward = std::shared_ptr<Core::IRewardInfo>;

Reward CreateParam(ParamId* param, std::string_view text) {
    const std::optional<double> amount = Core::To::Double(text);
    if (!param || !amount || *amount < 0)
        return nullptr;
    return std::make_shared<Core::MoneyRewardInfo>(std::make_shared<MoneyParam>(param, *amount));
}

Reward CreateSoft(const QuestArgs& args) {
    const std::string* const amount = args.Find("0");
    return amount ? CreateParam(ParamIds::MoneySoft(), *amount) : nullptr;
}

Reward CreateHard(const QuestArgs& args) {
    const std::string* const text = args.Find("0");
    const std::optional<int> amount = text ? Core::To::Int(*text) : std::nullopt;
    if (!amount || *amount < 0)
        return nullptr;
    return std::make_shared<Core::MoneyRewardInfo>(std::make_shared<Core::MoneyHard>(*amount));
}

// "Hard=5;DailyPoints=20": other kinds of rewards, and amounts of parameters.
Reward CreateComplex(const QuestArgs& args) {
    std::vector<Reward> parts;
    for (const auto& [name, value] : args) {
        Reward part = QuestInfoFactory::TryCreateReward(name, value);
        if (!part)
            part = CreateParam(ParamIds::TryGet(name), value);
        if (part)
            parts.push_back(std::move(part));
    }
    return parts.empty() ? nullptr : std::make_shared<Core::ComplexRewardInfo>(std::move(parts));
}

template <class... TEntities>
void RegisterEntities() {
    Engine::Class::Register<TEntities...>();
    (QuestInfoFactory::RegisterEntity(TEntities::Key, &TEntities::Create), ...);
}

} // namespace

void RegisterQuests() {
    Engine::Class::Register<QuestsInfo, ParamGoalInfo>();
    RegisterEntities<AdsEntityInfo, CurrencyEntityInfo, LoginEntityInfo, ModuleEntityInfo, ModuleEntityResearchInfo,
                     TalentsEntityInfo, UnitsEntityInfo>();
    QuestInfoFactory::RegisterGoal(&ParamGoalInfo::Create);
    QuestInfoFactory::RegisterReward("Soft", &CreateSoft);
    QuestInfoFactory::RegisterReward("Hard", &CreateHard);
    QuestInfoFactory::RegisterReward("Complex", &CreateComplex);
}

} // namespace Game::Data
