#include "Game/Controller/Bank/TimeTravelReward.h"

#include "Core/Extensions/ColorExtensions.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/Bank/BankController.h"
#include "Game/Controller/Units/UnitGroupsController.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/StyleInfo.h"
#include "engine/runtime/Format.h"
#include "packages/localization/Localizator.h"

namespace Game::Controller {

using Engine::Format;
namespace Localizator = Korvane::Localization::Localizator;

std::string TimeTravelRewardInfo::GetTitle(std::optional<Engine::Color>) const {
    return "<sprite name=\"time\" tint=1> " + GetSummary();
}

std::string TimeTravelRewardInfo::GetSummary() const {
    return Format("{0}{1}", hours, Localizator::Get("hours"));
}

std::string TimeTravelRewardInfo::GetBonus(std::optional<Engine::Color>) const {
    return Format("{0} no implemented GetBonus method", Engine::Class::NameOf(typeid(TimeTravelRewardInfo)));
}

// A text for just these hours names them itself.
std::string TimeTravelRewardInfo::GetDescription() const {
    const std::string id = Core::GetLocalizationId(*this);
    if (const auto text = Localizator::TryGet(Format("{0}_{1}", id, hours)))
        return *text;
    return Localizator::TryGet(id).value_or(id) + "<br>" + GetSummary();
}

std::string TimeTravelRewardInfo::GetIdWithout(std::string_view kind) const {
    std::string id = Core::GetLocalizationId(*this);
    return id.erase(id.find(kind), kind.size());
}

Engine::Color TimeTravelRewardInfo::ColorOr(const std::optional<Engine::Color>& resultColor) const {
    return resultColor.value_or(styleInfo->darkPositiveTextColor);
}

std::string TimeTravelMoneyRewardInfo::GetGeneratedResult(std::optional<Engine::Color> resultColor) const {
    std::string lines;
    for (const auto& money : bank->GetRewardMoney(Period(), true)) {
        const auto* const param = dynamic_cast<const Data::MoneyParam*>(money.get());
        const Data::ParamInfo* const info = param ? paramsInfo->TryGet(param->id) : nullptr;
        lines += lines.empty() ? "" : "<br/>";
        lines += !param ? money->Formatted()
                        : Format("<style={0}> +{1}", param->id->Name(),
                                 info ? info->FormatValue(money->Amount()) : money->Formatted());
    }
    return Format("<color=#{0}>{1}", Core::ToOpaqueHex(ColorOr(resultColor)), lines);
}

std::string TimeTravelReformRewardInfo::GetGeneratedResult(std::optional<Engine::Color> resultColor) const {
    int exits = 0;
    for (const auto& [unit, count] : bank->GetRewardUnitsExitCount(Period(), false))
        exits += count;
    return Format("<sprite name={0}><color=#{1}> +{2}", resultColor ? "guests_exits" : "guests_exits_dark",
                  Core::ToOpaqueHex(ColorOr(resultColor)), exits);
}

void TimeTravelRewardInfo::Describe(Engine::Description<TimeTravelRewardInfo>& d) {
    d.Bases<IRewardInfo>();
    d.Authored<&TimeTravelRewardInfo::hours, &TimeTravelRewardInfo::targetParam>();
    d.Injected(&TimeTravelRewardInfo::bank, &TimeTravelRewardInfo::styleInfo);
}

void TimeTravelMoneyRewardInfo::Describe(Engine::Description<TimeTravelMoneyRewardInfo>& d) {
    d.Bases<TimeTravelRewardInfo>();
    d.Injected(&TimeTravelMoneyRewardInfo::paramsInfo);
}

void TimeTravelReformRewardInfo::Describe(Engine::Description<TimeTravelReformRewardInfo>& d) {
    d.Bases<TimeTravelRewardInfo>();
}

namespace {

class TimeTravelMoneyRewardController final : public Core::RewardController<TimeTravelMoneyRewardInfo> {
public:
    TimeTravelMoneyRewardController(std::shared_ptr<TimeTravelMoneyRewardInfo> info, BankController& bank,
                                    Core::TradeController& trade)
        : RewardController(std::move(info)), bank(bank), trade(trade) {}
    void Deliver() override {
        for (const auto& money : bank.GetRewardMoney(Info().Period(), true))
            trade.Earn(money);
    }

private:
    BankController& bank;
    Core::TradeController& trade;
};

class TimeTravelReformRewardController final : public Core::RewardController<TimeTravelReformRewardInfo> {
public:
    TimeTravelReformRewardController(std::shared_ptr<TimeTravelReformRewardInfo> info, BankController& bank,
                                     UnitGroupsController& groups)
        : RewardController(std::move(info)), bank(bank), groups(groups) {}
    bool CanBeDelivered() const override { return !Exits().empty(); }
    void Deliver() override {
        for (const auto& [unit, count] : Exits())
            groups.AddExitsCount(unit, count);
    }

private:
    BankReward::UnitExits Exits() const { return bank.GetRewardUnitsExitCount(Info().Period(), false); }

    BankController& bank;
    UnitGroupsController& groups;
};

} // namespace

void RegisterTimeTravel() {
    Engine::Class::Register<TimeTravelMoneyRewardInfo, TimeTravelReformRewardInfo>();
    Core::RewardFactory::Register<TimeTravelMoneyRewardInfo, TimeTravelMoneyRewardController>();
    Core::RewardFactory::Register<TimeTravelReformRewardInfo, TimeTravelReformRewardController>();
}

} // namespace Game::Controller
