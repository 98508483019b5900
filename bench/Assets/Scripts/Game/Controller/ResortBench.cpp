// Three locations with 60 guests each and their needs: a day has to pass in less than 0.3 seconds, and a hundred days
// must not fill memory.
#include "tests/Assets/Scripts/Game/Controller/Resort.h"

#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/Ids.h"

#include <benchmark/benchmark.h>

#include <fstream>
#include <unistd.h>

using Engine::TimeSpan;
using namespace Game::Controller;

// Fills three locations with 60 units each and lets long stretches of game time pass in one call.
// Day times 24 hours at a time on one resort that lives on between iterations, with Refresh before
// each of them. HundredDays compares the memory in use before and after 2400 hours. The location
// names here and in Refresh have to agree, or some guests would start a day in need.
static std::unique_ptr<Resort> CrowdedResort() {
    auto resort = std::make_unique<Resort>(Engine::ProgramOptions());
    for (const char* const name : {"City", "Harbor", "Garden"}) {
        resort->Get<LocationsController>().Own(*Game::Data::LocationIds::TryGet(name));
        const Resort::Place place = (*resort)[name];
        place.Open();
        place->SetActive(true);
        auto& units = place.Get<UnitsController>();
        // Counts whoever is there already, so each location ends with 60 units in all and not with
        // 60 on top.
        while (units.All().size() < 60)
            units.Add(Game::Data::UnitIds::TryGet("Guest"), true);
    }
    return resort;
}

// Whoever has nothing left needs nothing more: so all begin the day at their best.
static void Refresh(const Resort& resort) {
    for (const char* const location : {"City", "Harbor", "Garden"})
        for (UnitController* const unit : resort[location].Get<UnitsController>().All())
            for (const char* const need : {"Food", "Rest", "Hygiene", "Health"})
                if (IParam* const param = unit->TryGetParam(Game::Data::ParamIds::TryGet(need)))
                    param->Set(100);
}

static void Day(benchmark::State& state) {
    const auto resort = CrowdedResort();
    for ([[maybe_unused]] auto _ : state) {
        // Part of the measured time. Without it the second day would begin with the needs the
        // first one left.
        Refresh(*resort);
        resort->Run(TimeSpan(24, 0, 0));
    }
}
BENCHMARK(Day)->Unit(benchmark::kMillisecond);

static double MegabytesInUse() {
    // The first two numbers in statm are the total and the resident size, both in pages. With
    // pages of 4096 bytes, 25600 resident pages come out as 100 MB.
    double all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * double(sysconf(_SC_PAGESIZE)) / 0x1p20;
}

static void HundredDays(benchmark::State& state) {
    const auto resort = CrowdedResort();
    // One day before the first reading, so that what is allocated once and then kept doesn't count
    // as growth.
    resort->Run(TimeSpan(24, 0, 0));
    const double before = MegabytesInUse();
    for ([[maybe_unused]] auto _ : state)
        resort->Run(TimeSpan(2400, 0, 0));
    state.counters["MB grown"] = MegabytesInUse() - before;
}
// A single iteration is the hundred days already; with more of them the growth would add up over
// all.
BENCHMARK(HundredDays)->Iterations(1)->Unit(benchmark::kSecond);
