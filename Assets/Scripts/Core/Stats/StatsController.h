// Hands out stats by name. They are saved; computed ones go on from what was saved.
#pragma once

#include "Core/Controller.h"
#include "Core/Reactive/ReactiveValueCasted.h"
#include "Core/Stats/StatsInfo.h"
#include "packages/helpers/Reactive/ReactiveDictionary.h"
#include "packages/persistence/Slot.h"

#include <variant>

namespace Engine {
class Scope;
}

namespace Core {

// How the first saves held computed stats. Nobody reads them any more.
struct StatMax {
    struct Data {
        double value = 0;
        static void Describe(Engine::Description<Data>& d);
    };
};
struct StatSum {
    using Data = StatMax::Data;
};

class StatsSlot final : public Korvane::Persistence::Slot, public Korvane::Persistence::IResettable {
public:
    Engine::OrderedMap<std::string, Engine::Json> custom; // what the first saves held; it is only kept
    Korvane::Helpers::ReactiveDictionary<std::string, Korvane::Helpers::ReactiveValue<bool>> bools;
    Korvane::Helpers::ReactiveDictionary<std::string, Korvane::Helpers::ReactiveValue<double>> numbers;

    void Reset(Korvane::Persistence::DataPriority priority) override;

    static void Describe(Engine::Description<StatsSlot>& d);

private:
    std::vector<std::shared_ptr<void>> former; // before a reset; somebody may still look at them
};

class StatsController final : public Controller<StatsInfo, StatsSlot> {
public:
    template <class T>
    using Stat = std::shared_ptr<Korvane::Helpers::ReactiveValue<T>>;

    // A truth or a number, or nothing.
    using AnyStat = std::variant<std::monostate, Stat<bool>, Stat<double>>;

    StatsController(StatsInfo& info, StatsSlot& slot, Engine::Scope& scope);
    void Start() { Injected(); }

    // The computed stats have all that they need. Raised when the scope starts.
    Engine::Event<> Injected;

    // A computed stat or a saved number.
    Korvane::Helpers::IReadOnlyReactive<double>& Get(const std::string& key);
    // A truth or a number, made from its default when it is missing.
    template <class T>
    Stat<T> GetWritable(const std::string& key) {
        if constexpr (std::is_same_v<T, bool>)
            return Slot().bools.GetOrAdd(
                key, [&] { return std::make_shared<Value<bool>>(Info().Get(key).IsTrueByDefault()); });
        else
            return Cast<T>(*GetNumber(key));
    }
    // None when it is missing.
    template <class T>
    Stat<T> TryGet(const std::string& key) const {
        if constexpr (std::is_same_v<T, bool>)
            if (const Stat<bool> truth = Slot().bools[key])
                return truth;
        const Stat<double> number = Slot().numbers[key];
        return number ? Cast<T>(*number) : nullptr;
    }
    AnyStat TryGet(const std::string& key) const;

private:
    template <class T>
    using Value = Korvane::Helpers::ReactiveValue<T>;

    Stat<double> GetNumber(const std::string& key);

    Engine::OrderedMap<std::string, IStatController*> namedCustomStats;
};

} // namespace Core
