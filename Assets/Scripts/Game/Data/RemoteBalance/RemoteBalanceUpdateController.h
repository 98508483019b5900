// Computes what rooms and their equipment cost from the remote balance, once its text is there. The new prices hold for
// this run; nothing of them is saved.
#pragma once

#include "Game/Data/RemoteBalance/RemoteBalanceInfo.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Core {
class RemoteBalanceController;
}

namespace Game::Data {

class ModuleInfo;
class ModulesInfo;

class RemoteBalanceUpdateController final : public Engine::Trackable {
public:
    RemoteBalanceUpdateController(ModulesInfo& modulesInfo, const RemoteBalanceInfo& remoteBalanceInfo,
                                  Core::RemoteBalanceController& balanceController);

    // All prices of all locations. Throws when a location has rooms but nothing to boost them with.
    void UpdatePrices();
    Korvane::Helpers::IReadOnlyReactive<bool>& IsFetchComplete() { return isFetchComplete; }

    // What the rooms of the latest location cost and bring; n counts them, a stage is a level of their equipment.
    double GetRoomPrice(int n) const { return GetTotalProfit(n) * GetRoomBuildTime(n); }
    double GetTotalProfit(int n) const { return GetTotalRevenue(n) - GetTotalSalaries(n); }
    double GetTotalRevenue(int n) const;
    double GetTotalSalaries(int n) const;
    double GetRoomBuildTime(int n) const;
    double GetPatientRevenue() const;
    double GetRoomRevenue(int n = 1) const { return GetPatientRevenue() * 2 * n; }
    double GetRevenueBoosters(int n) const;
    double GetBoosterRevenue(int n, double baseRevenue, const ModuleId& booster) const;
    double GetBoosterPrice(int level, double rate) const;
    int GetCurrentBoosterStage(int n, int roomCount, int maxStage) const;
    int GetBoosterMaxStage(const LocationId& location, const ModuleId& booster) const;
    // The first room with that stage.
    int GetFirstLevel(int stage) const;

private:
    using Modules = std::vector<std::shared_ptr<ModuleInfo>>;

    void UpdatePrices(const LocationId& location);
    void UpdateBoosters();
    // The modules of that kind in the latest location.
    const Modules& Named(std::string_view kind) const;
    // The price that another module has now.
    void SharePrice(ModuleInfo& module, const Modules& others, size_t index) const;

    ModulesInfo& modulesInfo;
    const RemoteBalanceInfo& remoteBalanceInfo;
    int boostersMaxStage = 0;
    const LocationId* currentLocationId = nullptr;
    Modules currentModules; // the rooms
    std::vector<BoostersBaseRevenue> boostersRemoteDataOnLocation;
    Korvane::Helpers::ReactiveValue<bool> isFetchComplete;
};

} // namespace Game::Data
