// Fetches the remote configuration once a run, keeps its texts, and hands each to whoever reads it. When nobody answers
// within five seconds, the texts of an earlier run serve.
#pragma once

#include "engine/runtime/Task.h"
#include "packages/helpers/Reactive/ReactiveDictionary.h"
#include "packages/persistence/Slot.h"

namespace Engine {
class Scope;
}

namespace Core {

class RemoteBalanceSlot final : public Korvane::Persistence::Slot {
public:
    void SetConfig(const std::string& key, const std::string& value) { configs.GetOrAdd(key)->Set(value); }
    // The latest text of each key.
    std::map<std::string, std::string> Configs() const;

    static void Describe(Engine::Description<RemoteBalanceSlot>& d);

private:
    Korvane::Helpers::ReactiveDictionary<std::string, Korvane::Helpers::ReactiveValue<std::string>> configs;
};

class RemoteBalanceController final : public Engine::Trackable {
public:
    RemoteBalanceController(RemoteBalanceSlot& slot, Engine::Scope& scope);

    std::map<std::string, std::string> Configs() const { return slot.Configs(); }
    // Everybody has read his text.
    Korvane::Helpers::IReadOnlyReactive<bool>& IsFetchComplete() { return isFetchComplete; }

private:
    Engine::Task<> RemoteFetch();
    Engine::Task<> UpdateLater();
    void UpdateData();

    RemoteBalanceSlot& slot;
    Engine::Scope& scope;
    Korvane::Helpers::ReactiveValue<bool> isFetchComplete;
};

} // namespace Core
