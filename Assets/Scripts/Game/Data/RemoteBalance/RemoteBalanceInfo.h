// Numbers of the balance that the publisher can change while the game is out. Until their text arrives, the authored
// ones hold.
#pragma once

#include "Core/Remote/FirebaseRemoteData.h"
#include "Game/Data/Ids/Ids.h"

#include <optional>

namespace Game::Data {

// What a hero brings.
struct BasePatientRevenue {
    double government = double(8.6f), passive = double(0.17f), welcome = 50, exit = 200;
    static void Describe(Engine::Description<BasePatientRevenue>& d);
};

// In seconds.
struct TimeEstimations {
    double healTime = 1080, registrationTime = 20, secondRoomBuildTime = 120;
    static void Describe(Engine::Description<TimeEstimations>& d);
};

struct Buildings {
    double laundryTargetRoom = 20, infirmaryTargetRoom = 20; // the rooms whose prices they share
    double coefficientA = 1.5, coefficientB = 3;             // of the time that a room takes
    static void Describe(Engine::Description<Buildings>& d);
};

// A kind of equipment that raises what rooms bring.
struct BoostersBaseRevenue {
    std::string key; // its name as it was received
    ModuleId* id = nullptr;
    double revenue = 0, price = 0;
    static void Describe(Engine::Description<BoostersBaseRevenue>& d);
};

struct Boosters {
    double boosterRevenueCoefficient = 3, boosterPriceCoefficient = double(0.2f);
    std::vector<BoostersBaseRevenue> boostersBaseRevenue;
    static void Describe(Engine::Description<Boosters>& d);
};

struct Employees {
    std::string key;
    UnitId* id = nullptr;
    double workLoad = 0, salary = 0; // how many a room needs, and what each costs
    static void Describe(Engine::Description<Employees>& d);
};

struct Staff {
    std::vector<Employees> employees;
    static void Describe(Engine::Description<Staff>& d);
};

class RemoteBalanceInfo final : public Core::FirebaseRemoteData {
public:
    Data::BasePatientRevenue basePatientRevenue;
    Data::TimeEstimations timeEstimations;
    std::optional<Data::Buildings> buildings = Data::Buildings();
    Data::Boosters boosters;
    Data::Staff staff;

    static void Describe(Engine::Description<RemoteBalanceInfo>& d);

protected:
    // A text is taken as a whole. One that lacks a section throws and changes nothing.
    void OnData(const std::string& data) override;
};

// Whether there are calendar events at all.
class RemoveEventConfig final : public Core::FirebaseRemoteData {
public:
    struct GeneralEventsParameters {
        bool isEnabledAllEvents = false;
        static void Describe(Engine::Description<GeneralEventsParameters>& d);
    };
    GeneralEventsParameters generalEventsParameters;

    static void Describe(Engine::Description<RemoveEventConfig>& d);

protected:
    void OnData(const std::string& data) override;
};

} // namespace Game::Data
