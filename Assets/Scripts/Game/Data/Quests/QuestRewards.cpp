// What the words of a reward mean: "Soft" with "70", "Complex" with "Hard=5;DailyPoints=20".
#include "Core/Extensions/To.h"
#include "Core/Rewards/ComplexReward.h"
#include "Core/Rewards/MoneyReward.h"
#include "Core/Trade/MoneyKinds.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Quests/QuestInfoFactory.h"
#include "Game/Data/Skins/SkinRewardInfo.h"

namespace Game::Data {
namespace {

using Reward = std::shared_ptr<Core::IRewardInfo>;

Reward CreateParam(ParamId* param, std::string_view text) {
    const std::optional<double> amount = Core::To::Double(text);
    if (!param || !amount || *amount < 0)
        return nullptr;
    return std::make_shared<Core::MoneyRewardInfo>(std::make_shared<MoneyParam>(param, *amount));
}

Reward CreateHard(std::string_view text) {
    const std::optional<int> amount = Core::To::Int(text);
    if (!amount || *amount < 0)
        return nullptr;
    return std::make_shared<Core::MoneyRewardInfo>(std::make_shared<Core::MoneyHard>(*amount));
}

constexpr std::string_view Complex = "Complex";

// Other kinds of rewards, and amounts of parameters.
Reward CreateComplex(const QuestArgs& args) {
    std::vector<Reward> parts;
    for (const auto& [name, value] : args) {
        if (Core::To::IsSameName(Complex, name))
            continue; // it could hold no more than one part, which fits in here as well, and no end of others
        Reward part = QuestInfoFactory::TryCreateReward(name, value);
        if (!part)
            part = CreateParam(ParamIds::TryGet(name), value);
        if (part)
            parts.push_back(std::move(part));
    }
    return parts.empty() ? nullptr : std::make_shared<Core::ComplexRewardInfo>(std::move(parts));
}

// A kind that is described by one word.
void Register(std::string_view keyName, Reward (*create)(std::string_view)) {
    QuestInfoFactory::RegisterReward(keyName, [create](const QuestArgs& args) {
        const std::string* const text = args.Find("0");
        return text ? create(*text) : nullptr;
    });
}

} // namespace

void RegisterQuestRewards() {
    Register("Soft", [](std::string_view amount) { return CreateParam(ParamIds::MoneySoft(), amount); });
    Register("Hard", &CreateHard);
    Register("Merge", [](std::string_view amount) { return CreateParam(ParamIds::Merge(), amount); });
    Register("Skin",
             [](std::string_view skin) -> Reward { return std::make_shared<SkinRewardInfo>(std::string(skin)); });
    QuestInfoFactory::RegisterReward(Complex, &CreateComplex);
}

} // namespace Game::Data
