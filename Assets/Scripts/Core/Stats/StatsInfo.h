// The stats of the game: named numbers and truths about the player's progress, each with its value at the beginning and
// the way in which players read it.
#pragma once

#include "engine/runtime/Asset.h"
#include "engine/runtime/OrderedMap.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Core {

enum class StatFormat { Precision, PostfixNotation, Boolean };

// A stat that something in the game computes.
class IStatController : public Engine::Trackable {
public:
    // The name of its class, unless it says otherwise.
    virtual std::string Id() const;
    // None while it can't say; then the saved number serves.
    virtual Korvane::Helpers::IReadOnlyReactive<double>* Current() = 0;

    static void Describe(Engine::Description<IStatController>&) {}
};

// One that goes on from the saved value, and is saved.
class IWritableStatController : public IStatController {
public:
    using Value = Korvane::Helpers::ReactiveValue<double>;

    Korvane::Helpers::IReadOnlyReactive<double>* Current() override { return current.get(); }
    void SetCurrent(std::shared_ptr<Value> saved);

protected:
    // From now on there is a value; listen to what it measures.
    virtual void Init() = 0;
    double Get() const { return *current; }
    void Set(double value) { current->Set(value); }

private:
    std::shared_ptr<Value> current;
};

// The highest value that was ever seen.
class StatMaxController : public IWritableStatController {
protected:
    void SetMax(double candidate) { Set(std::max(Get(), candidate)); }
};

class StatSumController : public IWritableStatController {
protected:
    void Add(double addition) { Set(Get() + addition); }
};

class StatInfo {
public:
    std::string id; // that of the controller when there is one
    double defaultValue = 0;
    std::shared_ptr<IStatController> controller;
    StatFormat format = StatFormat::Precision;
    int formatPrecision = 2; // decimals, up to 5

    std::string Format(double value) const;
    // Reads the default as a truth.
    bool IsTrueByDefault() const;

    static void Describe(Engine::Description<StatInfo>& d);
};

class StatsInfo final : public Engine::Asset {
public:
    // One that nobody wrote down is a number that begins at 0.
    const StatInfo& Get(const std::string& statId);
    // None when nobody wrote it down.
    const StatInfo* TryGet(const std::string& statId) const { return namedStats.Find(statId); }
    // Those of all computed stats, in the order of the file.
    std::vector<IStatController*> StatControllers() const;

    static void Describe(Engine::Description<StatsInfo>& d);

protected:
    void OnEnable() override;

private:
    std::vector<StatInfo> stats;
    Engine::OrderedMap<std::string, StatInfo> namedStats;
};

} // namespace Core
