// Who leaves garbage behind, who cleans it, and what it does to a location's units: the table Tables/garbage.tsv.
#pragma once

#include "Game/Data/Params/ParamEffect.h"
#include "engine/runtime/DateTime.h"
#include "packages/helpers/Tables/RemoteData.h"

namespace Game::Data {

class UnitsGroup;

class GarbageItemInfo {
public:
    // What so much garbage does, as long as it lies about.
    struct Garde {
        int capacity = 0; // the most pieces that it covers
        ParamEffects effects;
    };

    LocationId* location = nullptr;
    float spawnPeriod = 1; // minutes of the game
    float useDuration = 1; // the same
    float cleanerRate = 1; // more: less garbage
    std::vector<Garde> grades;

    // The time between two pieces in a location that is full of guests and has room for one cleaner.
    Engine::TimeSpan SpawnPeriod() const { return Engine::TimeSpan::FromSeconds(double(spawnPeriod) * 60); }
    // How long it takes to clean a piece.
    Engine::TimeSpan UseDuration() const { return Engine::TimeSpan::FromSeconds(double(useDuration) * 60); }
    // Of the first grade that covers so much garbage; beyond all of them those of the last one.
    ParamEffects GetEffects(int garbageCount) const;
};

class GarbageInfo final : public Korvane::Helpers::RemoteData {
public:
    using Row = std::shared_ptr<const GarbageItemInfo>;

    UnitsGroup* garbageGeneratorsGroup = nullptr;
    UnitId* garbageCollector = nullptr;
    ParamId* cleanDurationParam = nullptr; // of a cleaner: seconds that he needs beyond the usual time

    // None for a location that stays clean.
    Row TryGet(const LocationId* location) const;

    static void Describe(Engine::Description<GarbageInfo>& d);

protected:
    void OnData(Korvane::Helpers::TableReader& table) override;

private:
    std::vector<Row> items;
};

} // namespace Game::Data
