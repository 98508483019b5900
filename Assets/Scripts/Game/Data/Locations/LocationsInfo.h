// The locations that the player can run, one after the other: the table Tables/locations.tsv.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/runtime/DateTime.h"
#include "engine/scene/Template.h"
#include "packages/helpers/Ranges/Ranges.h"
#include "packages/helpers/Tables/RemoteData.h"

namespace Game::Data {

class LocationInfo {
public:
    LocationId* id = nullptr;
    Engine::Template preview;         // a picture of it
    std::vector<std::string> teasers; // keys of texts that make players curious
    double moneySoftInitial = 0;
    double moneySoftBaseIncome = 0; // each game hour
    int guestsGroupPeriod = 0;      // seconds from one group of guests to the next
    Korvane::Helpers::IntRange guestsGroupSize;
    double pricesMultiplier = 1;
    double requirePreviousParamAmount = 0; // that the location before must reach of LocationsInfo's parameter
    bool isListed = false;                 // whether players find it among the locations

    Engine::TimeSpan GuestsGroupPeriod() const { return Engine::TimeSpan(0, 0, guestsGroupPeriod); }

    static void Describe(Engine::Description<LocationInfo>& d);
};

class LocationsInfo final : public Korvane::Helpers::RemoteData {
public:
    using Row = std::shared_ptr<LocationInfo>;

    std::vector<ParamId*> rootParams;          // what a location has as a whole, in the order in which it is made
    std::vector<ParamId*> sharedParams;        // those of them that all locations have in common
    ParamId* requirePreviousParamId = nullptr; // what opens the next location

    // In the order in which players reach them.
    const std::vector<Row>& All() const { return all; }
    LocationId* InitialLocationId() const;
    bool IsRootParamId(const ParamId* param) const { return std::ranges::count(rootParams, param) > 0; }
    // None when there is no such row.
    Row TryGet(const LocationId* id) const;
    LocationId* TryGetNext(const LocationId* previous) const;
    LocationId* TryGetPrevious(const LocationId* next) const;

    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<LocationsInfo>& d);

protected:
    void OnData(Korvane::Helpers::TableReader& table) override;

private:
    std::vector<Row> all;
};

} // namespace Game::Data
