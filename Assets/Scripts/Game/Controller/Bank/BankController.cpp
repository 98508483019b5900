#include "Game/Controller/Bank/BankController.h"

#include "Core/Extensions/TimeExtensions.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitGroupsController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Schedule/ScheduleInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Numbers.h"
#include "packages/helpers/Utils/Const.h"

namespace Game::Controller {

using Data::ParamIds;
using Engine::TimeSpan;

// Units that left meanwhile are counted in whole ones.
constexpr double HalfCounts = 0.5, ThreeQuartersCount = 0.25; // added before the rest is cut off
constexpr float Turnover = 1.1f; // places are taken again a little sooner than full stays would tell

bool BankReward::IsAny() const {
    return !unitExitsCount.empty() || std::ranges::any_of(money, [](const auto& part) {
        return std::abs(part->Amount()) > Korvane::Helpers::Const::Tiny;
    });
}

BankController::BankController(LocationController& location, ScheduleController& schedule, UnitsController& units,
                               UnitGroupsController& groups, IParamsContainer& paramsContainer,
                               Core::TradeController& trade)
    : location(location), scheduleInfo(schedule.Info()), units(units), groups(groups), paramsContainer(paramsContainer),
      trade(trade) {
    Core::AbsenceController& absence = location.Absence();
    constexpr double InitialSeconds = 3600;
    Data::ParamId* const durationId = ParamIds::TryGet("BankDuration");
    if (paramsContainer.TryAddParam(durationId, InitialSeconds))
        bankDuration = paramsContainer.TryGetParam<ParamAccumulator>(durationId);
    if (bankDuration) {
        location.AnticipateModules(*durationId); // the map tells how full the bank is, also of where nobody was yet
        bankDuration->Watch(this,
                            [&absence](double seconds) { absence.SetDurationMax(TimeSpan::FromSeconds(seconds)); });
    } else {
        absence.SetDurationMax(TimeSpan::FromSeconds(InitialSeconds));
    }

    absence.Absence().Watch(this, &BankController::OnAbsence);
    location.OnWillActivate.AddListener(this, &BankController::OnWillActivate);
    location.OnActivated.AddListener(this, [this] { EndReturn(); });
}

Engine::Task<> BankController::StartAsync(Engine::CancellationToken) {
    while (true) {
        moneySoftGenerator = dynamic_cast<ParamAccumulator*>(
            paramsContainer.TryGetLinkedParam(ParamIds::MoneySoft(), Data::LinkedParamPurpose::Generator));
        if (moneySoftGenerator)
            break;
        co_await Engine::NextFrame();
    }
    moneySoftGenerator->OnChanged.AddListener(this, [this] { UpdateReward(); });
}

void BankController::ApplyReward(float multiplier) {
    const BankReward granted = reward;
    if (granted.absence.IsAny() && !granted.absence.isVerified)
        return;
    for (const auto& part : granted.money) {
        part->SetAmount(part->Amount() * double(multiplier));
        trade.Earn(part);
    }
    for (const auto& [unitId, count] : granted.unitExitsCount)
        groups.AddExitsCount(unitId, count);
    location.Absence().Reset();
}

IParam* BankController::BankDuration() const {
    return bankDuration;
}

void BankController::AddBankDuration(const std::string& source, TimeSpan duration) {
    if (bankDuration)
        bankDuration->Add(source, duration.TotalSeconds());
}

void BankController::RemoveBankDuration(const std::string& source) {
    if (bankDuration)
        bankDuration->UnAdd(source);
}

BankReward::Money BankController::GetRewardMoney(TimeSpan period, bool shouldBeMaximum) const {
    const Data::ParamInfo* const money = paramsContainer.ParamsInfo().TryGet(ParamIds::MoneySoft());
    if (!moneySoftGenerator || !money)
        return {};
    const double income = *moneySoftGenerator;
    const double hourlyRate =
        shouldBeMaximum ? std::max({location.Info().moneySoftBaseIncome, moneySoftGenerator->Sum(), income}) : income;
    const TimeSpan gamePeriod = Core::Multiply(period, double(scheduleInfo.timeSpeed));
    return {std::make_shared<Data::MoneyParam>(*money, hourlyRate * gamePeriod.TotalHours())};
}

BankReward::UnitExits BankController::GetRewardUnitsExitCount(TimeSpan period, bool useExitRequirements) const {
    BankReward::UnitExits exits;
    const auto add = [&exits](Data::UnitId* unitId, double count) {
        const int whole = Engine::ToIntOrSmallest(count);
        const auto present = std::ranges::find(exits, unitId, &std::pair<Data::UnitId*, int>::first);
        if (whole > 0 && present != exits.end())
            present->second += whole;
        else if (whole > 0)
            exits.emplace_back(unitId, whole);
    };
    std::vector<Data::UnitsInfo::Row> leaving = units.Info().Get(location.Info().id);
    std::erase_if(leaving, [](const auto& unit) { return unit->IsStayEndless(); });

    if (!useExitRequirements) {
        const TimeSpan gamePeriod = Core::Multiply(period, double(scheduleInfo.timeSpeed));
        for (const auto& unit : leaving) {
            const TimeSpan weighted =
                Core::Multiply(Core::Multiply(gamePeriod, double(unit->spawnProbability)), double(Turnover));
            add(unit->unit, double(weighted.Ticks()) / double(unit->StayDuration().Ticks()) + ThreeQuartersCount);
        }
        return exits;
    }

    std::erase_if(leaving, [this](const auto& unit) {
        const Data::UnitId* const required = unit->ExitRequireUnitId();
        return unit->amountMax <= 0 || (required && units.Get(required).empty());
    });
    for (Data::UnitsGroup* const group : Data::UnitsGroups::All()) {
        const int capacity = groups.GetCapacityIsolated(group);
        if (capacity <= 0)
            continue;
        float probabilities = 0;
        for (const auto& unit : leaving)
            if (unit->Group()->IsWithin(*group))
                probabilities += unit->spawnProbability;
        for (const auto& unit : leaving)
            if (unit->Group()->IsWithin(*group))
                add(unit->unit, period.TotalDays() * capacity * double(scheduleInfo.timeSpeed) *
                                        double(unit->spawnProbability) /
                                        ((unit->stayDays + 1) * double(probabilities)) +
                                    HalfCounts);
    }
    return exits;
}

void BankController::OnAbsence() {
    UpdateReward();
    EndReturn();
}

void BankController::UpdateReward() {
    const Core::Absence& absence = location.Absence().Absence();
    if (!absence.IsAny()) {
        isOffered = false;
        return reward.Set({});
    }
    BankReward::Money money = GetRewardMoney(absence.duration, false);
    if (const BankReward& offered = reward;
        isOffered && offered.absence.isVerified && !money.empty() && !offered.money.empty())
        money.front()->SetAmount(std::max(money.front()->Amount(), offered.money.front()->Amount()));
    reward.Set({absence, money, GetRewardUnitsExitCount(absence.duration, true)});
    if (!reward.Value().IsAny() && ending.IsDone())
        ending = EndEmptyAbsence();
}

// Nobody will collect nothing.
Engine::Task<> BankController::EndEmptyAbsence() {
    co_await Engine::NextFrame();
    const BankReward& present = reward;
    if (location.IsActive() && moneySoftGenerator && present.absence.isVerified && !present.IsAny())
        location.Absence().Reset();
}

// Coming back to a location, every second of the time away counts.
void BankController::OnWillActivate(bool active) {
    if (active)
        location.Absence().SetDurationMin(TimeSpan::FromSeconds(1), false);
}

// Once the time away is paid, or there was none, short absences don't count again: a stall of the game is none.
void BankController::EndReturn() {
    const Core::Absence& absence = location.Absence().Absence();
    if (!absence.IsAny() && absence.isVerified)
        location.Absence().ResetDurationMin(false);
}

} // namespace Game::Controller
