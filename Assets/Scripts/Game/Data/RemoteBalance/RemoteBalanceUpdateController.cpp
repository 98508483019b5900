#include "Game/Data/RemoteBalance/RemoteBalanceUpdateController.h"

#include "Core/Remote/RemoteBalanceController.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "engine/runtime/Numbers.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Game::Data {

using Engine::RoundToEven;

namespace {

// What a grade costs, negative; none for one without a price.
const ParamEffect* PriceOf(const ModuleInfo::Grade& grade) {
    return grade.grading.TryGet(ParamIds::MoneySoft());
}

void SetPrice(ModuleInfo::Grade& grade, double price) {
    std::vector<ParamEffect> effects(grade.grading.begin(), grade.grading.end());
    std::ranges::find(effects, ParamIds::MoneySoft(), &ParamEffect::param)->value = -price;
    grade.grading = effects;
}

// Whether the player builds it for crowns.
bool IsBought(const ModuleInfo& module) {
    return module.grades.front().before.Count() > 0 && PriceOf(module.grades.front());
}

} // namespace

RemoteBalanceUpdateController::RemoteBalanceUpdateController(ModulesInfo& modulesInfo,
                                                             const RemoteBalanceInfo& remoteBalanceInfo,
                                                             Core::RemoteBalanceController& balanceController)
    : modulesInfo(modulesInfo), remoteBalanceInfo(remoteBalanceInfo) {
    if (balanceController.IsFetchComplete())
        UpdatePrices();
    else
        balanceController.IsFetchComplete().OnChanged.AddListenerOnce(this, [this] { UpdatePrices(); });
}

double RemoteBalanceUpdateController::GetPatientRevenue() const {
    const auto& [government, passive, welcome, exit] = remoteBalanceInfo.basePatientRevenue;
    const TimeEstimations& times = remoteBalanceInfo.timeEstimations;
    return (welcome + exit + RoundToEven(passive * times.healTime)) / (times.healTime + times.registrationTime);
}

double RemoteBalanceUpdateController::GetRoomBuildTime(int n) const {
    const Buildings buildings = remoteBalanceInfo.buildings.value_or(Buildings());
    return buildings.coefficientA * std::pow(n - 1, buildings.coefficientB) +
           remoteBalanceInfo.timeEstimations.secondRoomBuildTime;
}

double RemoteBalanceUpdateController::GetTotalSalaries(int n) const {
    const auto& employees = remoteBalanceInfo.staff.employees;
    return std::accumulate(employees.begin(), employees.end(), 0.0, [n](double sum, const Employees& each) {
        return sum + std::round(each.workLoad * n) * each.salary;
    });
}

double RemoteBalanceUpdateController::GetTotalRevenue(int n) const {
    return GetRevenueBoosters(n) + GetRoomRevenue(n) + remoteBalanceInfo.basePatientRevenue.government;
}

double RemoteBalanceUpdateController::GetRevenueBoosters(int n) const {
    double sum = 0;
    for (const BoostersBaseRevenue& booster : boostersRemoteDataOnLocation)
        sum += GetBoosterRevenue(n, booster.revenue, *booster.id);
    return n * sum;
}

double RemoteBalanceUpdateController::GetBoosterRevenue(int n, double baseRevenue, const ModuleId& booster) const {
    const int stage = std::min(GetCurrentBoosterStage(n, int(currentModules.size()), boostersMaxStage),
                               GetBoosterMaxStage(*currentLocationId, booster));
    return std::pow(remoteBalanceInfo.boosters.boosterRevenueCoefficient, stage - 1) * baseRevenue;
}

int RemoteBalanceUpdateController::GetCurrentBoosterStage(int n, int roomCount, int maxStage) const {
    return int(std::ceil(n / (double(roomCount) / maxStage)));
}

int RemoteBalanceUpdateController::GetBoosterMaxStage(const LocationId& location, const ModuleId& booster) const {
    const auto module = modulesInfo.TryGet(&location, &booster, 0);
    return module ? int(module->grades.size()) : 0;
}

int RemoteBalanceUpdateController::GetFirstLevel(int stage) const {
    return int(std::ceil(double(currentModules.size()) / boostersMaxStage * (stage - 1) + 1));
}

double RemoteBalanceUpdateController::GetBoosterPrice(int level, double rate) const {
    return GetRoomPrice(level) * remoteBalanceInfo.boosters.boosterPriceCoefficient * rate;
}

void RemoteBalanceUpdateController::UpdatePrices() {
    for (const LocationId* const location : LocationIds::All())
        UpdatePrices(*location);
    isFetchComplete.Set(true);
}

const RemoteBalanceUpdateController::Modules& RemoteBalanceUpdateController::Named(std::string_view kind) const {
    static const Modules none;
    const auto* const modules = modulesInfo.TryGet(currentLocationId);
    const Modules* const named = modules ? modules->Find(ModuleId::FindNamed(kind)) : nullptr;
    return named ? *named : none;
}

void RemoteBalanceUpdateController::SharePrice(ModuleInfo& module, const Modules& others, size_t index) const {
    if (!IsBought(module))
        return;
    const ParamEffect* const price = PriceOf(others.at(index)->grades.front());
    if (!price)
        throw std::runtime_error("The module whose price " + module.LocalizationNameId() + " shares has none");
    SetPrice(module.grades.front(), std::abs(price->value));
}

void RemoteBalanceUpdateController::UpdatePrices(const LocationId& location) {
    currentLocationId = &location;
    currentModules = Named("Room");
    if (currentModules.empty())
        return;
    boostersRemoteDataOnLocation.clear();
    boostersMaxStage = 0;
    for (const BoostersBaseRevenue& booster : remoteBalanceInfo.boosters.boostersBaseRevenue) {
        if (!booster.id || Named(booster.id->Name()).empty())
            continue;
        boostersRemoteDataOnLocation.push_back(booster);
        for (const auto& module : Named(booster.id->Name()))
            boostersMaxStage = std::max(boostersMaxStage, int(module->grades.size()));
    }
    if (boostersMaxStage == 0)
        throw std::runtime_error("Nothing boosts the rooms of " + location.Name());

    for (size_t i = 0; i < currentModules.size(); i++)
        if (IsBought(*currentModules[i]))
            SetPrice(currentModules[i]->grades.front(), RoundToEven(GetRoomPrice(int(i))));
    UpdateBoosters();

    // Whole groups of rooms cost what the first of them does, and sectors what every second group does.
    const Modules &groups = Named("Rooms"), &sectors = Named("Sector");
    for (size_t i = 0; i < groups.size(); i++)
        SharePrice(*groups[i], currentModules, i * (currentModules.size() / groups.size()));
    for (size_t i = 0; i < sectors.size() && !groups.empty(); i++)
        SharePrice(*sectors[i], groups, 2 * i);
    if (const auto& buildings = remoteBalanceInfo.buildings)
        for (const auto& [kind, room] : {std::pair("Laundry", buildings->laundryTargetRoom),
                                         std::pair("Infirmary", buildings->infirmaryTargetRoom)})
            for (const auto& module : Named(kind))
                SharePrice(*module, currentModules, size_t(room) - 1);
}

void RemoteBalanceUpdateController::UpdateBoosters() {
    for (const BoostersBaseRevenue& booster : boostersRemoteDataOnLocation)
        for (const auto& module : Named(booster.id->Name()))
            for (size_t i = 0; i < module->grades.size(); i++)
                if (const ParamEffect* const price = PriceOf(module->grades[i]); price && price->value != 0)
                    SetPrice(module->grades[i], RoundToEven(GetBoosterPrice(GetFirstLevel(int(i) + 1), booster.price)));
}

} // namespace Game::Data
